# What Debian asks of a package besides the game. CPack runs this on what `cmake --install` has put down for it.

set(usr ${CPACK_TEMPORARY_INSTALL_DIRECTORY}${CPACK_PACKAGING_INSTALL_PREFIX})
set(notes ${usr}/share/doc/plimbo)

# The text fonts come from the packages that this one depends on.
file(GLOB fonts ${usr}/lib/plimbo/package/fonts/*.ttf)
foreach(font IN LISTS fonts)
    cmake_path(GET font FILENAME name)
    file(GLOB original RELATIVE /usr /usr/share/fonts/truetype/*/${name})
    file(CREATE_LINK ../../../../${original} ${font} SYMBOLIC)
endforeach()

# The libraries that the program needs. Asked to find them itself, CPack starts two programs for each of 4,000 files.
set(scratch ${CPACK_TOPLEVEL_DIRECTORY}/libraries)
file(WRITE ${scratch}/debian/control "")
execute_process(COMMAND dpkg-shlibdeps -O ${usr}/lib/plimbo/plimbo WORKING_DIRECTORY ${scratch}
    OUTPUT_VARIABLE libraries ERROR_QUIET OUTPUT_STRIP_TRAILING_WHITESPACE COMMAND_ERROR_IS_FATAL ANY)
string(REPLACE "shlibs:Depends=" "" libraries "${libraries}")
string(PREPEND CPACK_DEBIAN_PACKAGE_DEPENDS "${libraries}, ")

# compressed(FILE): as Debian wants it, without a name and a time.
function(compressed file)
    execute_process(COMMAND gzip -9nf ${file} COMMAND_ERROR_IS_FATAL ANY)
endfunction()

string(REGEX MATCH "^[^\n]+" summary "${CPACK_DEBIAN_PACKAGE_DESCRIPTION}")
execute_process(COMMAND ${CMAKE_COMMAND} -E env --unset=XDG_DATA_HOME HOME=~ ${usr}/lib/plimbo/plimbo --help
    OUTPUT_VARIABLE help COMMAND_ERROR_IS_FATAL ANY)
string(REPLACE "-" "\\-" help "${help}")
configure_file(${CMAKE_CURRENT_LIST_DIR}/plimbo.6.in ${usr}/share/man/man6/plimbo.6 @ONLY)
compressed(${usr}/share/man/man6/plimbo.6)

string(TIMESTAMP date "%a, %d %b %Y %H:%M:%S +0000" UTC)
configure_file(${CMAKE_CURRENT_LIST_DIR}/changelog.in ${notes}/changelog @ONLY)
compressed(${notes}/changelog)
