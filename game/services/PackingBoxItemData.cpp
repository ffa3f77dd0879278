#include "game/services/PackingBoxItemData.h"

#include "schema/wire/Nft.h"

PackingBoxItemData::PackingBoxItemData(const Kivra::LandParse& land)
    : sid(land.Id()),
      avatarId(land.AvatarId()),
      itemID(land.Id()),
      tokenID(land.TokenId()),
      name(land.Name()),
      imgUrl(land.Image()),
      desc(land.Description()),
      contractAddress(land.ContractAddress()),
      state(land.Status()),
      itemType(Kivra::ItemType::Land),
      packType(PackType::Land),
      detail{{"Classification", land.Classification()},
             {"Rarity", land.Rarity()},
             {"Attribute", land.Attribute()},
             {"Elf", land.Elf()},
             {"EnvironmentMain", land.EnvironmentMain()},
             {"EnvironmentSub", land.EnvironmentSub()},
             {"Uniqueitem", land.Uniqueitem()},
             {"ResourceRight", land.ResourceRight()},
             {"ResourceCenter", land.ResourceCenter()},
             {"ResourceLeft", land.ResourceLeft()},
             {"ExpirationDate", std::to_string(land.ExpirationDate())}},
      PackBoxStatus(land.BoxStatus()),
      isSelling(land.IsGrounding()),
      ExpirationDate(land.ExpirationDate()) {}
