# Compiler settings shared by every target: warnings, sanitizers, linker, ccache, precompiled headers.

if(NOT CMAKE_BUILD_TYPE)
  set(CMAKE_BUILD_TYPE RelWithDebInfo CACHE STRING "" FORCE)
endif()
set(CMAKE_CXX_FLAGS_RELWITHDEBINFO "-O2 -g1")
set(CMAKE_CXX_FLAGS_DEBUG "-O1 -g1")

add_compile_options(-Wall -Wextra -Wno-unused-parameter -Wno-missing-field-initializers)
if(CMAKE_CXX_COMPILER_ID MATCHES Clang)
  # Equal precompiled headers must be equal files, or ccache never hits.
  add_compile_options("SHELL:-Xclang -fno-pch-timestamp")
endif()

if(SANITIZE)
  add_compile_options(-fsanitize=address,undefined -fno-sanitize-recover=undefined -fno-omit-frame-pointer)
  add_link_options(-fsanitize=address,undefined)
endif()

if(FUZZ)
  add_compile_options(-fsanitize=fuzzer-no-link)
endif()

find_program(MOLD mold)
if(MOLD)
  add_link_options(-fuse-ld=mold)
endif()

# The settings stand on the command line, so that every checkout of this tree shares one cache.
find_program(CCACHE ccache)
if(CCACHE)
  set(CMAKE_CXX_COMPILER_LAUNCHER
      ${CMAKE_COMMAND} -E env CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1 CCACHE_PCH_EXTSUM=1
      CCACHE_SLOPPINESS=pch_defines,time_macros,include_file_mtime,include_file_ctime CCACHE_MAXSIZE=10G ${CCACHE})
endif()

# One precompiled header serves all targets. It holds only headers that come with the system, so that an edit
# never rebuilds everything. It is named by a relative path: ccache then hits in every checkout of this tree.
# CMake's own precompiled headers are named by absolute ones.
file(WRITE ${CMAKE_BINARY_DIR}/precompiled.h.new
"#include <algorithm>
#include <array>
#include <cmath>
#include <cstdint>
#include <cstring>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <utility>
#include <vector>
")
configure_file(${CMAKE_BINARY_DIR}/precompiled.h.new ${CMAKE_BINARY_DIR}/precompiled.h COPYONLY)

if(CMAKE_CXX_COMPILER_ID MATCHES Clang)
  get_directory_property(options COMPILE_OPTIONS)
  list(TRANSFORM options REPLACE "^SHELL:" "")
  string(TOUPPER ${CMAKE_BUILD_TYPE} build_type)
  string(REPLACE ";" " " flags "${CMAKE_CXX_FLAGS} ${CMAKE_CXX_FLAGS_${build_type}} ${options}")
  separate_arguments(flags)
  add_custom_command(OUTPUT precompiled.h.pch
    COMMAND ${CMAKE_CXX_COMPILER} -std=c++20 -pthread ${flags} -x c++-header precompiled.h -o precompiled.h.pch
    DEPENDS ${CMAKE_BINARY_DIR}/precompiled.h VERBATIM)
  add_custom_target(precompiled DEPENDS ${CMAKE_BINARY_DIR}/precompiled.h.pch)
  string(SHA256 content "${flags} ${CMAKE_CXX_COMPILER_VERSION}")
  file(WRITE ${CMAKE_BINARY_DIR}/precompiled.h.pch.sum ${content})
endif()

function(use_precompiled_headers target)
  if(TARGET precompiled)
    add_dependencies(${target} precompiled)
    target_compile_options(${target} PRIVATE -pthread "SHELL:-Xclang -include-pch -Xclang precompiled.h.pch")
  endif()
endfunction()
