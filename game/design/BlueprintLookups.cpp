/*
 * Answers questions that a lookup by a record's own key cannot, by scanning the tables of
 * BlueprintStorage or by reading the maps that Prepare() built from them. The order of the records
 * matters: where several match, the first one counts, except in GetNextWarehouse(). A question
 * without an answer gives nullptr, 0, an empty list or an empty string, so callers have to check
 * the result.
 */
#include "engine/platform/formats/Ascii.h"
#include "game/design/BlueprintStorage.h"
#include "game/text/Locale.h"
#include "schema/design/Avatar.h"
#include "schema/design/Building.h"
#include "schema/design/Guide.h"
#include "schema/design/Level.h"
#include "schema/design/Specialty.h"
#include "schema/design/Stuff.h"
#include "schema/design/Ticket.h"

#include <algorithm>

using Kivra::Blueprint::ActionPermit;
using Kivra::Blueprint::FacialExpr;
using Kivra::Blueprint::PermitActionType;
using Kivra::Blueprint::Specialty;
using Kivra::Blueprint::StuffType;
using Kivra::Blueprint::Token;
using Kivra::Blueprint::TokenType;
using Kivra::Blueprint::UrlType;
using Kivra::Blueprint::WareHouse;

namespace {

// Returns the first record for which the condition holds, or nullptr. Records are in the designers' order.
template <class Table>
auto First(const std::shared_ptr<Table>& table, auto condition) {
  auto& records = table->Records();
  auto found = std::ranges::find_if(records, [&](auto& entry) { return condition(*entry.second); });
  return found == records.end() ? nullptr : found->second;
}

bool Contains(const std::vector<std::string>& names, std::string_view name) {
  return std::ranges::any_of(names, [&](auto& other) { return engine::Ascii::AreSame(other, name); });
}

}  // namespace

int BlueprintStorage::GetActionPermitLevel(PermitActionType action) const {
  // Param() is not compared, so for an action with several permits the level of the first one
  // counts.
  auto permit = First(Tables.ActionPermit, [&](auto& record) { return record.Action() == action; });
  return permit ? permit->Level() : 0;
}

std::shared_ptr<ActionPermit> BlueprintStorage::GetActionPermit(PermitActionType action, int param) const {
  return First(Tables.ActionPermit, [&](auto& record) { return record.Action() == action && record.Param() == param; });
}

std::shared_ptr<FacialExpr> BlueprintStorage::GetFacialExpr(std::string_view exprID, std::string_view name) const {
  // The map is keyed by expression and face. Only if one of the two is absent there does the scan
  // below look for the record with ReferenceID() 0.
  if (auto* names = facialExprs.Find(exprID)) {
    if (auto* expr = names->Find(name)) return *expr;
  }
  return First(Tables.FacialExpr, [&](auto& record) { return record.ReferenceID() == 0 && record.ExprID() == exprID; });
}

// Returns a reference in both cases, hence the static empty list for an unknown ID. A reference
// into the map lasts only until Prepare() clears it, so it must not be kept across a reload.
static auto& FindSteps(auto& openLevels, int id) {
  static const std::vector<BlueprintStorage::OpenLevelLimit> kNone;
  auto found = openLevels.find(id);
  return found == openLevels.end() ? kNone : found->second;
}

const std::vector<BlueprintStorage::OpenLevelLimit>& BlueprintStorage::GetRanchOpenValue(int ranchID) const {
  return FindSteps(ranchOpenLv, ranchID);
}

const std::vector<BlueprintStorage::OpenLevelLimit>& BlueprintStorage::GetFactoryOpenValue(int factoryID) const {
  return FindSteps(factoryOpenLv, factoryID);
}

std::shared_ptr<WareHouse> BlueprintStorage::GetNextWarehouse(bool isSeedStorage, int grade) const {
  StuffType type = isSeedStorage ? StuffType::Silo : StuffType::Barn;
  std::shared_ptr<WareHouse> next;
  // If several match, the last one is used.
  for (auto& [id, warehouse] : Tables.WareHouse->Records()) {
    if (warehouse->Grade() == grade + 1 && warehouse->Type() == type) next = warehouse;
  }
  return next;
}

std::shared_ptr<Specialty> BlueprintStorage::GetNextLevelSpecialty(int groupID, int level, int grade) const {
  return First(Tables.Specialty, [&](auto& record) {
    return record.GroupID() == groupID && record.Grade() == grade && record.Level() == level + 1;
  });
}

std::shared_ptr<Specialty> BlueprintStorage::GetNextGradeSpecialty(int groupID, int level, int grade) const {
  // Stops at the group's first record that is a higher level of any grade or level 1 of the next
  // grade. With five levels per grade, listed grade by grade, level 3 of grade 1 stops at level 4
  // and gives nullptr, while level 5 gets as far as level 1 of grade 2.
  auto next = First(Tables.Specialty, [&](auto& record) {
    return record.GroupID() == groupID &&
           (record.Level() > level || (record.Level() == 1 && record.Grade() == grade + 1));
  });
  return next && next->Level() <= level ? next : nullptr;
}

std::shared_ptr<Token> BlueprintStorage::GetTokenByType(TokenType type) const {
  return First(Tables.Token, [&](auto& record) { return record.Type() == type; });
}

std::string BlueprintStorage::FindUrl(UrlType type, std::string_view language, std::string_view country) const {
  // If a record has languages, they alone decide, and its countries are not looked at.
  auto url = First(Tables.Url, [&](auto& record) {
    return record.Type() == type &&
           (record.isset.Languages ? Contains(record.Languages(), language) : Contains(record.Countries(), country));
  });
  return url ? url->URL() : std::string();
}

std::string BlueprintStorage::FindUrllanguage(UrlType type, std::string_view language) const {
  auto url =
      First(Tables.Url, [&](auto& record) { return record.Type() == type && Contains(record.Languages(), language); });
  return url ? url->URL() : std::string();
}

std::string BlueprintStorage::GetUrl(UrlType type) const {
  std::string url = FindUrl(type, Locale::Current().Lang(), Locale::Current().Country());
  return url.empty() ? FindUrl(type, "ja", "jp") : url;
}

std::string BlueprintStorage::GetUrlFirstlange(UrlType type) const {
  // Tries the language alone, then language or country in table order, then Japanese.
  std::string url = FindUrllanguage(type, Locale::Current().Lang());
  return url.empty() ? GetUrl(type) : url;
}
