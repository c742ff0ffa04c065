# How everything is compiled and linked.

set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)
set(CMAKE_EXPORT_COMPILE_COMMANDS ON)
set(CMAKE_RUNTIME_OUTPUT_DIRECTORY ${PROJECT_BINARY_DIR}/bin)

# A fused multiply-add would change the economy's rounding from one processor to the next.
add_compile_options(-ffp-contract=off -Wall -Wextra -Wno-missing-field-initializers)

if(BRINDLEMARK_STRICT)
    add_compile_options(-Werror)
    add_compile_definitions(_GLIBCXX_ASSERTIONS)
endif()

if(BRINDLEMARK_SANITIZE)
    set(sanitizers -fsanitize=address,undefined,float-cast-overflow -fno-sanitize-recover=all)
    add_compile_options(${sanitizers} -fno-omit-frame-pointer)
    add_link_options(${sanitizers})
    # GCC's flow analysis raises false alarms on instrumented code.
    add_compile_options($<$<CXX_COMPILER_ID:GNU>:-Wno-maybe-uninitialized>)
endif()

find_program(CCACHE ccache)
if(CCACHE)
    # Relative paths let several checkouts share one cache. A "$" in the folder's name would be taken for a variable, so
    # the name is handed over in one.
    set(CMAKE_CXX_COMPILER_LAUNCHER env CHECKOUT=${PROJECT_SOURCE_DIR} CCACHE_BASEDIR=$CHECKOUT CCACHE_NOHASHDIR=1
                                    ${CCACHE})
endif()

find_program(MOLD mold)
if(MOLD)
    add_link_options(-fuse-ld=mold)
endif()
