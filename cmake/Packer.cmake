# Paints flat pictures, for the style sheet and the stand-ins.
file(GLOB painting_sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tools/painting/*.cpp)
add_library(painting STATIC ${painting_sources})
target_link_libraries(painting PUBLIC engine)

# The asset packer: a library for whoever makes assets, and the program that packs a folder.
file(GLOB_RECURSE packer_sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tools/asset-packer/*.cpp)
list(REMOVE_ITEM packer_sources ${CMAKE_SOURCE_DIR}/tools/asset-packer/Main.cpp)
add_library(packer STATIC ${packer_sources})
target_precompile_headers(packer REUSE_FROM engine)
target_link_libraries(packer PUBLIC engine painting records)
# Every build waits for the loops over pixels and over the land, so they are optimised in all of them.
set_source_files_properties(${painting_sources} ${CMAKE_SOURCE_DIR}/tools/asset-packer/stand-ins/craft/Snapshot.cpp
                            ${CMAKE_SOURCE_DIR}/tools/asset-packer/stand-ins/land/Layout.cpp
                            PROPERTIES COMPILE_OPTIONS -O2 SKIP_PRECOMPILE_HEADERS ON)
add_executable(asset-packer ${CMAKE_SOURCE_DIR}/tools/asset-packer/Main.cpp)
target_precompile_headers(asset-packer REUSE_FROM engine)
target_link_libraries(asset-packer PRIVATE packer)

# Draws the interface's frames, buttons and icons. After a change of its source: ninja style
file(GLOB style_sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tools/style-sheet/*.cpp)
add_executable(style-sheet EXCLUDE_FROM_ALL ${style_sources})
target_precompile_headers(style-sheet REUSE_FROM engine)
target_link_libraries(style-sheet PRIVATE painting)
add_custom_target(style COMMAND style-sheet ${CMAKE_SOURCE_DIR}/assets/resources)
