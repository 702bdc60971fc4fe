# The font files that content/settings/Fonts.yaml names come from Debian's packages.

foreach(font quicksand/Quicksand-Bold.ttf nanum/NanumSquareRoundB.ttf comfortaa/Comfortaa-Bold.ttf)
    cmake_path(GET font FILENAME name)
    if(EXISTS /usr/share/fonts/truetype/${font})
        package_copy(fonts/${name} /usr/share/fonts/truetype/${font})
    else()
        message(WARNING "The font ${name} is not installed (see packages.txt): some text will not show.")
    endif()
endforeach()
