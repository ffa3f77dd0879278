#pragma once

#include <filesystem>
#include <map>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

// The declarations that people write in schema/:
//
//   enum NAME { MEMBER = VALUE, ... }
//   record NAME { ID: TYPE FIELD ... }          request, answer, notification and route likewise;
//                                               `is NAME` at the start of the body names a record to derive from
//   table NAME: KEYTYPE -> RECORD               a keyed table of records
//   text NAME: KEYTYPE { ID: TYPE FIELD ... }   a record of texts, together with its table
//
// TYPE is bool, byte, ubyte, i16, i32, u32, i64, double, float, datetime, timespan, string, an enumeration, a record,
// list<TYPE> or map<KEYTYPE, TYPE>. Fields are written in the order of their declaration.

struct SchemaError : std::runtime_error {
  using runtime_error::runtime_error;
};

struct Declaration;

struct Type {
  std::string name;  // as it stands in the file; "list" and "map" have arguments
  std::vector<Type> arguments;
  const Declaration* declaration = nullptr;  // nullptr unless the type is an enumeration or a record
};

struct Member {
  std::string name;
  std::string place;
  int number = 0;  // an enumeration member's value or a field's id
  Type type;
};

struct SchemaFile;

struct Declaration {
  std::string keyword;
  std::string name;
  std::string place;
  const SchemaFile* file = nullptr;
  std::vector<Member> members;
  const Declaration* base = nullptr;
  std::string baseName;

  bool IsEnum() const { return keyword == "enum"; }
  bool IsTable() const { return keyword == "table"; }
  // Returns whether this is sent by itself: a request, an answer, a notification or a route.
  bool IsMessage() const { return !IsEnum() && !IsTable() && keyword != "record"; }
};

// A folder of schema/, whose declarations share a namespace.
struct Space {
  std::string folder;
  std::string cpp;   // "Kivra::Blueprint"
  std::string full;  // "Kivra.Blueprint"
  const Space* outer;
};

struct SchemaFile {
  std::string path;  // includes the path of the schema folder
  std::string name;  // "farm_crop.schema"
  std::string stem;  // "FarmCrop"
  const Space* space = nullptr;
  std::vector<std::unique_ptr<Declaration>> declarations;
};

class Schema {
 public:
  static const Space kSpaces[4];

  // Reads every schema file below the folder. Throws a SchemaError that lists all faults, each in a line "file:line:
  // what is wrong".
  explicit Schema(const std::filesystem::path& folder);

  std::vector<std::unique_ptr<SchemaFile>> Files;

 private:
  const Declaration* Find(const Space* space, const std::string& name) const;
  void Resolve(const Space* space, Type& type, const std::string& place);
  void Check(const Declaration& declaration);
  void Report(const std::string& place, const std::string& message);

  std::map<std::pair<const Space*, std::string>, const Declaration*> names_;
  std::string errors_;
};
