# Stops the build when a file of the engine layer (FOLDER) includes one of the game's.

file(GLOB_RECURSE files ${FOLDER}/*.h ${FOLDER}/*.cpp)
foreach(file IN LISTS files)
    file(STRINGS ${file} includes REGEX "^#include \"")
    list(FILTER includes EXCLUDE REGEX "\"engine/")
    if(includes)
        message(SEND_ERROR "${file}: the engine includes only from engine/, not ${includes}")
    endif()
endforeach()
