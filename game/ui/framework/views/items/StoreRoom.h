#pragma once

#include <cstdint>
#include <span>
#include <string_view>

struct TItem;

// The room that a list of rewards needs in the player's stores. Only goods and clothes need any.
class StoreRoom final {
 public:
  explicit StoreRoom(std::span<const TItem> items);

  // Whether the item is kept in the silo, as crops are. All other goods go into the barn.
  static bool GoesIntoSilo(const TItem& item);

  std::int64_t InSilo() const { return inSilo_; }
  std::int64_t InBarn() const { return inBarn_; }
  // Whether the item's store, silo or barn, has room for all rewards of the list that go there.
  bool Fits(const TItem& item) const;
  // Returns the key of the alert for a full store or wardrobe, or an empty string if everything fits.
  std::string_view Fault() const;

 private:
  std::int64_t inSilo_ = 0, inBarn_ = 0;
  bool fitsWardrobe_ = true;
};
