# The library that paints flat pictures, for the style sheet and the stand-ins.
file(GLOB painting_sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tools/painting/*.cpp)
add_library(painting STATIC)
add_units(painting ${painting_sources})
target_compile_options(painting PRIVATE -O2)
target_link_libraries(painting PUBLIC engine)

# The asset packer: a library for other tools and tests, and the program that packs a folder.
file(GLOB_RECURSE packer_sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tools/asset-packer/*.cpp)
# The loops over pixels and over the land are optimised in all presets, because every build waits for them.
set(hot_sources ${CMAKE_SOURCE_DIR}/tools/asset-packer/stand-ins/craft/Snapshot.cpp
                ${CMAKE_SOURCE_DIR}/tools/asset-packer/stand-ins/land/Layout.cpp)
set_source_files_properties(${hot_sources} PROPERTIES COMPILE_OPTIONS -O2 SKIP_PRECOMPILE_HEADERS ON)
list(REMOVE_ITEM packer_sources ${CMAKE_SOURCE_DIR}/tools/asset-packer/Main.cpp ${hot_sources})
add_library(packer STATIC ${hot_sources})
add_units(packer ${packer_sources})
precompile(packer engine/Precompiled.h)
target_link_libraries(packer PUBLIC engine painting records)
add_executable(asset-packer ${CMAKE_SOURCE_DIR}/tools/asset-packer/Main.cpp)
precompile_like(asset-packer packer)
target_link_libraries(asset-packer PRIVATE packer)

# Draws the interface's frames, buttons and icons. Run "ninja style" after a change to its source.
file(GLOB style_sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tools/style-sheet/*.cpp)
add_executable(style-sheet EXCLUDE_FROM_ALL ${style_sources})
precompile_like(style-sheet packer)
target_link_libraries(style-sheet PRIVATE painting)
add_custom_target(style COMMAND style-sheet ${CMAKE_SOURCE_DIR}/assets/resources VERBATIM)
