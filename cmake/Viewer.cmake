# The asset viewer, which shows what is in the archives: a library for the tests, and the program that tools/view calls.
add_library(showroom STATIC ${CMAKE_SOURCE_DIR}/tools/asset-viewer/Showroom.cpp)
precompile_like(showroom packer)
target_link_libraries(showroom PUBLIC game)
# Links the whole game, because templates name its layers and components, though no code here does.
target_link_options(showroom INTERFACE LINKER:--no-as-needed)
add_dependencies(showroom archives application)
add_executable(asset-viewer ${CMAKE_SOURCE_DIR}/tools/asset-viewer/Main.cpp)
precompile_like(asset-viewer packer)
target_link_libraries(asset-viewer PRIVATE showroom)
