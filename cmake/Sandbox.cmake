# The stand-in for the game's servers: a library, so that the client and tests can keep it in their process, and a program.
file(GLOB_RECURSE sandbox_sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/sandbox/*.cpp)
list(REMOVE_ITEM sandbox_sources ${CMAKE_SOURCE_DIR}/sandbox/Main.cpp)
# Generates the code that calls the function of each file in answers/: FarmAnswers.cpp defines AddFarmAnswers.
file(GLOB features CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/sandbox/answers/*Answers.cpp)
list(TRANSFORM features REPLACE ".*/(.*)\\.cpp" "  void Add\\1(Answers&)@end@ Add\\1(answers)@end@")
list(JOIN features "\n" features)
set(end ";")
file(CONFIGURE OUTPUT ${CMAKE_BINARY_DIR}/generated/sandbox/Features.cpp @ONLY CONTENT
     "namespace sandbox {\nclass Answers;\nvoid AddFeatureAnswers(Answers& answers) {\n${features}\n}\n}\n")
add_library(sandbox SHARED ${CMAKE_BINARY_DIR}/generated/sandbox/Features.cpp)
add_units(sandbox ${sandbox_sources})
precompile(sandbox sandbox/Precompiled.h)
target_link_libraries(sandbox PUBLIC engine records)
add_executable(kivra-sandbox ${CMAKE_SOURCE_DIR}/sandbox/Main.cpp)
precompile_like(kivra-sandbox packer)
target_link_libraries(kivra-sandbox PRIVATE sandbox)

# The archives that the sandbox serves, in sandbox/archives/ of the build folder: the game data, each folder of assets/ that
# is named after an archive, and stand-ins for the models and icons that are missing there.
set(sandbox_folder ${CMAKE_BINARY_DIR}/sandbox)
file(GLOB asset_folders CONFIGURE_DEPENDS LIST_DIRECTORIES true ${CMAKE_SOURCE_DIR}/assets/*)
set(copy_assets)
set(asset_files)
foreach(folder ${asset_folders})
  get_filename_component(name ${folder} NAME)
  if(IS_DIRECTORY ${folder} AND NOT name MATCHES "^(data|resources|pictures)$")
    list(APPEND copy_assets COMMAND ${CMAKE_COMMAND} -E copy_directory ${folder} ${sandbox_folder}/assets/${name})
    file(GLOB_RECURSE files CONFIGURE_DEPENDS ${folder}/*)
    list(APPEND asset_files ${files})
  endif()
endforeach()
list_files(${CMAKE_BINARY_DIR}/data/archives.txt ${asset_files})
add_custom_command(
  OUTPUT ${sandbox_folder}/archives.stamp
  COMMAND ${CMAKE_COMMAND} -E rm -rf ${sandbox_folder}/assets
  COMMAND ${CMAKE_COMMAND} -E copy_directory ${CMAKE_BINARY_DIR}/data/Blueprints
          ${sandbox_folder}/assets/gamedata/Blueprints
  COMMAND ${CMAKE_COMMAND} -E copy_directory ${CMAKE_BINARY_DIR}/data/Presets ${sandbox_folder}/assets/gamedata/Presets
  ${copy_assets}
  COMMAND asset-packer ${sandbox_folder}/assets ${stand_ins}/archives ${sandbox_folder}/archives
  COMMAND ${CMAKE_COMMAND} -E touch ${sandbox_folder}/archives.stamp
  DEPENDS asset-packer ${tables_stamp} ${stand_ins}.stamp ${asset_files} ${CMAKE_BINARY_DIR}/data/archives.txt
  COMMENT "Packing the archives" VERBATIM)

# The banners of the sandbox's offers, in sandbox/images/ of the build folder.
file(GLOB_RECURSE world_files CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/sandbox/world/*.json)
list_files(${CMAKE_BINARY_DIR}/data/world.txt ${world_files})
add_custom_command(
  OUTPUT ${sandbox_folder}/images.stamp
  COMMAND ${CMAKE_COMMAND} -E rm -rf ${sandbox_folder}/images
  COMMAND ${CMAKE_COMMAND} -E make_directory ${sandbox_folder}/images
  COMMAND asset-packer --offers ${CMAKE_SOURCE_DIR}/sandbox/world ${CMAKE_SOURCE_DIR}/assets/data
          ${sandbox_folder}/archives ${sandbox_folder}/images
  COMMAND ${CMAKE_COMMAND} -E touch ${sandbox_folder}/images.stamp
  DEPENDS ${sandbox_folder}/archives.stamp ${world_files} ${CMAKE_BINARY_DIR}/data/world.txt
  COMMENT "Drawing what is on offer" VERBATIM)
add_custom_target(archives ALL DEPENDS ${sandbox_folder}/archives.stamp ${sandbox_folder}/images.stamp)
add_dependencies(archives design-data stand-ins)
add_dependencies(sandbox archives)

# The client starts the sandbox when it is given no other servers.
target_link_libraries(kivra PRIVATE sandbox)
