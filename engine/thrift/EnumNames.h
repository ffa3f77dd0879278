#pragma once

#include <cstdint>
#include <span>
#include <string_view>

namespace engine::thrift {

// The names of an enumeration's values.
struct EnumNames {
  struct Member {
    std::int32_t value;
    std::string_view name;
  };

  std::string_view name;
  std::span<const Member> members;

  // Returns an empty string if the value has no name.
  std::string_view NameOf(std::int32_t value) const;
  bool Parse(std::string_view name, std::int32_t& value) const;
};

}  // namespace engine::thrift
