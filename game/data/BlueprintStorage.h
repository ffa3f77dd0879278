#pragma once

#include "schema/design/Forward.h"
#include "schema/text/Forward.h"

#include <memory>
#include <string>
#include <string_view>

struct L10NBlueprintTables {
  std::shared_ptr<Kivra::Blueprint::L10N::NpcTable> Npc;
  std::shared_ptr<Kivra::Blueprint::L10N::UIStringTable> UIString;
};

struct BlueprintTables {
  std::shared_ptr<Kivra::Blueprint::NpcTable> Npc;
  L10NBlueprintTables L10N;
};

// The design tables and the texts in the current language, which are downloaded. (The beginning of it: so far it is
// loaded when somebody has put in the texts of the interface.)
class BlueprintStorage {
 public:
  static BlueprintStorage& Instance();

  bool IsLoaded() const { return Tables.L10N.UIString != nullptr; }
  // A text of the interface. For a key that has none, the given text, or else the key itself with a warning; nothing
  // before the tables are loaded.
  std::string GetUIString(std::string_view key, std::string_view defaultText = {}) const;

  BlueprintTables Tables;
};
