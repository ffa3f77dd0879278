#pragma once

#include "schema/wire/Forward.h"

#include <cstdint>
#include <string>
#include <utility>
#include <vector>

// The kind of the servers' record that describes a token.
enum class PackType : std::int32_t { Box = 0, Master = 1, Elf = 2, Land = 3, SBT = 4 };

// One of the tokens in the player's wallet: goods in a box, a worker, an elf, a land or the badge of a season.
class PackingBoxItemData {
 public:
  explicit PackingBoxItemData(const Kivra::ElfParse& elf);
  explicit PackingBoxItemData(const Kivra::MasterParse& master);
  explicit PackingBoxItemData(const Kivra::LandParse& land);
  // Throws std::invalid_argument if the box holds an unknown item.
  explicit PackingBoxItemData(const Kivra::BoxParse& box);
  explicit PackingBoxItemData(const Kivra::SBTParse& badge);

  void UpdatePackBoxStatus(Kivra::PackBoxStatus status) { PackBoxStatus = status; }
  // Whether the token may be put up for sale, and whether its goods may be taken back into the game.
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
  std::int64_t ExpirationDate = 0;  // when a land expires, in seconds since 1970; 0 for never

 private:
  // Reads what most kinds of records have in common. The other constructors call this one.
  template <class Parse>
  PackingBoxItemData(const Parse& token, PackType type, Kivra::ItemType item);

  // Returns whether the token is in its normal state and not for sale. Returns false for star products, and while the
  // goods are being unpacked.
  bool IsAtRest() const;
};
