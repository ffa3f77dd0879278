#pragma once

#include "game/world/finds/FadingFind.h"
#include "schema/wire/Forward.h"

// A friend's gift on the ground, until it is collected or its time is over. Its record outlasts it.
class DailyGiftObject final : public FadingFind {
 public:
  void SetDailyGiftStatus(Kivra::FriendGiftState state, engine::DateTime willRemoveAt);

 protected:
  engine::SceneObject* FadingPart() const override;
  void OnDisappeared() override;
};
