# Compiler settings shared by every target: warnings, sanitizers, linker, ccache, precompiled headers.

if(NOT CMAKE_CXX_COMPILER_ID MATCHES Clang)
  message(FATAL_ERROR "Only clang builds this: take a preset, such as \"cmake --preset release\". tools/setup.sh installs it.")
endif()

if(NOT CMAKE_BUILD_TYPE)
  set(CMAKE_BUILD_TYPE RelWithDebInfo CACHE STRING "" FORCE)
endif()
set(CMAKE_CXX_FLAGS_RELWITHDEBINFO "-O2 -g1")
# The other two builds are made for waiting little: only the layers that paint and draw are optimised.
set(CMAKE_CXX_FLAGS_DEBUG "-O0 -g1 -D_GLIBCXX_ASSERTIONS")
set(CMAKE_CXX_FLAGS_QUICK "-O0 -g1 -D_GLIBCXX_ASSERTIONS")

add_compile_options(-Wall -Wextra -Wno-unused-parameter -Wno-missing-field-initializers)
# Equal precompiled headers must be equal files, or ccache never hits.
add_compile_options("SHELL:-Xclang -fno-pch-timestamp")

if(SANITIZE)
  add_compile_options(-fsanitize=address,undefined -fno-sanitize-recover=undefined -fno-omit-frame-pointer)
  add_link_options(-fsanitize=address,undefined)
endif()

# guide_fuzzers(PATTERN...): the fuzzers see which ways these sources take. All others are compiled as for the tests, so
# that the two builds share the compiler's cache.
function(guide_fuzzers)
  if(FUZZ)
    file(GLOB sources CONFIGURE_DEPENDS ${ARGN})
    # What -fsanitize=fuzzer-no-link stands for; by that name it would not go with the precompiled header.
    set_source_files_properties(${sources} PROPERTIES
                                COMPILE_OPTIONS "-fsanitize-coverage=inline-8bit-counters,pc-table,trace-cmp")
  endif()
endfunction()

find_program(MOLD mold)
if(MOLD)
  add_link_options(-fuse-ld=mold)
endif()
add_link_options(-Wl,--as-needed)  # a program loads only the libraries that it uses

# The settings stand on the command line, so that every checkout of this tree shares one cache.
find_program(CCACHE ccache)
if(CCACHE)
  set(CMAKE_CXX_COMPILER_LAUNCHER
      ${CMAKE_COMMAND} -E env CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1 CCACHE_PCH_EXTSUM=1
      CCACHE_SLOPPINESS=pch_defines,time_macros,include_file_mtime,include_file_ctime CCACHE_MAXSIZE=10G ${CCACHE})
endif()

# The precompiled header holds only headers that come with the system, so that an edit
# never rebuilds everything. It is named by a relative path: ccache then hits in every checkout of this tree.
# CMake's own precompiled headers are named by absolute ones.
file(WRITE ${CMAKE_BINARY_DIR}/precompiled.h.new
"#include <algorithm>
#include <array>
#include <chrono>
#include <cmath>
#include <cstdint>
#include <cstring>
#include <deque>
#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <span>
#include <string>
#include <string_view>
#include <unordered_map>
#include <utility>
#include <variant>
#include <vector>
")
configure_file(${CMAKE_BINARY_DIR}/precompiled.h.new ${CMAKE_BINARY_DIR}/precompiled.h COPYONLY)

# One for each level of optimisation: a compiler takes none that was made for another.
function(add_precompiled_header name optimisation)
  get_directory_property(options COMPILE_OPTIONS)
  list(TRANSFORM options REPLACE "^SHELL:" "")
  string(TOUPPER ${CMAKE_BUILD_TYPE} build_type)
  string(REPLACE ";" " " flags "${CMAKE_CXX_FLAGS} ${CMAKE_CXX_FLAGS_${build_type}} ${options} ${optimisation}")
  separate_arguments(flags)
  add_custom_target(${name} COMMAND ${CMAKE_SOURCE_DIR}/tools/precompile.sh
                    ${name} ${CMAKE_CXX_COMPILER} -std=c++20 -pthread ${flags}
                    BYPRODUCTS ${name}.pch COMMENT "Checking ${name}.pch"
                    WORKING_DIRECTORY ${CMAKE_BINARY_DIR} VERBATIM)
endfunction()

add_precompiled_header(precompiled "")
add_precompiled_header(precompiled_optimised -O2)

# use_precompiled_headers(target [OPTIMISED]): an OPTIMISED target is so in every build.
function(use_precompiled_headers target)
  set(header precompiled)
  if("OPTIMISED" IN_LIST ARGN)
    set(header precompiled_optimised)
    target_compile_options(${target} PRIVATE -O2)
  endif()
  add_dependencies(${target} ${header})
  target_compile_options(${target} PRIVATE -pthread "SHELL:-Xclang -include-pch -Xclang ${header}.pch")
endfunction()
