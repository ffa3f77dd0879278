#pragma once

#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>

// What the player picks up from the ground of a town to read it: one of the three, and its number. The town may let go
// of the thing itself before its screen has opened.
struct PickedUpPost {
  std::int64_t number = 0;
  std::shared_ptr<Kivra::LetterDetail> letter;
  std::shared_ptr<Kivra::PackageDetail> parcel;
  std::shared_ptr<Kivra::FriendGiftDetail> gift;

  static PickedUpPost Last;  // for its screen: LetterWidget, PackageWidget, DailyGiftWidget
};
