/*
 * Converts between numbers and names by searching a list in order, so the first match wins if a
 * value has two names.
 */
#include "engine/scene/EnumTable.h"

#include <algorithm>

namespace engine {

std::string EnumTable::NameOf(std::int64_t value) const {
  auto member = std::ranges::find(members_, value, &Member::Value);
  return member == members_.end() ? std::to_string(value) : std::string(member->Name);
}

std::string_view EnumTable::TakeName(std::string_view& names) {
  // From "Calm, Cross" this takes "Calm" and leaves ", Cross"; the next call skips the separators.
  names.remove_prefix(names.find_first_not_of(", "));
  std::string_view name = names.substr(0, names.find_first_of(", "));
  names.remove_prefix(name.size());
  return name;
}

const EnumTable::Member* EnumTable::Find(std::string_view name) const {
  auto member = std::ranges::find(members_, name, &Member::Name);
  return member == members_.end() ? nullptr : &*member;
}

}  // namespace engine
