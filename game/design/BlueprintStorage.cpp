/*
 * Loads the design tables and derives from them what the lookups need. Load() fills a local set of
 * tables and hands it to SetTables(), which swaps it in, lets Prepare() rebuild the lists and
 * maps, and only then marks the storage as loaded. The GetConstant functions parse on demand and
 * share one rule: only a value that was read successfully is cached. Whatever is derived from
 * Tables has to be rebuilt or cleared when Tables is replaced.
 */
#include "game/design/BlueprintStorage.h"

#include "game/core/assets/Resources.h"
#include "game/design/ConvertibleString.h"
#include "game/design/ParseNumber.h"
#include "game/design/TableReader.h"
#include "game/foundation/Debug.h"
#include "game/net/transport/ThriftSerializer.h"
#include "game/text/Locale.h"
#include "game/tutorial/CutsceneManager.h"
#include "schema/design/Avatar.h"
#include "schema/design/Constant.h"
#include "schema/design/Factory.h"
#include "schema/design/Livestock.h"
#include "schema/design/Order.h"
#include "schema/design/Shop.h"
#include "schema/text/Interface.h"

using Kivra::Blueprint::ConstantType;

BlueprintConstants BlueprintStorage::Const;

BlueprintStorage& BlueprintStorage::Instance() {
  static BlueprintStorage instance;
  return instance;
}

void BlueprintStorage::Load() {
  Reset();
  // Both LoadTables() calls write to this local set, so an exception from either leaves Tables
  // untouched.
  BlueprintTables tables;
  TableReader reader(std::make_unique<BinaryResourceInBundle>(), ProtocolSerializerFactory::Create());
  reader.LoadTables("Blueprints", tables.Members());
  reader.LoadTables("Blueprints/" + Locale::Current().Lang(), tables.L10N.Members());
  SetTables(std::move(tables));
}

void BlueprintStorage::Reset() {
  loaded = false;
  ClearConstantCache();
}

void BlueprintStorage::SetTables(BlueprintTables tables) {
  Reset();
  Tables = std::move(tables);
  // Comes after the move because it reads Tables, and before the flag is set, so GetUIString()
  // still returns default texts while it runs.
  Prepare();
  loaded = true;
}

// Builds the lookup lists and maps, and the lessons.
void BlueprintStorage::Prepare() {
  Const = BlueprintConstants(*this);

  facialExprs.clear();
  for (auto& [id, expr] : Tables.FacialExpr->Records()) facialExprs[expr->ExprID()].Add(expr->Name(), expr);
  timeCostList.clear();
  for (auto& [id, cost] : Tables.TimeCost->Records()) timeCostList.push_back(cost);
  boardCostList.clear();
  for (auto& [id, cost] : Tables.BoardCost->Records()) boardCostList.push_back(cost);

  // A level of 0 means that there is no such step: limits of 5, 12 and 0 give a ranch two steps.
  auto open = [](std::vector<OpenLevelLimit>& steps, std::int16_t level, std::int32_t cost, bool isCrystal) {
    if (level != 0) steps.push_back({level, cost, isCrystal});
  };
  ranchOpenLv.clear();
  for (auto& [id, ranch] : Tables.Ranch->Records()) {
    auto& steps = ranchOpenLv[ranch->ID()];
    open(steps, ranch->LevLimit1(), ranch->Price1(), false);
    open(steps, ranch->LevLimit2(), ranch->Price2(), false);
    open(steps, ranch->LevLimit3(), ranch->CrystalPrice3(), true);
  }
  factoryOpenLv.clear();
  for (auto& [id, factory] : Tables.Factory->Records()) {
    auto& steps = factoryOpenLv[factory->ID()];
    open(steps, factory->LevLimit1(), factory->Price1(), false);
    // A crystal price above 0 wins over the coin price: with 30 crystals and 5000 coins the step
    // costs 30 crystals.
    bool isCrystal = factory->CrystalPrice2() > 0;
    open(steps, factory->LevLimit2(), isCrystal ? factory->CrystalPrice2() : factory->Price2(), isCrystal);
  }

  CutsceneManager::Instance().CreateTutorialScenes();
}

std::string BlueprintStorage::GetUIString(std::string_view key, std::string_view defaultText) const {
  if (!IsLoaded()) return std::string(defaultText);
  if (auto text = Tables.L10N.UIString->Item(key)) return text->T();
  if (key.empty() || !defaultText.empty()) return std::string(defaultText);
  DCon::LogWarning("Invalid String ID={0}", key);
  return std::string(key);
}

std::int32_t BlueprintStorage::GetConstantInt(ConstantType type) const {
  // Failures are not cached, so a missing constant is logged again on the next call.
  if (auto known = constantInts.find(type); known != constantInts.end()) return known->second;
  auto constant = Tables.Constant->Item(type);
  if (!constant) {
    DCon::LogError("Constant {0} is not found.", NameOf(type));
    return 0;
  }
  std::int32_t value = 0;
  if (!TryParseNumber(constant->Value(), value)) {
    DCon::LogError("Constant {0} is not valid ingeter string:", NameOf(type));
    return 0;
  }
  return constantInts[type] = value;
}

float BlueprintStorage::GetConstantFloat(ConstantType type) const {
  if (auto known = constantFloats.find(type); known != constantFloats.end()) return known->second;
  auto constant = Tables.Constant->Item(type);
  float value = 0;
  return constant && TryParseNumber(constant->Value(), value) ? constantFloats[type] = value : 0;
}

engine::DateTime BlueprintStorage::GetConstantDateTime(ConstantType type) const {
  if (auto known = constantDateTimes.find(type); known != constantDateTimes.end()) return known->second;
  auto constant = Tables.Constant->Item(type);
  if (!constant) return {};
  try {
    // The right side is evaluated first, so a text that makes it throw leaves no entry in the map.
    return constantDateTimes[type] = Kivra::ConvertibleString(constant->Value()).ToDateTime();
  } catch (const std::logic_error&) {
    return {};
  }
}

void BlueprintStorage::ClearConstantCache() {
  constantInts.clear();
  constantFloats.clear();
  constantDateTimes.clear();
}
