# The map texts, and what they are read with. maps/stage/1.txt is the packaged file "stage/1".

package_copy(maps/TemplateKeys.txt ${content}/maps/TemplateKeys.txt)

content_files(maps maps/stage/*.txt)
foreach(map IN LISTS maps)
    cmake_path(GET map STEM id)
    package_copy(stage/${id} ${content}/${map})
endforeach()
