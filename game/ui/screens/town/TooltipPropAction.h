#pragma once

#include "engine/routine/Routine.h"
#include "game/ui/framework/layouts/PopupBaseTooltip.h"

#include <cstdint>

enum class IdentifierType : std::int32_t;

// Explains something that can be placed in the town, beside its row in a list. Disappears after 1.8 seconds or when the
// row moves.
class TooltipPropAction final : public PopupBaseTooltip {
 public:
  static constexpr std::string_view kID = "Tooltip Prop Action";

  // With `changeMode` the tooltip has an exchange button.
  void UpdateView(std::int32_t refId, engine::SceneObject* target, IdentifierType type, bool changeMode,
                  bool brandShop);
  void OnClickExchange();

  void OnUpdateView() override;
  void OnUpdateState() override;

 private:
  engine::Routine LayOut();
  engine::Vector2 TargetOnScreen() const;

  engine::Ref<engine::SceneObject> target;
  engine::Vector2 targetPos;
  IdentifierType idType{};
  std::int32_t refID = 0;
  bool isChangeMode = false;
  double hideAt_ = 0;
};
