# The design tables and texts of assets/data/, in the form that the client loads, below data/ in the build folder.
add_library(tables STATIC tools/table-compiler/TableText.cpp)
target_precompile_headers(tables REUSE_FROM engine)
target_link_libraries(tables PUBLIC records)
add_executable(table-compiler tools/table-compiler/Main.cpp)
target_precompile_headers(table-compiler REUSE_FROM engine)
target_link_libraries(table-compiler PRIVATE tables)

file(GLOB_RECURSE table_files CONFIGURE_DEPENDS assets/data/*.json)
# A file that was taken away changes nothing but this list.
string(REPLACE ";" "\n" table_list "${table_files}")
file(GENERATE OUTPUT ${CMAKE_BINARY_DIR}/data/tables.txt CONTENT "${table_list}\n")
set(tables_stamp ${CMAKE_BINARY_DIR}/data/tables.stamp)
add_custom_command(
  OUTPUT ${tables_stamp}
  COMMAND table-compiler assets/data ${CMAKE_BINARY_DIR}/data
  COMMAND ${CMAKE_COMMAND} -E touch ${tables_stamp}
  WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
  DEPENDS table-compiler ${table_files} ${CMAKE_BINARY_DIR}/data/tables.txt
  COMMENT "Making the design tables")
add_custom_target(design-data ALL DEPENDS ${tables_stamp})
add_dependencies(kivra design-data)
