# The game database, the game table and the texts come from one reading of content/tables and content/texts. Stars
# and missions follow the maps.

set(tools ${PROJECT_SOURCE_DIR}/tools)
set(tables_tool ${SYSTEM_PYTHON} -B -m tables ${content})
file(GLOB_RECURSE table_sources CONFIGURE_DEPENDS
    ${content}/tables/*.yaml ${content}/texts/*.yaml ${tools}/tables/*.py ${tools}/tables/*.sql
    ${content}/maps/measured.txt)

set(tables ${PROJECT_BINARY_DIR}/tables)
add_custom_command(OUTPUT ${tables}/zelkin ${tables}/GameTable.bytes ${tables}/l10n
    COMMAND ${tables_tool} make --flatc ${FLATC} --schema ${game_table_schema} --out ${tables} --routes ${routes}
    DEPENDS ${table_sources} ${compiled_maps} ${game_table_schema}
    WORKING_DIRECTORY ${tools} COMMENT "Compiling the tables and texts" VERBATIM)
foreach(name zelkin GameTable.bytes l10n)
    package_copy(${name} ${tables}/${name})
endforeach()
