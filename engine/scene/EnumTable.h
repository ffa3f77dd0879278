#pragma once

#include <cstdint>
#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// The names of an enumeration's values. Created by ENUM_NAMES.
class EnumTable {
 public:
  // `names` has the names with commas between them. The text must outlive the table.
  template <class Enum>
  EnumTable(std::string_view names, std::initializer_list<Enum> values) {
    for (Enum value : values) members_.push_back({static_cast<std::int64_t>(value), TakeName(names)});
  }

  // Returns the name, or the number as text if it has no name.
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

// Gives an enumeration the functions ToString(value) and Parse(name, value), which generated enumerations have, too.
// Templates need Parse() to read values. Write this in the enumeration's namespace, outside any class:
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
