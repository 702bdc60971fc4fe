# Effects are recipes and music is notes; both ship as Ogg files. A file gives one for each of its [headings], or else
# one of its own name.

set(make_sound ${PROJECT_SOURCE_DIR}/tools/make_sound.py)
content_files(recipes sounds/*.sox)
content_files(tunes sounds/*.abc)
list(REMOVE_ITEM recipes sounds/Instruments.sox)
file(MAKE_DIRECTORY ${package}/sounds)

foreach(source IN LISTS recipes tunes)
    set(clips "")
    set(needs ${make_sound} ${content}/${source})
    if(source IN_LIST recipes)
        file(READ ${content}/${source} text)
        string(REGEX MATCHALL "\n\\[[A-Za-z0-9_]+\\]" clips "\n${text}")
        list(TRANSFORM clips REPLACE "[^A-Za-z0-9_]" "")
        list(APPEND needs ${content}/sounds/Instruments.sox)
        set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${content}/${source})
    endif()
    if(NOT clips)
        cmake_path(GET source STEM clips)
    endif()
    list(TRANSFORM clips REPLACE ".+" "${package}/sounds/\\0.ogg")
    add_custom_command(OUTPUT ${clips}
        COMMAND ${SYSTEM_PYTHON} ${make_sound} ${content}/${source} ${package}/sounds
        DEPENDS ${needs} COMMENT "Packaging ${source}" VERBATIM)
    set_property(GLOBAL APPEND PROPERTY packaged_files ${clips})
endforeach()
