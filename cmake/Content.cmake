# The build reports mistakes in the content that would otherwise show only in the game: rows that the sandbox's world names
# but no table has, misspelt names in templates, and mistakes in the townsfolk's scripts.
file(GLOB_RECURSE world_files CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/sandbox/world/*.json)
set(world_stamp ${CMAKE_BINARY_DIR}/data/world.stamp)
add_custom_command(
  OUTPUT ${world_stamp}
  COMMAND table-compiler --world sandbox/world assets/data
  COMMAND ${CMAKE_COMMAND} -E touch ${world_stamp}
  WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
  DEPENDS table-compiler ${world_files} ${tables_stamp}
  COMMENT "Checking the sandbox's world" VERBATIM)

file(GLOB content_sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tools/content-checker/*.cpp)
list(REMOVE_ITEM content_sources ${CMAKE_SOURCE_DIR}/tools/content-checker/Main.cpp)
add_library(content STATIC ${content_sources})
precompile_like(content packer)
target_link_libraries(content PUBLIC game tables)
add_executable(content-checker ${CMAKE_SOURCE_DIR}/tools/content-checker/Main.cpp)
precompile_like(content-checker packer)
target_link_libraries(content-checker PRIVATE content)
# Links the whole game, because templates name its layers and components, though no code here does.
target_link_options(content-checker PRIVATE LINKER:--no-as-needed)
set(content_stamp ${CMAKE_BINARY_DIR}/data/content.stamp)
add_custom_command(
  OUTPUT ${content_stamp}
  COMMAND content-checker assets ${application}/resources ${sandbox_folder}/archives
  COMMAND ${CMAKE_COMMAND} -E touch ${content_stamp}
  WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
  # Depends on the game, because a renamed component breaks the templates that use it.
  DEPENDS content-checker game ${application}/stamp ${sandbox_folder}/archives.stamp
  COMMENT "Checking templates and scripts" VERBATIM)
add_custom_target(checked-content ALL DEPENDS ${world_stamp} ${content_stamp})
add_dependencies(checked-content application archives)
add_dependencies(kivra checked-content)
