# Pictures of cars, pets and landmarks. The photographer links no line of the game, and draws only what has changed.

add_executable(photographer ${PROJECT_SOURCE_DIR}/tools/photographer.cpp)
target_link_libraries(photographer PRIVATE engine)
target_precompile_headers(photographer REUSE_FROM engine)

# It reads the package: all that a model can be made of must be there first.
content_files(sources templates/*.yaml)
list(FILTER sources EXCLUDE REGEX "^templates/(UI|Scenes?)/")
content_files(settings settings/*.yaml)
content_files(textures pictures/*)
list(TRANSFORM textures REPLACE "\\.svg$" ".png")
list(FILTER textures EXCLUDE REGEX "^pictures/Sprites/")
list(APPEND sources ${settings} ${textures} zelkin)
list(TRANSFORM sources PREPEND ${package}/)

set(list_photographs ${PROJECT_SOURCE_DIR}/tools/list_photographs.py)
package_batch(photographs "pictures/(image/(car|pet)/|lobbykit/.*/tag_)"
    COMMAND python3 ${list_photographs} ${package} photographs.txt
    COMMAND photographer photographs.txt album ${package}
    DEPENDS photographer ${list_photographs} ${sources})
