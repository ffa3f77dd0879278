#pragma once

#include "tools/table-compiler/LinedJson.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine::thrift {
class Record;
struct RecordType;
}  // namespace engine::thrift

// A table as people write it, a JSON object with one entry a record, in the order in which the game shall see them:
//
//   {
//     // Grows while you fetch a cup of tea.
//     "50001": {"Name": "Crop_Carrot", "CoolTime": 2, "FruitQty": 2},
//     "50002": {"Name": "Crop_Wheat", "CoolTime": 5, "FruitQty": 3}
//   }
//
// The key becomes the record's first field as well, unless the entry gives that field itself. A record with only one
// field besides can be written as that field's value: "GameFriendCountMax": "50".
class TableText {
 public:
  // Adds a file's entries. What an earlier file says of the same record holds where this one says nothing.
  void Read(const LinedJson& file);
  void Read(const std::string& file, std::string_view json);

  // The table that the text describes. Throws a TableError that names every mistake there is.
  std::shared_ptr<engine::thrift::Record> Compile(const engine::thrift::RecordType& type) const;

 private:
  struct Value {
    std::string place;
    nlohmann::ordered_json json;
  };
  template <class T>
  using Named = nlohmann::ordered_map<std::string, T>;  // Keeps its order.
  struct Entry {
    std::string place;
    Named<Value> fields;
    Value only;  // Of an entry that is no object.
  };

  Named<Entry> entries_;
};
