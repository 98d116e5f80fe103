# add_layer(name [IN folder] [WITHOUT folder] [WHOLE] [OPTIMISED] [DEPENDS layers] [LINK libraries] [MAY_INCLUDE folders])
#
# A layer is the static library of all sources below src/<name>, or below the folder that IN names. Before it is compiled,
# its includes are checked: only its own folder, the layers it depends on, and the folders of MAY_INCLUDE are allowed.
#
# Of a WHOLE layer every source reaches the program, also one that no other source names: sources can then add rows to
# tables (handlers, panels) without a list of them anywhere.
function(add_layer name)
  cmake_parse_arguments(LAYER "WHOLE;OPTIMISED" "IN;WITHOUT" "DEPENDS;LINK;MAY_INCLUDE" ${ARGN})
  if(NOT LAYER_IN)
    set(LAYER_IN ${name})
  endif()
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/src/${LAYER_IN}/*.cpp)
  if(LAYER_WITHOUT)
    list(FILTER sources EXCLUDE REGEX "/src/${LAYER_WITHOUT}/")
  endif()

  add_library(${name} STATIC ${sources})
  target_include_directories(${name} PUBLIC ${CMAKE_SOURCE_DIR}/src)
  target_link_libraries(${name} PUBLIC ${LAYER_DEPENDS} ${LAYER_LINK})
  if(LAYER_OPTIMISED)
    use_precompiled_headers(${name} OPTIMISED)
  else()
    use_precompiled_headers(${name})
  endif()
  if(LAYER_WHOLE)
    target_link_options(${name} INTERFACE
                        "SHELL:-Wl,--whole-archive \"$<TARGET_FILE:${name}>\" -Wl,--no-whole-archive")
  endif()

  add_custom_target(${name}_includes COMMAND ${CMAKE_SOURCE_DIR}/tools/check_includes.sh
                    ${LAYER_IN} ${LAYER_DEPENDS} ${LAYER_MAY_INCLUDE} WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}/src)
  add_dependencies(${name} ${name}_includes)
endfunction()

# forbid_includes(target IN folders OF paths): no source in these folders includes anything that begins with such a path.
function(forbid_includes target)
  cmake_parse_arguments(RULE "" "" "IN;OF" ${ARGN})
  list(JOIN RULE_OF "|" paths)
  string(MAKE_C_IDENTIFIER "includes_${RULE_IN}" name)
  add_custom_target(${name} COMMAND ${CMAKE_SOURCE_DIR}/tools/forbid_includes.sh "${paths}" ${RULE_IN}
                    WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}/src VERBATIM)
  add_dependencies(${target} ${name})
endfunction()

# Gives the target "PanelKeyNames.def": {"BOTTOM_BAG_INFO", resmng::BOTTOM_BAG_INFO}, and so on for every key.
function(name_panel_keys target)
  set(header ${CMAKE_SOURCE_DIR}/src/app/resmng/PanelKeys.h)
  set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${header})
  file(READ ${header} text)
  string(REGEX MATCHALL "[A-Z][A-Z0-9_]+ = [0-9]" rows "${text}")
  list(TRANSFORM rows REPLACE "(.+) = ." "{\"\\1\", resmng::\\1},\n")
  list(JOIN rows "" rows)
  file(CONFIGURE OUTPUT generated/PanelKeyNames.def CONTENT "${rows}")
  target_include_directories(${target} PRIVATE ${CMAKE_BINARY_DIR}/generated)
endfunction()
