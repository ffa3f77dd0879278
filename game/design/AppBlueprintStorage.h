#pragma once

#include "schema/text/Forward.h"

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

enum class Language : std::int32_t;
struct TableMember;

struct L10NAppBlueprintTables {
  // Empty tables.
  L10NAppBlueprintTables();
  std::vector<TableMember> Members();

  std::shared_ptr<Kivra::Blueprint::L10N::AppUIStringTable> AppUIString;
  std::shared_ptr<Kivra::Blueprint::L10N::SystemStringTable> SystemString;
};

struct AppBlueprintTables {
  std::map<Language, L10NAppBlueprintTables> L10N;
};

// The texts that ship inside the application, in all its languages: what the title shows, and what is said when the
// connection fails or the servers rest, must be there before anything is downloaded.
class AppBlueprintStorage {
 public:
  static AppBlueprintStorage& Instance();

  // Reads them all. An error tells which file is missing or damaged; they then do not count as loaded.
  void Load();
  bool IsLoaded() const { return loaded; }
  void Reset() { loaded = false; }
  // Puts other tables in the place of all.
  void SetTables(AppBlueprintTables tables);

  // What a system result says. Nothing before the tables are loaded, the key itself for a text that is missing.
  std::string GetSystemString(std::string_view key) const;
  // As BlueprintStorage::GetUIString; without tables for the current language always the key.
  std::string GetUIString(std::string_view key, std::string_view defaultText = {}) const;

  AppBlueprintTables Tables;

 private:
  AppBlueprintStorage() = default;
  const L10NAppBlueprintTables* CurrentTables() const;

  bool loaded = false;
};
