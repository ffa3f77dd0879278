#pragma once

#include "engine/thrift/Record.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

class ISerializer;
namespace Core {
class IResource;
}

// Refers to one table of a struct such as BlueprintTables, so that TableReader can fill tables of any type.
struct TableMember {
  template <class T>
  TableMember(std::shared_ptr<T>& table)
      : type(T::kRecordType), place(&table), assign([](void* place, std::shared_ptr<engine::thrift::Record> table) {
          *static_cast<std::shared_ptr<T>*>(place) = std::static_pointer_cast<T>(std::move(table));
        }) {}

  void Set(std::shared_ptr<engine::thrift::Record> table) const { assign(place, std::move(table)); }
  void SetEmpty() const;

  const engine::thrift::RecordType& type;

 private:
  void* place;
  void (*assign)(void* place, std::shared_ptr<engine::thrift::Record> table);
};

// Reads tables, each of which is one record in a file of its own. The resource finds and opens the files.
//
// Throws std::runtime_error with the file's name if a file is missing or damaged, and logs it.
class TableReader {
 public:
  TableReader(std::unique_ptr<Core::IResource> resource, std::unique_ptr<ISerializer> serializer);
  ~TableReader();

  // Fills all of `tables` from the files in the folder `path`.
  void LoadTables(std::string_view path, const std::vector<TableMember>& tables);
  std::shared_ptr<engine::thrift::Record> LoadTable(const engine::thrift::RecordType& type,
                                                    const std::string& filename);

  // Returns the path of a table's file: "Blueprints/Crop.bytes" for the crops, "Blueprints/en/Crop.l10n.bytes" for
  // their texts.
  static std::string FileNameOf(const engine::thrift::RecordType& type, std::string_view path);

 private:
  std::unique_ptr<Core::IResource> resource_;
  std::unique_ptr<ISerializer> serializer_;
};
