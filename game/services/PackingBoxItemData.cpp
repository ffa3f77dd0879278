/*
 * Turns the servers' records of tokens into one common form and decides whether a token may be
 * sold or unpacked. Each public constructor first runs the private template, which copies the
 * shared fields and sets the two types, and then adds what its own kind has. Both decisions start
 * from IsAtRest(). A sale also depends on the player's present elves and workers, so its answer
 * can change while the token stays the same.
 */
#include "game/services/PackingBoxItemData.h"

#include "game/data/DataManager.h"
#include "game/data/people/MasterData.h"
#include "game/data/pets/ElfPetData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "schema/wire/Master.h"
#include "schema/wire/Nft.h"

#include <charconv>
#include <stdexcept>

namespace {

template <class Parse>
std::vector<std::pair<std::string, std::string>> LooksOf(const Parse& token) {
  return {{"Rarity", token.Rarity()},   {"AssetsNumber", token.AssetsNumber()},
          {"Job", token.Job()},         {"Accessory", token.Accessory()},
          {"Weapon", token.Weapon()},   {"Face", token.Face()},
          {"Clothes", token.Clothes()}, {"Hairstyle", token.Hairstyle()}};
}

// The whole text has to be a number that fits: "12" gives 12, while "12a", an empty text or a
// number beyond 32 bits throws. The exception leaves the box's constructor, and PackingManager
// then skips that token.
std::int32_t ReadItemId(const Kivra::BoxParse& box) {
  std::string_view text = box.ItemId();
  std::int32_t id = 0;
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), id);
  if (error != std::errc() || end != text.data() + text.size()) {
    throw std::invalid_argument("The token " + box.TokenId() + " holds an unknown item: " + box.ItemId());
  }
  return id;
}

}  // namespace

template <class Parse>
PackingBoxItemData::PackingBoxItemData(const Parse& token, PackType type, Kivra::ItemType item)
    : sid(token.Id()),
      avatarId(token.AvatarId()),
      itemID(token.Id()),
      tokenID(token.TokenId()),
      name(token.Name()),
      imgUrl(token.Image()),
      desc(token.Description()),
      contractAddress(token.ContractAddress()),
      itemType(item),
      packType(type) {
  // The record of a badge does not have these fields, because badges cannot be sold.
  if constexpr (requires { token.IsGrounding(); }) {
    // The condition is settled at compile time for each type of record. Without IsGrounding(),
    // `state` keeps its zero value and `isSelling` stays false.
    state = token.Status();
    isSelling = token.IsGrounding();
  }
  if constexpr (requires { token.BoxStatus(); }) PackBoxStatus = token.BoxStatus();
}

PackingBoxItemData::PackingBoxItemData(const Kivra::ElfParse& elf)
    : PackingBoxItemData(elf, PackType::Elf, Kivra::ItemType::Elf) {
  detail = LooksOf(elf);
}

PackingBoxItemData::PackingBoxItemData(const Kivra::MasterParse& master)
    : PackingBoxItemData(master, PackType::Master, Kivra::ItemType::Master) {
  detail = LooksOf(master);
}

PackingBoxItemData::PackingBoxItemData(const Kivra::LandParse& land)
    : PackingBoxItemData(land, PackType::Land, Kivra::ItemType::Land) {
  ExpirationDate = land.ExpirationDate();
  detail = {{"Classification", land.Classification()},
            {"Rarity", land.Rarity()},
            {"Attribute", land.Attribute()},
            {"Elf", land.Elf()},
            {"EnvironmentMain", land.EnvironmentMain()},
            {"EnvironmentSub", land.EnvironmentSub()},
            {"Uniqueitem", land.Uniqueitem()},
            {"ResourceRight", land.ResourceRight()},
            {"ResourceCenter", land.ResourceCenter()},
            {"ResourceLeft", land.ResourceLeft()},
            {"ExpirationDate", std::to_string(land.ExpirationDate())}};
}

// A box classified as "StarProduct" becomes a StarFarm whatever its ItemType() says, and
// IsAtRest() refuses that type.
PackingBoxItemData::PackingBoxItemData(const Kivra::BoxParse& box)
    : PackingBoxItemData(box, PackType::Box,
                         box.Classification() == "StarProduct" ? Kivra::ItemType::StarFarm : box.ItemType()) {
  // Replaces the token's own ID, which the shared constructor stored here; `sid` still holds it.
  itemID = ReadItemId(box);
  count = box.ItemAmount();
}

PackingBoxItemData::PackingBoxItemData(const Kivra::SBTParse& badge)
    : PackingBoxItemData(badge, PackType::SBT, Kivra::ItemType::SBT) {
  detail = {{"Season", badge.content()}, {"SBTCode", badge.SBTCode()}};
}

bool PackingBoxItemData::IsAtRest() const {
  return state == Kivra::NFTStatus::Normal && itemType != Kivra::ItemType::StarFarm &&
         PackBoxStatus != Kivra::PackBoxStatus::UnPacking && !isSelling;
}

bool PackingBoxItemData::IsCanSell() const {
  if (!IsAtRest()) return false;
  const MyAvatarData& me = Me();
  // An elf has to be in the player's list, and its MasterId() has to be below 1, so an elf that is
  // not found cannot be sold.
  if (itemType == Kivra::ItemType::Elf) {
    auto elf = GetOrNull(me.ElfPetDic, sid);
    return elf && elf->MasterId() < 1;
  }
  // A worker prevents the sale only if it is found and working. For other types the pointer is
  // null, so being at rest is enough.
  auto master = itemType == Kivra::ItemType::Master ? me.MasterData->Find(sid) : nullptr;
  return !master || !master->IsWorking();
}

bool PackingBoxItemData::IsCanUnpacking() const { return packType == PackType::Box && IsAtRest(); }
