# A module sees its own headers and those of the modules that it names: any other include fails.
# Each module has an include root of its own in the build folder, so "engine/..." works only where engine is named.
function(include_modules target)
  foreach(module ${ARGN})
    file(MAKE_DIRECTORY ${CMAKE_BINARY_DIR}/modules/${module})
    file(CREATE_LINK ${CMAKE_SOURCE_DIR}/${module} ${CMAKE_BINARY_DIR}/modules/${module}/${module} SYMBOLIC)
    target_compile_options(${target} PRIVATE -Imodules/${module})
  endforeach()
endfunction()

# The engine's core, compiled once. Its headers are named from the folder it is used in, so that every work tree shares it
# through ccache and still sees its own.
set(here /proc/self/cwd)
separate_arguments(flags UNIX_COMMAND "${CMAKE_CXX_FLAGS} ${CMAKE_CXX_FLAGS_${CMAKE_BUILD_TYPE}}")
string(TOUPPER "${CMAKE_BUILD_TYPE}" type)
separate_arguments(type_flags UNIX_COMMAND "${CMAKE_CXX_FLAGS_${type}}")
file(GLOB core CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/engine/core/*.h)
add_custom_command(OUTPUT core.pch
  # By its headers' bytes: one that differs in a comment alone is another to the compiler.
  COMMAND ${CMAKE_COMMAND} -E env CCACHE_DEPEND=1 ${CMAKE_CXX_COMPILER_LAUNCHER} ${CMAKE_CXX_COMPILER} ${flags} ${type_flags} -std=c++20
          -I${here}/modules/engine -MD -MF core.pch.d -Xclang -fno-pch-timestamp -x c++-header ${here}/modules/engine/engine/core/core.h -o core.pch
  DEPENDS ${core} WORKING_DIRECTORY ${CMAKE_BINARY_DIR} VERBATIM)
add_custom_target(core_pch DEPENDS core.pch)

function(use_core target)
  add_dependencies(${target} core_pch)
  target_compile_options(${target} PRIVATE -include-pch core.pch -Xclang -fno-pch-timestamp)
  get_target_property(sources ${target} SOURCES)
  set_property(SOURCE ${sources} APPEND PROPERTY OBJECT_DEPENDS ${CMAKE_BINARY_DIR}/core.pch)
endfunction()

# add_module(engine): every .cpp file below this folder, as one set of object files. An archive would drop
# the classes that only a layout names.
function(add_module name)
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS *.cpp)
  add_library(${name} OBJECT ${sources})
  include_modules(${name} ${name} ${ARGN})
  use_core(${name})
endfunction()
