# The design tables and texts of assets/data/, in the form that the client loads, below data/ in the build folder.
add_library(tables STATIC tools/table-compiler/Events.cpp tools/table-compiler/LinedJson.cpp
                          tools/table-compiler/References.cpp tools/table-compiler/TableText.cpp)
precompile_like(tables packer)
target_link_libraries(tables PUBLIC records)
add_executable(table-compiler tools/table-compiler/Main.cpp)
precompile_like(table-compiler packer)
target_link_libraries(table-compiler PRIVATE tables)

# Writes the names of files into a list. Deleting a file changes only this list, so everything that is made from files which
# people add and delete must depend on the list, too.
function(list_files list)
  list(JOIN ARGN "\n" names)
  file(GENERATE OUTPUT ${list} CONTENT "${names}\n")
endfunction()

# These two programs write records into files, which must be made again when a record changes. So the programs depend on the
# library with the records; without this line, CMake would not link them again, because it is a shared library.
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

# Stand-ins for missing art, in archives/ and resources/ below stand-ins/ of the build folder. Drawing takes long. So first
# Motifs.json is written, which lists what they are drawn from; while it stays the same, the stand-ins are kept.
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
# The packer is not linked again when the engine changes. So the stand-ins also depend on these parts of the engine, which
# help to draw them. tools/check-rooms makes sure that no other part does.
set(drawing_parts "engine[_/](math|platform[_/](crypto|files|formats)|render[_/]shapes|scene|thrift)[_/]")
set(stand_ins ${CMAKE_BINARY_DIR}/stand-ins)
add_custom_command(
  OUTPUT ${stand_ins}.stamp
  COMMAND ${CMAKE_COMMAND} -E rm -rf ${stand_ins}
  COMMAND asset-packer --stand-ins ${motifs} ${stand_ins}
  COMMAND ${CMAKE_COMMAND} -E touch ${stand_ins}.stamp
  DEPENDS asset-packer $<FILTER:$<TARGET_OBJECTS:engine>,INCLUDE,${drawing_parts}> ${motifs}
  COMMENT "Drawing stand-ins" VERBATIM)
# Both the application and the archives need the stand-ins. With this target they are drawn only once.
add_custom_target(stand-ins DEPENDS ${stand_ins}.stamp)

# The assets that come with the application, in application/ of the build folder: its resources, with the texts that it needs
# before it downloads anything, and the list of the archives that come with it, which is empty.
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
