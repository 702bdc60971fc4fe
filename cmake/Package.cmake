# Turns content/ into the packaged folder beside the program. Each kind of content has its rules in cmake/package/.

set(content ${PROJECT_SOURCE_DIR}/content)
set(package ${PROJECT_BINARY_DIR}/package)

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
if(leftovers)
    file(REMOVE ${leftovers})
endif()
