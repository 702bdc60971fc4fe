# What `cmake --install` puts down, and with it the Debian package: `cmake --workflow --preset package`.
# The program looks for its packaged folder beside itself, so both lie in lib/, and games/ has a link.

set(CMAKE_SKIP_INSTALL_ALL_DEPENDENCY ON)  # only the game is installed, none of the team's programs
set(house lib/plimbo)

install(TARGETS plimbo DESTINATION ${house})
install(DIRECTORY ${package}/ DESTINATION ${house}/package)
install(FILES ${CMAKE_CURRENT_LIST_DIR}/install/plimbo.desktop DESTINATION share/applications)
install(FILES ${content}/pictures/WindowIcon.svg DESTINATION share/icons/hicolor/scalable/apps RENAME plimbo.svg)
install(FILES ${package}/pictures/WindowIcon.png DESTINATION share/icons/hicolor/128x128/apps RENAME plimbo.png)

install(CODE "
    set(place \"\$ENV{DESTDIR}\${CMAKE_INSTALL_PREFIX}\")
    file(MAKE_DIRECTORY \"\${place}/games\")
    file(CREATE_LINK ../${house}/plimbo \"\${place}/games/plimbo\" SYMBOLIC)")

# The terms of what travels along: the fonts, the flags out of the emoji, and the instruments of the music.
set(terms "Plimbo is copyright 2026 The Plimbo team.\n")
foreach(part fonts-quicksand fonts-nanum fonts-comfortaa fonts-noto-color-emoji timgm6mb-soundfont)
    if(EXISTS /usr/share/doc/${part}/copyright)
        file(READ /usr/share/doc/${part}/copyright text)
        string(APPEND terms "\n\nIt uses work from ${part}, whose terms are these:\n\n${text}")
    endif()
endforeach()
file(WRITE ${PROJECT_BINARY_DIR}/copyright "${terms}")
install(FILES ${PROJECT_BINARY_DIR}/copyright DESTINATION share/doc/plimbo)

set(CPACK_GENERATOR DEB)
set(CPACK_PACKAGING_INSTALL_PREFIX /usr)
set(CPACK_SKIP_PACKAGE_ALL_DEPENDENCY ON)
set(CPACK_STRIP_FILES ON)
set(CPACK_DEBIAN_FILE_NAME DEB-DEFAULT)
set(CPACK_DEBIAN_PACKAGE_SECTION games)
set(CPACK_DEBIAN_PACKAGE_DESCRIPTION "one-button driving on narrow roads of toy blocks
A small car drives by itself through two hundred stages. One button turns it
and makes it jump.")
set(CPACK_DEBIAN_PACKAGE_MAINTAINER "The Plimbo team <team@plimbo.example>")
set(CPACK_DEBIAN_PACKAGE_DEPENDS "libgl1, libegl1, libcurl4")  # what is loaded at run time
string(APPEND CPACK_DEBIAN_PACKAGE_DEPENDS ", fonts-quicksand, fonts-nanum, fonts-comfortaa")
set(CPACK_PRE_BUILD_SCRIPTS ${CMAKE_CURRENT_LIST_DIR}/install/Debian.cmake)
include(CPack)
