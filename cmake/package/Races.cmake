# The ghosts of the races: `tools/drive --ghosts` has recorded ghosts/30001.txt and its like, which are only packed here.

content_files(ghosts ghosts/*.txt)
list(TRANSFORM ghosts PREPEND ${content}/)
set(recorded ${PROJECT_BINARY_DIR}/recorded_races)
add_custom_command(OUTPUT ${recorded}
    COMMAND ${maps_tool} ghosts --content ${content} --routes ${routes} --out ${recorded}
    DEPENDS ${ghosts} ${compiled_maps} ${map_sources}
    WORKING_DIRECTORY ${PROJECT_SOURCE_DIR}/tools COMMENT "Packing the races' ghosts" VERBATIM)
package_copy(race ${recorded})
