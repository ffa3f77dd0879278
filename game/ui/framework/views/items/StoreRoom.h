#pragma once

#include <cstdint>
#include <span>
#include <string_view>

struct TItem;

// The room that rewards need in the player's stores. Only goods and clothes need any.
class StoreRoom final {
 public:
  explicit StoreRoom(std::span<const TItem> items);

  // What grows is kept in the silo, and all other goods in the barn.
  static bool GoesIntoSilo(const TItem& item);

  std::int64_t InSilo() const { return inSilo_; }
  std::int64_t InBarn() const { return inBarn_; }
  // Whether the store of such a reward can take all that goes there.
  bool Fits(const TItem& item) const;
  // The key of the alert that tells which store is too full; empty when there is room for everything.
  std::string_view Fault() const;

 private:
  std::int64_t inSilo_ = 0, inBarn_ = 0;
  bool fitsWardrobe_ = true;
};
