# A module sees its own headers and those of the modules that it names: any other include fails.
# Each module has an include root of its own in the build folder, so "engine/..." works only where engine is named.
function(include_modules target)
  foreach(module ${ARGN})
    file(MAKE_DIRECTORY ${CMAKE_BINARY_DIR}/modules/${module})
    file(CREATE_LINK ${CMAKE_SOURCE_DIR}/${module} ${CMAKE_BINARY_DIR}/modules/${module}/${module} SYMBOLIC)
    target_compile_options(${target} PRIVATE -Imodules/${module})
  endforeach()
endfunction()

# precompile(core engine/core/core.h engine) makes core.pch. The headers are named through the build folder's own path, so that
# every work tree shares the result through ccache and still sees its own files.
function(precompile name header)
  set(here /proc/self/cwd)
  string(TOUPPER "${CMAKE_BUILD_TYPE}" type)
  separate_arguments(flags UNIX_COMMAND "${CMAKE_CXX_FLAGS} ${CMAKE_CXX_FLAGS_${type}}")
  list(TRANSFORM ARGN PREPEND -I${here}/modules/ OUTPUT_VARIABLE roots)
  list(GET ARGN 0 module)
  if(module STREQUAL tests) # as the test library defines it for every test
    list(APPEND flags -DGTEST_HAS_PTHREAD=1)
  endif()
  add_custom_command(OUTPUT ${name}.pch
    # The depend mode hashes the headers' bytes: to the compiler, a header that differs in a comment is another header.
    COMMAND ${CMAKE_COMMAND} -E env CCACHE_DEPEND=1 ${CMAKE_CXX_COMPILER_LAUNCHER} ${CMAKE_CXX_COMPILER} ${flags} -std=c++20 ${roots}
            -MD -MF ${name}.pch.d -Xclang -fno-pch-timestamp -fpch-instantiate-templates
            -x c++-header ${here}/modules/${module}/${header} -o ${name}.pch
    DEPFILE ${name}.pch.d WORKING_DIRECTORY ${CMAKE_BINARY_DIR} VERBATIM)
  add_custom_target(${name}_pch DEPENDS ${name}.pch)
endfunction()

precompile(core engine/core/core.h engine)
precompile(screens engine/precompiled.h engine)
precompile(tests tests/precompiled.h tests engine)

function(use_precompiled target name)
  add_dependencies(${target} ${name}_pch)
  target_compile_options(${target} PRIVATE -include-pch ${name}.pch -Xclang -fno-pch-timestamp)
  get_target_property(sources ${target} SOURCES)
  set_property(SOURCE ${sources} APPEND PROPERTY OBJECT_DEPENDS ${CMAKE_BINARY_DIR}/${name}.pch)
endfunction()

# add_module(game screens engine): every .cpp file below this folder, compiled with that precompiled header and those modules,
# as one set of object files. An archive would drop the classes that only a layout names.
function(add_module name precompiled)
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS *.cpp)
  add_library(${name} OBJECT ${sources})
  include_modules(${name} ${name} ${ARGN})
  use_precompiled(${name} ${precompiled})
endfunction()
