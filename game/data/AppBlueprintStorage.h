#pragma once

#include "schema/text/Forward.h"

#include <map>
#include <memory>
#include <string>
#include <string_view>

enum class Language : std::int32_t;

struct L10NAppBlueprintTables {
  std::shared_ptr<Kivra::Blueprint::L10N::AppUIStringTable> AppUIString;
};

struct AppBlueprintTables {
  std::map<Language, L10NAppBlueprintTables> L10N;
};

// The texts that ship inside the application, in all languages: those that are needed before anything is downloaded.
// (The beginning of it: so far it is loaded when somebody has put in a language.)
class AppBlueprintStorage {
 public:
  static AppBlueprintStorage& Instance();

  bool IsLoaded() const { return !Tables.L10N.empty(); }
  // As BlueprintStorage::GetUIString; without tables for the current language always the key.
  std::string GetUIString(std::string_view key, std::string_view defaultText = {}) const;

  AppBlueprintTables Tables;
};
