# Language, warnings, sanitizers and what keeps builds quick.

set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)
set(CMAKE_EXPORT_COMPILE_COMMANDS ON)
set(CMAKE_RUNTIME_OUTPUT_DIRECTORY ${PROJECT_BINARY_DIR})  # programs find the packaged folder beside them

# Without fused multiply-add a run gives the same floats on every processor.
add_compile_options(-Wall -Wextra -Wno-missing-field-initializers -ffp-contract=off)
add_compile_definitions(GLM_FORCE_CTOR_INIT GLM_FORCE_LEFT_HANDED)

if(CMAKE_CXX_COMPILER_ID STREQUAL "GNU")
    # When optimising, g++ 12 raises these wrongly inside std::string and std::variant: for `text = "B"`, and for
    # `flag ? Value() : Value(list)`.
    add_compile_options(-Wno-restrict -Wno-stringop-overflow -Wno-maybe-uninitialized -Wno-free-nonheap-object)
endif()

option(PLIMBO_CHECKED "Sanitizers, checked containers and warnings as errors" OFF)
if(PLIMBO_CHECKED)
    add_compile_options(-Werror -fsanitize=address,undefined,float-cast-overflow -fno-sanitize-recover=all)
    # The address sanitizer finds what these four would; without them, and with its checks as calls, a build is a
    # third quicker.
    add_compile_options(-fno-sanitize=null,pointer-overflow,object-size,vptr
                        --param=asan-instrumentation-with-call-threshold=0)
    # Nearly all globals are the other sanitizer's notes of where its checks stand. Guarded and relocated, they are most
    # of every test program and of its start. Indices into global arrays are still checked.
    add_compile_options(--param=asan-globals=0)
    add_compile_definitions(_GLIBCXX_ASSERTIONS)
    add_link_options(-fsanitize=address,undefined -no-pie)
endif()

find_program(CCACHE ccache)
if(CCACHE)
    set(CMAKE_CXX_COMPILER_LAUNCHER ${CMAKE_COMMAND} -E env CCACHE_BASEDIR=${PROJECT_SOURCE_DIR} CCACHE_NOHASHDIR=1
        CCACHE_SLOPPINESS=pch_defines,time_macros,include_file_mtime,include_file_ctime ${CCACHE})
    add_compile_options(-fpch-preprocess)
endif()

find_program(MOLD mold)
if(MOLD)
    add_link_options(-fuse-ld=mold)
endif()

set(common_headers
    <algorithm> <any> <array> <chrono> <cmath> <coroutine> <filesystem> <functional> <map> <memory> <optional> <set>
    <span> <string> <unordered_map> <variant> <vector> <fmt/format.h> <glm/glm.hpp> <glm/gtc/quaternion.hpp>)
