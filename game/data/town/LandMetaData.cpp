/*
 * Finds a land in the current town and reads its metadata, which is stored as text. Name() and
 * ExpirationDate() go through Get(), which deals with a missing land for them.
 */
#include "game/data/town/LandMetaData.h"

#include "game/data/DataManager.h"
#include "game/data/town/TownData.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/foundation/containers/FindBy.h"
#include "schema/wire/Town.h"

#include <charconv>

std::shared_ptr<Kivra::TownLand> LandMetaData::FindLand(std::int64_t townRef) {
  const auto& town = DataManager::Instance().Town;
  return town ? FindBy(town->TownLands, &Kivra::TownLand::TownRef, townRef) : nullptr;
}

std::string LandMetaData::Get(const std::shared_ptr<Kivra::TownLand>& land, const std::string& key) {
  return land ? GetOrNull(land->MetaData(), key) : "";
}

std::string LandMetaData::Name(const std::shared_ptr<Kivra::TownLand>& land) {
  constexpr std::string_view kNowhere = "(?,?)";
  std::string name = Get(land, "Name");
  // `at` is not advanced, because erase() moves the rest of the text there. "Farm (?,?)" becomes
  // "Farm " and keeps its blank.
  for (std::size_t at = 0; (at = name.find(kNowhere, at)) != name.npos;) name.erase(at, kNowhere.size());
  return name;
}

std::int64_t LandMetaData::ExpirationDate(const std::shared_ptr<Kivra::TownLand>& land) {
  std::string text = Get(land, "ExpirationDate");
  std::int64_t seconds = 0;
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), seconds);
  // The whole text has to be a number that fits: "1200" gives 1200, but "12a" and an empty text
  // give 0.
  return error == std::errc() && end == text.data() + text.size() ? seconds : 0;
}
