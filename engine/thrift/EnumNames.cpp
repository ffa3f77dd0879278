#include "engine/thrift/EnumNames.h"

namespace engine::thrift {

std::string_view EnumNames::NameOf(std::int32_t value) const {
  // Most enumerations count up from 0, so a value is usually its own position.
  if (value >= 0 && static_cast<std::size_t>(value) < members.size() && members[value].value == value) {
    return members[value].name;
  }
  for (const Member& member : members) {
    if (member.value == value) return member.name;
  }
  return {};
}

bool EnumNames::Parse(std::string_view text, std::int32_t& value) const {
  for (const Member& member : members) {
    if (member.name == text) return value = member.value, true;
  }
  return false;
}

}  // namespace engine::thrift
