#pragma once

#include "engine/thrift/OrderedMap.h"
#include "game/design/BlueprintConstants.h"
#include "game/design/BlueprintTables.h"

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

// The design tables with their texts in the player's language, and functions that look something up in them. The tables
// are downloaded; texts that are needed before that are in AppBlueprintStorage.
//
// Records are shared and never change. Whoever holds a record can keep using it after the tables have been loaded
// again.
class BlueprintStorage {
 public:
  template <class T>
  using RecordOf = std::shared_ptr<T>;

  static BlueprintStorage& Instance();

  // Reads all tables, and the texts in the current language. If a file is missing or damaged, throws std::runtime_error
  // with its name; the old tables then stay, but IsLoaded() is false.
  void Load();
  bool IsLoaded() const { return loaded; }
  // Call this when new archives have been downloaded or the language has changed, so that the tables are loaded again.
  // The old tables stay until then.
  void Reset();
  // Replaces all tables.
  void SetTables(BlueprintTables tables);

  // Returns a text of the interface. If the key has no text, returns `defaultText` or, if that is empty, the key itself
  // with a warning. Before the tables are loaded it always returns `defaultText`.
  std::string GetUIString(std::string_view key, std::string_view defaultText = {}) const;

  // Return a constant of the design tables: 0 or the earliest DateTime if it is missing or cannot be read.
  // GetConstantInt() then also logs an error.
  std::int32_t GetConstantInt(Kivra::Blueprint::ConstantType type) const;
  float GetConstantFloat(Kivra::Blueprint::ConstantType type) const;
  engine::DateTime GetConstantDateTime(Kivra::Blueprint::ConstantType type) const;
  // Constants are stored as texts, and each is parsed only once. This forgets the parsed values.
  void ClearConstantCache();

  // GetActionPermitLevel() returns the avatar's level from which the action is allowed, 0 if nothing restricts it.
  int GetActionPermitLevel(Kivra::Blueprint::PermitActionType action) const;
  RecordOf<Kivra::Blueprint::ActionPermit> GetActionPermit(Kivra::Blueprint::PermitActionType action, int param) const;

  // Returns how the face `name` shows an expression, or the expression's general look if that face has none of its own.
  RecordOf<Kivra::Blueprint::FacialExpr> GetFacialExpr(std::string_view exprID, std::string_view name) const;

  const std::vector<RecordOf<Kivra::Blueprint::TimeCost>>& GetTimeCostList() const { return timeCostList; }
  const std::vector<RecordOf<Kivra::Blueprint::BoardOrderCost>>& GetBoardCostList() const { return boardCostList; }

  // The avatar's level from which the player can have one more ranch or factory of a kind, and its price.
  struct OpenLevelLimit {
    std::int16_t level;
    std::int32_t cost;
    bool isCrystal;  // whether the price is in crystals, not coins
  };
  // Return all limits for one kind of ranch or factory, in the order in which the player reaches them.
  const std::vector<OpenLevelLimit>& GetRanchOpenValue(int ranchID) const;
  const std::vector<OpenLevelLimit>& GetFactoryOpenValue(int factoryID) const;

  // Returns the next grade of the silo or the barn, nullptr if `grade` is the last one.
  RecordOf<Kivra::Blueprint::WareHouse> GetNextWarehouse(bool isSeedStorage, int grade) const;
  RecordOf<Kivra::Blueprint::Specialty> GetNextLevelSpecialty(int groupID, int level, int grade) const;
  // Returns nullptr while the present grade has higher levels, and if there is no next grade.
  RecordOf<Kivra::Blueprint::Specialty> GetNextGradeSpecialty(int groupID, int level, int grade) const;
  RecordOf<Kivra::Blueprint::Token> GetTokenByType(Kivra::Blueprint::TokenType type) const;

  // Return the address of a web page, or an empty string. Each address is meant for some languages or for some
  // countries.
  std::string FindUrl(Kivra::Blueprint::UrlType type, std::string_view language, std::string_view country) const;
  std::string FindUrllanguage(Kivra::Blueprint::UrlType type, std::string_view language) const;
  // Returns the address for this player's language or country, or else the Japanese one.
  std::string GetUrl(Kivra::Blueprint::UrlType type) const;
  // Like GetUrl(), but prefers an address for the player's language to one for the player's country.
  std::string GetUrlFirstlange(Kivra::Blueprint::UrlType type) const;

  BlueprintTables Tables;
  // Read from the tables that were loaded last.
  static BlueprintConstants Const;

 private:
  using OpenLevels = std::unordered_map<std::int32_t, std::vector<OpenLevelLimit>>;

  BlueprintStorage() = default;
  void Prepare();

  bool loaded = false;
  mutable std::unordered_map<Kivra::Blueprint::ConstantType, std::int32_t> constantInts;
  mutable std::unordered_map<Kivra::Blueprint::ConstantType, float> constantFloats;
  mutable std::unordered_map<Kivra::Blueprint::ConstantType, engine::DateTime> constantDateTimes;
  // The keys are the expression and then the face's name.
  engine::OrderedMap<std::string, engine::OrderedMap<std::string, RecordOf<Kivra::Blueprint::FacialExpr>>> facialExprs;
  std::vector<RecordOf<Kivra::Blueprint::TimeCost>> timeCostList;
  std::vector<RecordOf<Kivra::Blueprint::BoardOrderCost>> boardCostList;
  OpenLevels ranchOpenLv, factoryOpenLv;
};

inline const BlueprintTables& Designs() { return BlueprintStorage::Instance().Tables; }
inline std::int32_t ConstantOf(Kivra::Blueprint::ConstantType type) {
  return BlueprintStorage::Instance().GetConstantInt(type);
}
