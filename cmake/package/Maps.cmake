# The map texts, and what they are read with. maps/chapter01.yaml becomes the packaged files "stage/1" to "stage/10",
# and beside the package their routes and the sheet routes/chapter01.svg; its lobby becomes "map/1". The stages of the
# crazy mode and the race tracks go alike. A file may borrow the look of another.

package_copy(maps/TemplateKeys.txt ${content}/maps/TemplateKeys.txt)

set(routes ${PROJECT_BINARY_DIR}/routes)
set(maps_tool ${SYSTEM_PYTHON} -B -m maps)
file(GLOB map_sources CONFIGURE_DEPENDS ${PROJECT_SOURCE_DIR}/tools/maps/*.py ${PROJECT_SOURCE_DIR}/tools/tables/*.py)
list(APPEND map_sources ${content}/maps/TemplateKeys.txt ${content}/maps/lessons.yaml ${content}/maps/soundtrack.yaml
    ${content}/tables/adventure.yaml)

content_files(chapters maps/chapter*.yaml)
content_files(others maps/crazy[0-9]*.yaml)
content_files(tracks maps/race*.yaml)
list(APPEND others ${tracks})
foreach(file IN LISTS chapters others)
    cmake_path(GET file STEM name)
    set(lenders "")
    if(file IN_LIST others)
        list(TRANSFORM chapters PREPEND ${content}/ OUTPUT_VARIABLE lenders)
    endif()
    if(name MATCHES "^crazy")
        list(APPEND lenders ${content}/maps/crazy.yaml)
    endif()
    package_batch(maps_of_${name} stage/
        COMMAND ${maps_tool} make ${content}/${file} --content ${content} --texts ${package}/stage --routes ${routes}
        DEPENDS ${content}/${file} ${lenders} ${map_sources} WORKING_DIRECTORY ${PROJECT_SOURCE_DIR}/tools)
    list(APPEND compiled_maps ${PROJECT_BINARY_DIR}/maps_of_${name}.packaged)
endforeach()

# A file that has left would go on through what was made of it, so all are made again.
file(GLOB gone ${PROJECT_BINARY_DIR}/maps_of_*.packaged)
list(REMOVE_ITEM gone ${compiled_maps})
if(gone)
    file(REMOVE_RECURSE ${package}/stage ${routes})
    file(REMOVE ${gone} ${compiled_maps})
endif()

list(TRANSFORM chapters PREPEND ${content}/)
package_batch(islands map/
    COMMAND ${maps_tool} islands --content ${content} --texts ${package}/map
    DEPENDS ${chapters} ${content}/maps/plain.yaml ${content}/maps/crazyislands.yaml ${content}/tables/crazy.yaml
        ${map_sources} WORKING_DIRECTORY ${PROJECT_SOURCE_DIR}/tools)

# The proving ground, for `drive --ground`. It lies beside the package and never ships.
set(ground ${PROJECT_BINARY_DIR}/ground)
set(ground_source ${PROJECT_SOURCE_DIR}/tests/maps/ground.yaml)
add_custom_command(OUTPUT ${ground}.compiled
    COMMAND ${CMAKE_COMMAND} -E rm -rf ${ground}
    COMMAND ${maps_tool} make ${ground_source} --content ${content} --texts ${ground}/stage --routes ${ground}/routes
    COMMAND ${CMAKE_COMMAND} -E touch ${ground}.compiled
    DEPENDS ${ground_source} ${map_sources} WORKING_DIRECTORY ${PROJECT_SOURCE_DIR}/tools
    COMMENT "Compiling the proving ground" VERBATIM)
add_custom_target(proving_ground DEPENDS ${ground}.compiled)
