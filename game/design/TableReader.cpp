/*
 * Loads each table by deriving a file name from its record type, reading the bytes through the
 * resource and passing them to the serializer. LoadTables() stores the result through the
 * TableMember, which restores the concrete type. An exception ends the loop, so tables stored
 * before it stay filled.
 */
#include "game/design/TableReader.h"

#include "engine/thrift/RecordType.h"
#include "game/core/assets/IResource.h"
#include "game/foundation/Debug.h"
#include "game/net/transport/ThriftSerializer.h"

#include <stdexcept>

using engine::thrift::Record;
using engine::thrift::RecordType;

void TableMember::SetEmpty() const { Set(type.Make()); }

TableReader::TableReader(std::unique_ptr<Core::IResource> resource, std::unique_ptr<ISerializer> serializer)
    : resource_(std::move(resource)), serializer_(std::move(serializer)) {}

TableReader::~TableReader() = default;

std::string TableReader::FileNameOf(const RecordType& type, std::string_view path) {
  constexpr std::string_view kTable = "Table";
  std::string name(type.ShortName());
  // Removes the word wherever it occurs, not just at the end.
  for (std::size_t at; (at = name.find(kTable)) != name.npos;) name.erase(at, kTable.size());
  std::string file(path);
  if (!file.empty()) file += '/';
  return file + name + (type.name.find(".L10N") == type.name.npos ? ".bytes" : ".l10n.bytes");
}

void TableReader::LoadTables(std::string_view path, const std::vector<TableMember>& tables) {
  for (const TableMember& table : tables) table.Set(LoadTable(table.type, FileNameOf(table.type, path)));
}

std::shared_ptr<Record> TableReader::LoadTable(const RecordType& type, const std::string& filename) {
  try {
    auto bytes = resource_->Open(filename);
    resource_->Close();
    // Thrown inside the try block so that the handler below adds the file's name and logs it.
    if (!bytes) throw std::runtime_error("there is no such file");
    // This only views the bytes, so `bytes` must live until Deserialize() returns.
    std::string_view stream = *bytes;
    return serializer_->Deserialize(type, stream);
  } catch (const std::exception& error) {
    std::string message = "Cannot load the table " + filename + ": " + error.what();
    DCon::LogError(message);
    throw std::runtime_error(message);
  }
}
