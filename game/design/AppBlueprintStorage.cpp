/*
 * Loads the application's own texts for the supported languages and looks them up in the current
 * one. Lookups fall back to a default text or the key, so callers get something to show once the
 * tables are loaded.
 */
#include "game/design/AppBlueprintStorage.h"

#include "game/core/assets/Resources.h"
#include "game/design/TableReader.h"
#include "game/foundation/Debug.h"
#include "game/net/transport/ThriftSerializer.h"
#include "game/text/Locale.h"
#include "schema/text/Interface.h"

L10NAppBlueprintTables::L10NAppBlueprintTables() {
  for (const TableMember& member : Members()) member.SetEmpty();
}

// The constructor and Load() both work through this list, so a table left out of it would be
// neither created nor read.
std::vector<TableMember> L10NAppBlueprintTables::Members() { return {AppUIString, SystemString}; }

AppBlueprintStorage& AppBlueprintStorage::Instance() {
  static AppBlueprintStorage instance;
  return instance;
}

void AppBlueprintStorage::Load() {
  Reset();
  // Reading into a local object keeps Tables unchanged if a file fails, while Reset() has already
  // made IsLoaded() false.
  AppBlueprintTables tables;
  TableReader reader(std::make_unique<BinaryResourceInApp>(), ProtocolSerializerFactory::Create());
  for (Language language : Locale::SupportedLanguages()) {
    // The map's operator[] creates the language's entry with empty tables, which are then filled.
    reader.LoadTables("AppBlueprints/" + Locale::NameOf(language), tables.L10N[language].Members());
  }
  SetTables(std::move(tables));
}

void AppBlueprintStorage::SetTables(AppBlueprintTables tables) {
  Tables = std::move(tables);
  loaded = true;
}

const L10NAppBlueprintTables* AppBlueprintStorage::CurrentTables() const {
  auto tables = Tables.L10N.find(Locale::Current().GetLanguage());
  if (tables != Tables.L10N.end()) return &tables->second;
  DCon::LogError("Unsupported Language: " + Locale::Current().Lang());
  return nullptr;
}

std::string AppBlueprintStorage::GetSystemString(std::string_view key) const {
  if (!IsLoaded()) return {};
  auto* tables = CurrentTables();
  if (!tables) return std::string(key);
  if (auto text = tables->SystemString->Item(key)) return text->Text();
  DCon::LogError("Undefined System String: " + std::string(key));
  return std::string(key);
}

std::string AppBlueprintStorage::GetUIString(std::string_view key, std::string_view defaultText) const {
  if (!IsLoaded()) return std::string(defaultText);
  auto* tables = CurrentTables();
  if (!tables) return std::string(key);
  if (auto text = tables->AppUIString->Item(key)) return text->Text();
  // A missing text with a default isn't logged as an error.
  if (!defaultText.empty()) return std::string(defaultText);
  DCon::LogError("Undefined AppString: " + std::string(key));
  return std::string(key);
}
