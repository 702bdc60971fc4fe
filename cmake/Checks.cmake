# What the build checks besides compiling. ./play and ./check both stop at a mistake.

# add_check(NAME WHAT COMMAND ... DEPENDS ...): runs the command whenever one of DEPENDS has changed.
add_custom_target(checks ALL)
function(add_check name what)
    set(stamp ${PROJECT_BINARY_DIR}/${name}.checked)
    add_custom_command(OUTPUT ${stamp} ${ARGN} COMMAND ${CMAKE_COMMAND} -E touch ${stamp}
        WORKING_DIRECTORY ${tools} COMMENT "Checking ${what}" VERBATIM)
    target_sources(checks PRIVATE ${stamp})
endfunction()

foreach(tool balance_facts check_pictures check_templates)
    add_executable(${tool} ${tools}/${tool}.cpp)
    target_link_libraries(${tool} PRIVATE game)
    target_precompile_headers(${tool} REUSE_FROM engine)
endforeach()
add_dependencies(checks packaged_folder)

add_check(house "the order of the rooms"
    COMMAND ${SYSTEM_PYTHON} check_house.py ${PROJECT_SOURCE_DIR}/src
    DEPENDS ${tools}/check_house.py engine game)

# The tables must agree with the server's built-in balance, and every key in code and templates needs a text.
add_check(tables "the tables and texts against the code"
    COMMAND ${tables_tool} check --facts $<TARGET_FILE:balance_facts> --code ${PROJECT_SOURCE_DIR}/src
    DEPENDS ${table_sources} ${packaged_files} balance_facts)

add_check(maps "that no two stages play alike"
    COMMAND ${maps_tool} compare --routes ${routes}
    DEPENDS ${compiled_maps})

add_check(templates "the classes that templates name"
    COMMAND check_templates
    DEPENDS ${packaged_files} check_templates)

add_check(pictures "the sprites, pictures and models that the tables name"
    COMMAND check_pictures
    DEPENDS ${packaged_files} check_pictures)
