# The game table's readers and builders, made by flatc as "storage/GameTable_generated.h".

find_program(FLATC flatc REQUIRED)
set(game_table_schema ${PROJECT_SOURCE_DIR}/src/storage/GameTable.fbs)
set(generated ${PROJECT_BINARY_DIR}/generated)

# Its only warning is that our field names are not in lower case.
add_custom_command(OUTPUT ${generated}/storage/GameTable_generated.h
    COMMAND ${FLATC} --cpp --no-warnings -o ${generated}/storage ${game_table_schema}
    DEPENDS ${game_table_schema} VERBATIM)
target_sources(game PRIVATE ${generated}/storage/GameTable_generated.h)
target_include_directories(game SYSTEM PUBLIC ${generated})
