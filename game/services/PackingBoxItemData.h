#pragma once

#include "schema/wire/Forward.h"

#include <cstdint>
#include <string>
#include <utility>
#include <vector>

// What a token stands for.
enum class PackType : std::int32_t { Box = 0, Master = 1, Elf = 2, Land = 3, SBT = 4 };

// One of the tokens in the player's wallet. (The beginning of it: only lands.)
class PackingBoxItemData {
 public:
  explicit PackingBoxItemData(const Kivra::LandParse& land);

  void UpdatePackBoxStatus(Kivra::PackBoxStatus status) { PackBoxStatus = status; }

  std::int64_t sid = 0, avatarId = 0, itemID = 0;
  std::string tokenID, name, imgUrl, desc, contractAddress;
  std::int32_t count = 1;
  Kivra::NFTStatus state{};
  Kivra::ItemType itemType{};
  PackType packType{};
  std::vector<std::pair<std::string, std::string>> detail;  // in the order in which it is shown
  Kivra::PackBoxStatus PackBoxStatus{};
  bool isSelling = false;
  std::int64_t ExpirationDate = 0;  // of a land's term, in seconds since 1970; 0 for none
};
