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

// Reads a table as people write it: a JSON object with one entry for each record, in the order in which the game gets
// them:
//
//   {
//     // Grows while you fetch a cup of tea.
//     "50001": {"Name": "Crop_Carrot", "CoolTime": 2, "FruitQty": 2},
//     "50002": {"Name": "Crop_Wheat", "CoolTime": 5, "FruitQty": 3}
//   }
//
// The key is also the value of the record's first field, unless the entry gives that field itself. If the record has
// only one other field, the entry can be that field's value: "GameFriendCountMax": "50".
class TableText {
 public:
  // Adds the entries of a file. If an earlier file has the same record, this file replaces only the fields that it
  // gives.
  void Read(const LinedJson& file);
  void Read(const std::string& file, std::string_view json);

  // Returns the table that the text describes. Throws a TableError that lists all mistakes.
  std::shared_ptr<engine::thrift::Record> Compile(const engine::thrift::RecordType& type) const;

 private:
  struct Value {
    std::string place;
    nlohmann::ordered_json json;
  };
  template <class T>
  using Named = nlohmann::ordered_map<std::string, T>;  // keeps the order of its entries
  struct Entry {
    std::string place;
    Named<Value> fields;
    Value only;  // the value of an entry that is no object
  };

  Named<Entry> entries_;
};
