# The libraries we call. packages.txt names their Debian packages.

find_package(PkgConfig REQUIRED)
find_package(fmt REQUIRED)
find_package(glm REQUIRED)
find_package(nlohmann_json REQUIRED)
pkg_check_modules(engine_libraries REQUIRED IMPORTED_TARGET sdl2 epoxy freetype2 stb yaml-0.1)
pkg_check_modules(game_libraries REQUIRED IMPORTED_TARGET sqlite3 libcrypto libzip)
pkg_check_modules(curl REQUIRED libcurl>=7.87)  # not linked: the first web request loads it

# One precompiled header serves several targets only when they agree on every definition.
add_compile_definitions(_REENTRANT FMT_SHARED)
