# The map texts, and what they are read with. maps/chapter01.yaml becomes the packaged files "stage/1" to "stage/10",
# and beside the package their routes and the sheet routes/chapter01.svg.

package_copy(maps/TemplateKeys.txt ${content}/maps/TemplateKeys.txt)

set(routes ${PROJECT_BINARY_DIR}/routes)
set(maps_tool ${SYSTEM_PYTHON} -B -m maps)
file(GLOB map_sources CONFIGURE_DEPENDS ${PROJECT_SOURCE_DIR}/tools/maps/*.py ${PROJECT_SOURCE_DIR}/tools/tables/*.py)
list(APPEND map_sources ${content}/maps/TemplateKeys.txt ${content}/maps/lessons.yaml ${content}/tables/adventure.yaml)

content_files(chapters maps/chapter*.yaml)
foreach(chapter IN LISTS chapters)
    cmake_path(GET chapter STEM name)
    package_batch(maps_of_${name} stage/
        COMMAND ${maps_tool} make ${content}/${chapter} --content ${content} --texts ${package}/stage --routes ${routes}
        DEPENDS ${content}/${chapter} ${map_sources} WORKING_DIRECTORY ${PROJECT_SOURCE_DIR}/tools)
    list(APPEND compiled_maps ${PROJECT_BINARY_DIR}/maps_of_${name}.packaged)
endforeach()
