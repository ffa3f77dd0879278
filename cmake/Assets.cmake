# The design tables and texts of assets/data/, in the form that the client loads, below data/ in the build folder.
add_library(tables STATIC tools/table-compiler/Events.cpp tools/table-compiler/LinedJson.cpp
                          tools/table-compiler/References.cpp tools/table-compiler/TableText.cpp)
precompile_like(tables packer)
target_link_libraries(tables PUBLIC records)
add_executable(table-compiler tools/table-compiler/Main.cpp)
precompile_like(table-compiler packer)
target_link_libraries(table-compiler PRIVATE tables)

# Writes a list of files down. A file that was taken away changes nothing but this list, so whatever is made of files that
# people add and delete depends on it, too.
function(list_files list)
  list(JOIN ARGN "\n" names)
  file(GENERATE OUTPUT ${list} CONTENT "${names}\n")
endfunction()

# These two write records into files. A shared library does not count as a part of a program, but what they have written
# is to be made anew when a record changes.
set_property(TARGET table-compiler asset-packer PROPERTY LINK_DEPENDS $<TARGET_FILE:records>)

file(GLOB_RECURSE table_files CONFIGURE_DEPENDS assets/data/*.json)
list_files(${CMAKE_BINARY_DIR}/data/tables.txt ${table_files})
set(tables_stamp ${CMAKE_BINARY_DIR}/data/tables.stamp)
add_custom_command(
  OUTPUT ${tables_stamp}
  COMMAND table-compiler assets/data ${CMAKE_BINARY_DIR}/data
  COMMAND ${CMAKE_COMMAND} -E touch ${tables_stamp}
  WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
  DEPENDS table-compiler ${table_files} ${CMAKE_BINARY_DIR}/data/tables.txt
  COMMENT "Making the design tables" VERBATIM)
add_custom_target(design-data ALL DEPENDS ${tables_stamp})
add_dependencies(kivra design-data)

# What nobody has drawn yet, in stand-ins/ of the build folder: archives/ and resources/. Drawing takes long, so there is
# first a file that says what they are drawn from. It is left alone when that stays the same, and then they are kept.
file(GLOB_RECURSE asset_names CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR}/assets ${CMAKE_SOURCE_DIR}/assets/*)
list(FILTER asset_names EXCLUDE REGEX "^data/")
list_files(${CMAKE_BINARY_DIR}/data/assets.txt ${asset_names})
file(GLOB picture_lists CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/assets/pictures/*.txt)
set(motifs ${CMAKE_BINARY_DIR}/data/Motifs.json)
add_custom_command(
  OUTPUT ${motifs}
  COMMAND asset-packer --motifs ${CMAKE_SOURCE_DIR}/assets ${motifs}
  DEPENDS asset-packer ${tables_stamp} ${picture_lists} ${CMAKE_BINARY_DIR}/data/assets.txt
  COMMENT "Looking for what nobody has drawn" VERBATIM)
# The packer is not linked anew when the engine changes, though these parts of it draw along. tools/check-rooms sees to it
# that no other does.
set(drawing_parts "engine[_/](math|platform[_/](crypto|files|formats)|render[_/]shapes|scene|thrift)[_/]")
set(stand_ins ${CMAKE_BINARY_DIR}/stand-ins)
add_custom_command(
  OUTPUT ${stand_ins}.stamp
  COMMAND ${CMAKE_COMMAND} -E rm -rf ${stand_ins}
  COMMAND asset-packer --stand-ins ${motifs} ${stand_ins}
  COMMAND ${CMAKE_COMMAND} -E touch ${stand_ins}.stamp
  DEPENDS asset-packer $<FILTER:$<TARGET_OBJECTS:engine>,INCLUDE,${drawing_parts}> ${motifs}
  COMMENT "Drawing stand-ins" VERBATIM)
# Both the application and the archives want them, and they are drawn once.
add_custom_target(stand-ins DEPENDS ${stand_ins}.stamp)

# The assets that come with the application, in application/ of the build folder: its resources, with the texts that are
# needed before anything is downloaded, and the list of the archives that it brings along, which is empty.
file(GLOB_RECURSE resource_files CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/assets/resources/*)
list_files(${CMAKE_BINARY_DIR}/data/resources.txt ${resource_files})
file(STRINGS ${CMAKE_SOURCE_DIR}/game/core/config/GameConfig.h archives_version REGEX " AssetBundle = \"")
string(REGEX REPLACE ".*\"([0-9]+)\".*" "\\1" archives_version "${archives_version}")
file(GENERATE OUTPUT ${CMAKE_BINARY_DIR}/data/Meta.json CONTENT "{\"AssetBundles\": {}}\n")
set(application ${CMAKE_BINARY_DIR}/application)
add_custom_command(
  OUTPUT ${application}/stamp
  COMMAND ${CMAKE_COMMAND} -E rm -rf ${application}
  COMMAND ${CMAKE_COMMAND} -E copy_directory ${CMAKE_SOURCE_DIR}/assets/resources ${application}/resources
  COMMAND ${CMAKE_COMMAND} -E copy_directory ${CMAKE_BINARY_DIR}/data/AppBlueprints
          ${application}/resources/AppBlueprints
  COMMAND ${CMAKE_COMMAND} -E copy_directory ${stand_ins}/resources ${application}/resources
  COMMAND ${CMAKE_COMMAND} -E make_directory ${application}/Android_ETC1/${archives_version}
  COMMAND ${CMAKE_COMMAND} -E copy ${CMAKE_BINARY_DIR}/data/Meta.json ${application}/Android_ETC1/${archives_version}
  COMMAND ${CMAKE_COMMAND} -E touch ${application}/stamp
  DEPENDS ${resource_files} ${CMAKE_BINARY_DIR}/data/resources.txt ${tables_stamp} ${stand_ins}.stamp
          ${CMAKE_BINARY_DIR}/data/Meta.json
  COMMENT "Gathering the application's own assets" VERBATIM)
add_custom_target(application ALL DEPENDS ${application}/stamp)
add_dependencies(application design-data stand-ins)
add_dependencies(kivra application)
