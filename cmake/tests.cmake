get_property(MODULES GLOBAL PROPERTY MODULES)
# A library of their own, so that tests compile while the content is packed: only their program needs it.
file(GLOB_RECURSE TESTS CONFIGURE_DEPENDS tests/*Test.cpp)
add_library(cases OBJECT ${TESTS})
target_link_libraries(cases ${MODULES} gtest vorbisenc vorbis ogg)
target_compile_options(cases PRIVATE -O0)
target_precompile_headers(cases PRIVATE engine/Libraries.h client/View.h <gtest/gtest.h>)
if(NOT QUICK)
	# Compiles the tests of a folder together. They run in the order of the groups' names, so these use relative paths.
	set_target_properties(cases PROPERTIES UNITY_BUILD ON UNITY_BUILD_MODE GROUP)
	foreach(test ${TESTS})
		cmake_path(GET test PARENT_PATH folder)
		cmake_path(RELATIVE_PATH folder)
		string(MAKE_C_IDENTIFIER ${folder} folder)
		set_source_files_properties(${test} PROPERTIES UNITY_GROUP ${folder})
	endforeach()
endif()
add_executable(tests tests/main.cpp app/GameLog.cpp)
target_link_libraries(tests libraries ${MODULES} cases)
target_compile_options(tests PRIVATE -O0)
target_precompile_headers(tests REUSE_FROM cases)
# Notes the keys of all texts that walks and tests look for, so that they still find a text after its words change.
file(GLOB WALKS CONFIGURE_DEPENDS walks/*.txt)
add_custom_command(OUTPUT phrases COMMAND ${CMAKE_SOURCE_DIR}/tools/phrases.py COMMAND ${CMAKE_COMMAND} -E touch phrases DEPENDS tools/phrases.py ${WALKS} ${TESTS} content/config/ct_language_key)
add_custom_target(known_phrases DEPENDS phrases)
add_dependencies(tests pack film server known_phrases)
set_source_files_properties(tests/engine/script/LuaTest.cpp PROPERTIES INCLUDE_DIRECTORIES "${LUA_INCLUDE_DIRS}")

# The tests of code with several threads, for a build with -DCHECK=thread. The sandbox has one thread.
file(GLOB SHARING CONFIGURE_DEPENDS tests/client/net/Net*Test.cpp tests/engine/render/PaintingTest.cpp tests/engine/system/HttpTest.cpp
	tests/engine/video/FilmOpeningTest.cpp)
get_property(USED GLOBAL PROPERTY DEPENDENCIES_OF_sandbox)
add_executable(threads EXCLUDE_FROM_ALL tests/main.cpp ${SHARING})
target_link_libraries(threads libraries ${USED} engine_video gtest)
add_dependencies(threads film)
target_precompile_headers(threads PRIVATE engine/Libraries.h client/View.h <gtest/gtest.h>)

# The fuzzers are built on demand, with -DCHECK=address,undefined,fuzzer-no-link
program(fuzz EXCLUDE_FROM_ALL tests/client/net/fuzz.cpp)
program(fuzz_scripts EXCLUDE_FROM_ALL tests/engine/script/fuzz.cpp USES engine/script)
foreach(fuzzer fuzz fuzz_scripts)
	target_link_options(${fuzzer} PRIVATE -fsanitize=fuzzer)
endforeach()
