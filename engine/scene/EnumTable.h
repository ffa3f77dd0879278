#pragma once

#include <cstdint>
#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// The names of an enumeration's values. Made by ENUM_NAMES.
class EnumTable {
 public:
  // The names stand in one text that lasts, with commas between them.
  template <class Enum>
  EnumTable(std::string_view names, std::initializer_list<Enum> values) {
    for (Enum value : values) members_.push_back({static_cast<std::int64_t>(value), TakeName(names)});
  }

  // Its digits when the number has no name.
  std::string NameOf(std::int64_t value) const;

  template <class Enum>
  bool Parse(std::string_view name, Enum& value) const {
    const Member* member = Find(name);
    if (member) value = static_cast<Enum>(member->Value);
    return member;
  }

 private:
  struct Member {
    std::int64_t Value;
    std::string_view Name;
  };

  static std::string_view TakeName(std::string_view& names);
  const Member* Find(std::string_view name) const;

  std::vector<Member> members_;
};

}  // namespace engine

// Gives an enumeration what those of the records have: ToString(value) and Parse(name, value), by which templates read
// it too. It stands in the enumeration's namespace, outside any class:
//
//   enum class Mood { Calm, Cross = 5 };
//   ENUM_NAMES(Mood, Calm, Cross)
#define ENUM_NAMES(Enum, ...)                                              \
  inline const engine::EnumTable& EnumTableOf(Enum) {                      \
    using enum Enum;                                                       \
    static const engine::EnumTable table(#__VA_ARGS__, {__VA_ARGS__});     \
    return table;                                                          \
  }                                                                        \
  [[maybe_unused]] inline std::string ToString(Enum value) {               \
    return EnumTableOf(value).NameOf(static_cast<std::int64_t>(value));    \
  }                                                                        \
  [[maybe_unused]] inline bool Parse(std::string_view name, Enum& value) { \
    return EnumTableOf(Enum()).Parse(name, value);                         \
  }
