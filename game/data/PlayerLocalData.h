#pragma once

#include <string>
#include <string_view>

// What this device remembers for the player, in its preferences. (The beginning of it.)
class PlayerLocalData {
 public:
  enum class Key { Dev_EntryMetaUrl = 2, Dev_ExternalID = 3, Setting_Locale = 28 };

  bool Contains(Key key) const;
  std::string Get(Key key, std::string_view defaultText = {}) const;
  void Set(Key key, std::string_view text);
};
