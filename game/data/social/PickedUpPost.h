#pragma once

#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>

// A letter, parcel or gift that the player has picked up in a town to read it. One of the three pointers is set. This
// copy is needed because the town may remove the object before the screen has opened.
struct PickedUpPost {
  std::int64_t number = 0;
  std::shared_ptr<Kivra::LetterDetail> letter;
  std::shared_ptr<Kivra::PackageDetail> parcel;
  std::shared_ptr<Kivra::FriendGiftDetail> gift;

  static PickedUpPost Last;  // read by the screens LetterWidget, PackageWidget and DailyGiftWidget
};
