#pragma once

#include "engine/routine/Routine.h"
#include "game/ui/framework/layouts/PopupBaseTooltip.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <string>

namespace engine {
class Label;
class TextureWidget;
}  // namespace engine

// Tells the town what somebody got from a falling star, or other news of one line. It goes by itself.
class LineNotiDropStarWidget final : public PopupBaseTooltip {
 public:
  static constexpr std::string_view kID = "Line Noti Drop Star Widget";

  void SetDropStarInfo(std::shared_ptr<Kivra::DropStarInfo> dropStarInfo);
  void BuildCustomizeMessage(std::string message, float seconds);

  void Start() override;

  engine::Ref<engine::Label> msgLabel;
  engine::Ref<engine::TextureWidget> icon;

 private:
  engine::Routine Stay(float seconds);
};
