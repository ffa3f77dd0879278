#pragma once

#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <functional>
#include <string>

// A row with a player who can be added as a friend.
class FriendRecommendSlot final : public engine::Component {
 public:
  using AddHandler = std::function<void(engine::SceneObject* row)>;

  void UpdateView(const Kivra::FriendRecommendation& found, AddHandler onAdd, bool isFriend);
  void OnClickInfo();
  void OnClickAdd();

  std::int64_t avatarId = 0;
  std::string friendName;

 private:
  AddHandler onAdd_;
  engine::Subscription age_;
};
