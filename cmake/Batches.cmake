# Most of a small file's compile time goes into its headers, so the sources of one folder are compiled as one. Names
# that are local to a file must therefore differ within a folder. Every preset builds this way: what breaks ./play
# breaks ./check.

# g++ takes the files of a batch for headers, and would object to their local types.
if(CMAKE_CXX_COMPILER_ID STREQUAL "GNU")
    add_compile_options(-Wno-subobject-linkage)
endif()

function(compile_by_folder target)
    set_target_properties(${target} PROPERTIES UNITY_BUILD ON UNITY_BUILD_MODE GROUP)
    get_target_property(sources ${target} SOURCES)
    # A Room.cpp is slow, since it makes the code that reads every class of its room, and seldom needs making again.
    list(FILTER sources EXCLUDE REGEX "/Room\\.cpp$")
    foreach(source IN LISTS sources)
        cmake_path(RELATIVE_PATH source BASE_DIRECTORY ${PROJECT_SOURCE_DIR} OUTPUT_VARIABLE path)
        cmake_path(GET path PARENT_PATH folder)
        string(MAKE_C_IDENTIFIER ${folder} batch)
        set_source_files_properties(${source} PROPERTIES UNITY_GROUP ${batch})
    endforeach()
endfunction()
