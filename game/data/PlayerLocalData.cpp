/*
 * Looks up a text name for each key and passes it to the engine's preferences, so values are
 * stored under names, not enum numbers.
 */
#include "game/data/PlayerLocalData.h"

#include "engine/platform/Preferences.h"

#include <stdexcept>

namespace {

// Changing a name here cuts the player off from the value already saved under the old one.
constexpr struct {
  PlayerLocalData::Key key;
  std::string_view name;
} kNames[] = {
    {PlayerLocalData::Key::Dev_EntryMetaUrl, "Dev_EntryMetaUrl"},
    {PlayerLocalData::Key::Dev_ExternalID, "Dev_ExternalID"},
    {PlayerLocalData::Key::Setting_Locale, "Setting_Locale"},
};

std::string_view NameOf(PlayerLocalData::Key key) {
  for (auto& entry : kNames) {
    if (entry.key == key) return entry.name;
  }
  // A new key needs a row in kNames, or even Contains() throws.
  throw std::invalid_argument("There is no such preference");
}

}  // namespace

bool PlayerLocalData::Contains(Key key) const { return engine::Preferences::Instance().Has(NameOf(key)); }

std::string PlayerLocalData::Get(Key key, std::string_view defaultText) const {
  return engine::Preferences::Instance().GetString(NameOf(key), defaultText);
}

void PlayerLocalData::Set(Key key, std::string_view text) {
  engine::Preferences::Instance().SetString(NameOf(key), text);
}
