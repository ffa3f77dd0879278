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

// The design tables, with the texts in the player's language, and what is asked of them. They are downloaded; what is
// needed before that is in AppBlueprintStorage.
//
// Records are shared and never change: who holds one keeps it, also when the tables are loaded again.
class BlueprintStorage {
 public:
  template <class T>
  using RecordOf = std::shared_ptr<T>;

  static BlueprintStorage& Instance();

  // Reads all tables, and the texts in the current language. Until the last of them is read and prepared, the tables
  // do not count as loaded; an error tells which one is missing or damaged, and leaves the tables as they were.
  void Load();
  bool IsLoaded() const { return loaded; }
  // New archives have come or the language has changed: the tables want loading again. Meanwhile the old ones stay.
  void Reset();
  // Puts other tables in the place of all.
  void SetTables(BlueprintTables tables);

  // A text of the interface. For a key that has none, the given text, or else the key itself with a warning; nothing
  // before the tables are loaded.
  std::string GetUIString(std::string_view key, std::string_view defaultText = {}) const;

  // The designers' constants. 0 for one that is missing or no such number; a whole number is then complained of.
  std::int32_t GetConstantInt(Kivra::Blueprint::ConstantType type) const;
  float GetConstantFloat(Kivra::Blueprint::ConstantType type) const;
  engine::DateTime GetConstantDateTime(Kivra::Blueprint::ConstantType type) const;
  // They are read out of their texts once.
  void ClearConstantCache();

  // The avatar's level from which something can be done; 0 when nothing restricts it.
  int GetActionPermitLevel(Kivra::Blueprint::PermitActionType action) const;
  RecordOf<Kivra::Blueprint::ActionPermit> GetActionPermit(Kivra::Blueprint::PermitActionType action, int param) const;

  // How a face shows an expression; the expression's own look where the face has none of its own.
  RecordOf<Kivra::Blueprint::FacialExpr> GetFacialExpr(std::string_view exprID, std::string_view name) const;

  const std::vector<RecordOf<Kivra::Blueprint::TimeCost>>& GetTimeCostList() const { return timeCostList; }
  const std::vector<RecordOf<Kivra::Blueprint::BoardOrderCost>>& GetBoardCostList() const { return boardCostList; }

  // One more ranch or factory of a kind can be had from an avatar's level on, for a price.
  struct OpenLevelLimit {
    std::int16_t level;
    std::int32_t cost;
    bool isCrystal;  // or coins
  };
  // In the order in which they open.
  const std::vector<OpenLevelLimit>& GetRanchOpenValue(int ranchID) const;
  const std::vector<OpenLevelLimit>& GetFactoryOpenValue(int factoryID) const;

  // What the silo or the barn becomes next.
  RecordOf<Kivra::Blueprint::WareHouse> GetNextWarehouse(bool isSeedStorage, int grade) const;
  RecordOf<Kivra::Blueprint::Specialty> GetNextLevelSpecialty(int groupID, int level, int grade) const;
  // Nothing while the grade still has levels to go.
  RecordOf<Kivra::Blueprint::Specialty> GetNextGradeSpecialty(int groupID, int level, int grade) const;
  RecordOf<Kivra::Blueprint::Token> GetTokenByType(Kivra::Blueprint::TokenType type) const;

  // Addresses of pages on the web. An address is for some languages, or for some countries.
  std::string FindUrl(Kivra::Blueprint::UrlType type, std::string_view language, std::string_view country) const;
  std::string FindUrllanguage(Kivra::Blueprint::UrlType type, std::string_view language) const;
  // For this player; else the Japanese one.
  std::string GetUrl(Kivra::Blueprint::UrlType type) const;
  // The player's language comes before the country.
  std::string GetUrlFirstlange(Kivra::Blueprint::UrlType type) const;

  BlueprintTables Tables;
  // Of the tables that were loaded last.
  static BlueprintConstants Const;

 private:
  using OpenLevels = std::unordered_map<std::int32_t, std::vector<OpenLevelLimit>>;

  BlueprintStorage() = default;
  void Prepare();

  bool loaded = false;
  mutable std::unordered_map<Kivra::Blueprint::ConstantType, std::int32_t> constantInts;
  mutable std::unordered_map<Kivra::Blueprint::ConstantType, float> constantFloats;
  mutable std::unordered_map<Kivra::Blueprint::ConstantType, engine::DateTime> constantDateTimes;
  // By expression, then by name.
  engine::OrderedMap<std::string, engine::OrderedMap<std::string, RecordOf<Kivra::Blueprint::FacialExpr>>> facialExprs;
  std::vector<RecordOf<Kivra::Blueprint::TimeCost>> timeCostList;
  std::vector<RecordOf<Kivra::Blueprint::BoardOrderCost>> boardCostList;
  OpenLevels ranchOpenLv, factoryOpenLv;
};

inline const BlueprintTables& Designs() { return BlueprintStorage::Instance().Tables; }
inline std::int32_t ConstantOf(Kivra::Blueprint::ConstantType type) {
  return BlueprintStorage::Instance().GetConstantInt(type);
}
