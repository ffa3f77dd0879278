# The classes of all records, tables and texts, generated from schema/*/*.schema: farm_crop.schema becomes FarmCrop.h and
# FarmCrop.cpp. The schema compiler does not touch files whose content stays the same, so only what uses a change is rebuilt.
file(GLOB schema_sources CONFIGURE_DEPENDS tools/schema-compiler/*.cpp)
list(REMOVE_ITEM schema_sources ${CMAKE_SOURCE_DIR}/tools/schema-compiler/Main.cpp)
add_library(schema STATIC)
add_units(schema ${schema_sources})
target_link_libraries(schema PUBLIC PkgConfig::LIBRARIES)
add_executable(schema-compiler tools/schema-compiler/Main.cpp)
target_link_libraries(schema-compiler PRIVATE schema)

set(generated ${CMAKE_BINARY_DIR}/generated)
set(record_files ${generated}/schema/Registry.h ${generated}/schema/Registry.cpp ${generated}/schema/wire/Roles.h)
set(schema_files)
foreach(folder wire design text map)
  list(APPEND record_files ${generated}/schema/${folder}/Forward.h)
  file(GLOB files CONFIGURE_DEPENDS schema/${folder}/*.schema)
  list(APPEND schema_files ${files})
  foreach(file ${files})
    get_filename_component(words ${file} NAME_WE)
    string(REPLACE "_" ";" words ${words})
    set(name ${generated}/schema/${folder}/)
    foreach(word ${words})
      string(SUBSTRING ${word} 0 1 first)
      string(SUBSTRING ${word} 1 -1 rest)
      string(TOUPPER ${first} first)
      string(APPEND name ${first}${rest})
    endforeach()
    list(APPEND record_files ${name}.h ${name}.cpp)
  endforeach()
endforeach()

add_custom_command(
  OUTPUT ${record_files}
  COMMAND schema-compiler ${CMAKE_SOURCE_DIR}/schema ${generated}
  DEPENDS schema-compiler ${schema_files}
  COMMENT "Making the record classes" VERBATIM)
add_custom_target(record-classes DEPENDS ${record_files})
list(FILTER record_files INCLUDE REGEX "\\.cpp$")
add_library(records SHARED)
add_units(records ${record_files})
add_dependencies(records record-classes)
precompile(records engine/thrift/RecordType.h)
target_link_libraries(records PUBLIC engine)
# The sanitizer checks getters and setters where they are used. Here the checks would only cost time.
target_compile_options(records PRIVATE -fno-sanitize=undefined)
