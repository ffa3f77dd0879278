#pragma once

#include "engine/scene/Ref.h"
#include "game/ui/framework/WidgetBase.h"

#include <cstdint>
#include <string>

namespace engine {
class Label;
class Sprite;
}  // namespace engine

// What a visitor has written into the hall of fame: a bubble that floats somewhere in it.
class CommentSlot final : public WidgetBase {
 public:
  void Start() override;
  void UpdateLayout();
  void OnClickInfo();

  // Set by whoever makes it.
  std::string strComment;
  std::int64_t avatarId = 0;
  int depth = 0;

 private:
  bool staticPos = false;  // it has got its place
  engine::Ref<engine::Sprite> commentBG;
  engine::Ref<engine::Label> labelComment;
};
