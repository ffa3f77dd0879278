#pragma once

#include "game/world/finds/FadingFind.h"
#include "schema/wire/Forward.h"

// A friend's gift on the ground. It disappears when it is collected or its time is over; its data is kept.
class DailyGiftObject final : public FadingFind {
 public:
  void SetDailyGiftStatus(Kivra::FriendGiftState state, engine::DateTime willRemoveAt);

 protected:
  engine::SceneObject* FadingPart() const override;
  void OnDisappeared() override;
};
