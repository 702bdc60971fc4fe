# Effects are recipes and music is notes; both ship as Ogg files.

set(make_sound ${PROJECT_SOURCE_DIR}/tools/make_sound.py)
content_files(recipes sounds/*.sox)
content_files(tunes sounds/*.abc)
foreach(source IN LISTS recipes tunes)
    cmake_path(REPLACE_EXTENSION source LAST_ONLY ogg OUTPUT_VARIABLE name)
    package_file(${name}
        COMMAND python3 ${make_sound} ${content}/${source} ${package}/${name}
        DEPENDS ${make_sound} ${content}/${source})
endforeach()
