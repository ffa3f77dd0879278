#pragma once

#include "schema/wire/Forward.h"

#include <cstdint>
#include <string>
#include <utility>
#include <vector>

// Which of the servers' records a token came in.
enum class PackType : std::int32_t { Box = 0, Master = 1, Elf = 2, Land = 3, SBT = 4 };

// One of the tokens in the player's wallet: goods in a box, a worker, an elf, a land or the badge of a season.
class PackingBoxItemData {
 public:
  explicit PackingBoxItemData(const Kivra::ElfParse& elf);
  explicit PackingBoxItemData(const Kivra::MasterParse& master);
  explicit PackingBoxItemData(const Kivra::LandParse& land);
  // Throws std::invalid_argument when nobody can tell what is in the box.
  explicit PackingBoxItemData(const Kivra::BoxParse& box);
  explicit PackingBoxItemData(const Kivra::SBTParse& badge);

  void UpdatePackBoxStatus(Kivra::PackBoxStatus status) { PackBoxStatus = status; }
  // It may be put up for sale; what is in it may be taken back into the game.
  bool IsCanSell() const;
  bool IsCanUnpacking() const;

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

 private:
  // What all five have in common.
  template <class Parse>
  PackingBoxItemData(const Parse& token, PackType type, Kivra::ItemType item);

  // It lies in the wallet, and nothing is being done with it.
  bool IsAtRest() const;
};
