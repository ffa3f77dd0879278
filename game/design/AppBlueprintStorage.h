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
  // Creates empty tables.
  L10NAppBlueprintTables();
  std::vector<TableMember> Members();

  std::shared_ptr<Kivra::Blueprint::L10N::AppUIStringTable> AppUIString;
  std::shared_ptr<Kivra::Blueprint::L10N::SystemStringTable> SystemString;
};

struct AppBlueprintTables {
  std::map<Language, L10NAppBlueprintTables> L10N;
};

// The texts that are part of the application, in all its languages. The title screen and the messages about a failed
// connection or closed servers need them before anything has been downloaded.
class AppBlueprintStorage {
 public:
  static AppBlueprintStorage& Instance();

  // Reads the texts of all languages. If a file is missing or damaged, throws std::runtime_error with its name;
  // IsLoaded() is then false.
  void Load();
  bool IsLoaded() const { return loaded; }
  void Reset() { loaded = false; }
  // Replaces all tables.
  void SetTables(AppBlueprintTables tables);

  // Returns the text for a result code of the servers. Before the tables are loaded, this is an empty string; if the
  // text is missing, it is the key itself.
  std::string GetSystemString(std::string_view key) const;
  // Like BlueprintStorage::GetUIString(), but returns the key if there are no tables for the current language.
  std::string GetUIString(std::string_view key, std::string_view defaultText = {}) const;

  AppBlueprintTables Tables;

 private:
  AppBlueprintStorage() = default;
  const L10NAppBlueprintTables* CurrentTables() const;

  bool loaded = false;
};
