# Every picture ships as a PNG; a drawing is rendered at the size that it states.

find_program(RSVG_CONVERT rsvg-convert REQUIRED)

content_files(drawings pictures/*.svg)
foreach(drawing IN LISTS drawings)
    cmake_path(REPLACE_EXTENSION drawing LAST_ONLY png OUTPUT_VARIABLE name)
    package_file(${name} COMMAND ${RSVG_CONVERT} --output ${package}/${name} ${content}/${drawing}
        DEPENDS ${content}/${drawing})
endforeach()

content_files(pictures pictures/*.png)
foreach(name IN LISTS pictures)
    package_copy(${name} ${content}/${name})
endforeach()
