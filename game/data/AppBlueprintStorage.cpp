/*
 * Looks up a text that ships with the application, in the table of the current language.
 */
#include "game/data/AppBlueprintStorage.h"

#include "game/core/Locale.h"
#include "game/foundation/Debug.h"
#include "schema/text/Interface.h"

AppBlueprintStorage& AppBlueprintStorage::Instance() {
  static AppBlueprintStorage instance;
  return instance;
}

std::string AppBlueprintStorage::GetUIString(std::string_view key, std::string_view defaultText) const {
  if (!IsLoaded()) return std::string(defaultText);
  auto tables = Tables.L10N.find(Locale::Current().GetLanguage());
  // The default text is not used in this case; the key is returned even if the caller gave one.
  if (tables == Tables.L10N.end()) {
    DCon::LogError("Unsupported Language: " + Locale::Current().Lang());
    return std::string(key);
  }
  if (auto text = tables->second.AppUIString->Item(key)) return text->Text();
  // A default text also keeps the missing key out of the log.
  if (!defaultText.empty()) return std::string(defaultText);
  DCon::LogError("Undefined AppString: " + std::string(key));
  return std::string(key);
}
