#pragma once

#include "game/world/finds/DailyGiftObject.h"
#include "game/world/finds/FindController.h"

#include <memory>

class FriendGiftData;

// Brings a friend's gift into the town.
class DailyGiftController final : public FindController {
 public:
  explicit DailyGiftController(std::shared_ptr<FriendGiftData> data);

  // Its data has changed.
  void UpdateFriendGiftStatus();
  void OnLoad() override;

  std::shared_ptr<FriendGiftData> Data;
  engine::Ref<DailyGiftObject> Object;  // while it is loaded

 protected:
  FieldObject* Visual() const override { return Object.Get(); }
  void ForgetVisual() override { Object = nullptr; }
};
