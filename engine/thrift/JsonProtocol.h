#pragma once

#include <cstddef>
#include <string>
#include <string_view>

// Thrift's own JSON: fields under their ids, each with its type, as in {"1":{"i32":7}}. It is exact and unreadable; for
// people there is Json.h.
namespace engine::thrift {

class Record;

std::string WriteJsonProtocol(const Record& record);
// Gives the number of bytes read. Throws what the other protocols throw.
std::size_t ReadJsonProtocol(Record& record, std::string_view bytes);

}  // namespace engine::thrift
