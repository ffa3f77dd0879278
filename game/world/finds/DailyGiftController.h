#pragma once

#include "game/world/finds/DailyGiftObject.h"
#include "game/world/finds/FindController.h"

#include <memory>

class FriendGiftData;

// Shows a friend's gift in the town.
class DailyGiftController final : public FindController {
 public:
  explicit DailyGiftController(std::shared_ptr<FriendGiftData> data);

  // Call this after the gift's data has changed.
  void UpdateFriendGiftStatus();
  void OnLoad() override;

  std::shared_ptr<FriendGiftData> Data;
  engine::Ref<DailyGiftObject> Object;  // nullptr while the gift is not loaded

 protected:
  FieldObject* Visual() const override { return Object.Get(); }
  void ForgetVisual() override { Object = nullptr; }
};
