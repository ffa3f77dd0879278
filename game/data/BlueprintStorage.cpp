/*
 * Looks up texts of the interface in the downloaded table.
 */
#include "game/data/BlueprintStorage.h"

#include "game/foundation/Debug.h"
#include "schema/text/Interface.h"

BlueprintStorage& BlueprintStorage::Instance() {
  static BlueprintStorage instance;
  return instance;
}

std::string BlueprintStorage::GetUIString(std::string_view key, std::string_view defaultText) const {
  // This has to come first: IsLoaded() tests the very pointer that the next line dereferences. No
  // warning is logged here.
  if (!IsLoaded()) return std::string(defaultText);
  if (auto text = Tables.L10N.UIString->Item(key)) return text->T();
  if (!defaultText.empty()) return std::string(defaultText);
  DCon::LogWarning("Invalid String ID={0}", key);
  return std::string(key);
}
