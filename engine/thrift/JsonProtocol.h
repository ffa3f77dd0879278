#pragma once

#include <cstddef>
#include <string>
#include <string_view>

// Thrift's own JSON protocol, which has fields by their ids, each with its type, as in {"1":{"i32":7}}. It is exact but
// hard to read. For JSON that people read, use Json.h.
namespace engine::thrift {

class Record;

std::string WriteJsonProtocol(const Record& record);
// Returns the number of bytes read. Throws the same exceptions as the other protocols.
std::size_t ReadJsonProtocol(Record& record, std::string_view bytes);

}  // namespace engine::thrift
