# One folder, one target: a new source file needs no change to the build.

# add_layer(<target> <folder> [USES <targets>...] [PRIVATELY <libraries>...] [EXCEPT <regex>])
# Makes a static library of every source file under the folder.
function(add_layer target folder)
    cmake_parse_arguments(PARSE_ARGV 2 arg "" "EXCEPT" "USES;PRIVATELY")
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${folder}/*.cpp)
    if(arg_EXCEPT)
        list(FILTER sources EXCLUDE REGEX ${arg_EXCEPT})
    endif()
    add_library(${target} STATIC ${sources})
    target_include_directories(${target} PUBLIC ${PROJECT_SOURCE_DIR}/src)
    target_link_libraries(${target} PUBLIC ${arg_USES} PRIVATE ${arg_PRIVATELY})
endfunction()

# add_suite(<name> <folder> USES <targets>...)
# Makes the program "test-<name>" of every source file under the folder, and hands its tests to CTest.
function(add_suite name folder)
    cmake_parse_arguments(PARSE_ARGV 2 arg "" "" "USES")
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${folder}/*.cpp)
    add_executable(test-${name} ${sources})
    target_include_directories(test-${name} PRIVATE ${PROJECT_SOURCE_DIR}/tests)
    target_compile_definitions(test-${name} PRIVATE BRINDLEMARK_RESOURCES="${PROJECT_SOURCE_DIR}/resources")
    target_link_libraries(test-${name} PRIVATE
                          ${arg_USES} test_support nlohmann_json::nlohmann_json GTest::gmock GTest::gtest_main)
    gtest_discover_tests(test-${name} DISCOVERY_MODE PRE_TEST DISCOVERY_TIMEOUT 60 PROPERTIES TIMEOUT 900)
endfunction()

# Stands for the resources that are made during the build; each tool that makes some adds itself.
add_custom_target(built_resources)

if(BRINDLEMARK_TESTS)
    find_package(GTest REQUIRED)
    include(GoogleTest)
    enable_testing()
endif()
