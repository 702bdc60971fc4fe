# Templates and settings are read as they were written.

content_files(templates templates/*.yaml)
content_files(settings settings/*.yaml)
foreach(name IN LISTS templates settings)
    package_copy(${name} ${content}/${name})
endforeach()
