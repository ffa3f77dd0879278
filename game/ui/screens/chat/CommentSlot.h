#pragma once

#include "engine/scene/Ref.h"
#include "game/ui/framework/WidgetBase.h"

#include <cstdint>
#include <string>

namespace engine {
class Label;
class Sprite;
}  // namespace engine

// A visitor's comment in the hall of fame: a speech bubble at a random place.
class CommentSlot final : public WidgetBase {
 public:
  void Start() override;
  void UpdateLayout();
  void OnClickInfo();

  // Set these when creating the bubble.
  std::string strComment;
  std::int64_t avatarId = 0;
  int depth = 0;

 private:
  bool staticPos = false;  // whether the bubble has been placed
  engine::Ref<engine::Sprite> commentBG;
  engine::Ref<engine::Label> labelComment;
};
