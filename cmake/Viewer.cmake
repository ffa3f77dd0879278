# Shows what the archives hold: a library for the tests, and the program behind tools/view.
add_library(showroom STATIC ${CMAKE_SOURCE_DIR}/tools/asset-viewer/Showroom.cpp)
precompile_like(showroom packer)
target_link_libraries(showroom PUBLIC game)
# Templates name the game's layers and components, though no code here does.
target_link_options(showroom INTERFACE LINKER:--no-as-needed)
add_dependencies(showroom archives application)
add_executable(asset-viewer ${CMAKE_SOURCE_DIR}/tools/asset-viewer/Main.cpp)
precompile_like(asset-viewer packer)
target_link_libraries(asset-viewer PRIVATE showroom)
