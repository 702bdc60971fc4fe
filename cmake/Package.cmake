# Turns content/ into the packaged folder beside the program. Each kind of content has its rules in cmake/package/.

set(content ${PROJECT_SOURCE_DIR}/content)
set(package ${PROJECT_BINARY_DIR}/package)

# Debian's own Python is the one that has Debian's python3-* packages.
find_program(SYSTEM_PYTHON python3 HINTS /usr/bin REQUIRED)

# package_file(NAME COMMAND ... DEPENDS ...): the command makes ${package}/NAME whenever one of DEPENDS has changed.
function(package_file name)
    cmake_path(GET name PARENT_PATH folder)
    file(MAKE_DIRECTORY ${package}/${folder})
    add_custom_command(OUTPUT ${package}/${name} ${ARGN} COMMENT "Packaging ${name}" VERBATIM)
    set_property(GLOBAL APPEND PROPERTY packaged_files ${package}/${name})
endfunction()

# package_copy(NAME SOURCE): a file that ships as it is.
function(package_copy name source)
    package_file(${name} COMMAND ${CMAKE_COMMAND} -E copy ${source} ${package}/${name} DEPENDS ${source})
endfunction()

# package_batch(WHAT PATTERN COMMAND ... DEPENDS ...): the commands make many files, whose names begin like PATTERN.
function(package_batch what pattern)
    set(stamp ${PROJECT_BINARY_DIR}/${what}.packaged)
    add_custom_command(OUTPUT ${stamp} ${ARGN} COMMAND ${CMAKE_COMMAND} -E touch ${stamp}
        COMMENT "Packaging the ${what}" VERBATIM)
    set_property(GLOBAL APPEND PROPERTY packaged_files ${stamp})
    set_property(GLOBAL APPEND PROPERTY batch_patterns ${pattern})
endfunction()

# content_files(RESULT PATTERN): the files below content/ that match, relative to it.
function(content_files result pattern)
    file(GLOB_RECURSE found CONFIGURE_DEPENDS RELATIVE ${content} ${content}/${pattern})
    set(${result} ${found} PARENT_SCOPE)
endfunction()

file(GLOB rules CONFIGURE_DEPENDS ${CMAKE_CURRENT_LIST_DIR}/package/*.cmake)
foreach(rule IN LISTS rules)
    include(${rule})
endforeach()

get_property(packaged_files GLOBAL PROPERTY packaged_files)
add_custom_target(packaged_folder DEPENDS ${packaged_files})

# What has left content/ leaves the package too.
file(GLOB_RECURSE leftovers ${package}/*)
list(REMOVE_ITEM leftovers ${packaged_files} "")
get_property(batch_patterns GLOBAL PROPERTY batch_patterns)
foreach(pattern IN LISTS batch_patterns)
    list(FILTER leftovers EXCLUDE REGEX "/package/${pattern}")
endforeach()
if(leftovers)
    file(REMOVE ${leftovers})
endif()
