#pragma once

#include <cstdint>
#include <string_view>

namespace engine::thrift {
struct RecordType;
}

// Computes the number that precedes every record on the wire and tells its type. Client and servers compute it from the
// type's full name.
namespace MessageHash {

std::int32_t ToId(const engine::thrift::RecordType& type);
std::int32_t GetHashCode(std::string_view text);

}  // namespace MessageHash
