/*
 * Fills a tooltip with a reward's name, description and count and places it on a side of the
 * target where it fits. UpdateView stores the arguments and expands; OnUpdateView writes the texts
 * and starts a routine that waits a frame before it measures them. The root then sits on the
 * target's middle, and the content and the arrow are shifted from there.
 */
#include "game/ui/framework/views/tooltips/TooltipRewardItem.h"

#include "engine/routine/Routine.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/views/items/ItemTexts.h"

using engine::Rect;
using engine::Vector2;
using engine::Vector3;

static const engine::Declares<TooltipRewardItem, WidgetBaseEx> declaredTooltipRewardItem(
    "TooltipRewardItem", [](auto& type) {
      type.Field("uiName", &TooltipRewardItem::uiName);
      type.Field("uiDesc", &TooltipRewardItem::uiDesc);
      type.Field("uiCount", &TooltipRewardItem::uiCount);
      type.Field("uiFrame", &TooltipRewardItem::uiFrame);
      type.Field("uiArrow", &TooltipRewardItem::uiArrow);
      type.Field("uiContent", &TooltipRewardItem::uiContent);
      type.Field("arrowHeight", &TooltipRewardItem::arrowHeight);
      type.Field("arrowPadding", &TooltipRewardItem::arrowPadding);
      type.Field("frameHeight", &TooltipRewardItem::frameHeight);
    });

void TooltipRewardItem::UpdateView(engine::SceneObject* newTarget, float offset, TItemType type, std::int32_t refID,
                                   std::int32_t newCount) {
  target = newTarget;
  targetDistance = offset;
  itemType = type;
  itemRefID = refID;
  count = newCount;
  SetupViewTransform(object->Find("Child"));
  Expand(nullptr);
}

void TooltipRewardItem::SetItem(TItemType type, std::int32_t refID, std::int32_t newCount) {
  ItemTexts texts = ItemTexts::Of(type, refID);
  if (type == TItemType::Coin) texts.name = StringUtil::GetUIString("Coin");
  if (type == TItemType::Crystal) texts.name = StringUtil::GetUIString("Crystal");
  if (type == TItemType::Heart) texts.name = StringUtil::GetUIString("Heart");
  // These two kinds show no description, and UpdatePosition then leaves its height out of the
  // frame.
  if (type == TItemType::Equipment || type == TItemType::Furniture) texts.desc.clear();
  if (uiCount) uiCount->text = StringUtil::GetUIString("RewardItem_GetCount", ToNumberString(newCount));
  if (uiName) uiName->text = texts.name;
  if (uiDesc) uiDesc->text = texts.desc;
}

void TooltipRewardItem::OnUpdateView() {
  SetItem(itemType, itemRefID, count);
  StartRoutine(Appear());
}

// Makes the tooltip visible a frame later, when it can be placed.
engine::Routine TooltipRewardItem::Appear() {
  auto* panel = GetComponent<engine::Panel>();
  panel->alpha = 0.1f;
  co_yield nullptr;
  // Becomes opaque and is placed without a wait in between, so no frame shows it at the old
  // position.
  panel->alpha = 1;
  UpdatePosition();
}

void TooltipRewardItem::UpdatePosition() {
  if (!target) return;
  object->SetPosition(target->Position());
  float texts = uiName->PrintedSize().y + (uiDesc->text->empty() ? 0 : uiDesc->PrintedSize().y);
  // The texts' height is cut to a whole number: 48.6 with a frameHeight of 90 gives 138.
  uiFrame->SetHeight(static_cast<float>(frameHeight + static_cast<int>(texts)));

  Vector2 frame = uiFrame->Size(), place = object->LocalPosition().XY();
  float distance = GetContentDistance();
  auto& widgets = WidgetManager::Instance();
  Vector2 half{static_cast<float>(widgets.GetWidth()) / 2, static_cast<float>(widgets.GetHeight()) / 2};
  struct Side {
    Vector2 way;
    float angle;  // the arrow's rotation in degrees
  };
  constexpr Side kAbove{{0, 1}, 0}, kLeft{{-1, 0}, 90}, kRight{{1, 0}, 270}, kBelow{{0, -1}, 180};
  // Tries above, left and right in this order; below is the fallback and is not tested. Positions
  // count from the screen's centre. With a half height of 640, a frame 140 high and a distance of
  // 80, a target at y 400 gets the tooltip above, since 620 < 640, but one at 450 does not.
  Side side = place.y + frame.y + distance < half.y     ? kAbove
              : place.x - frame.x - distance >= -half.x ? kLeft
              : place.x + frame.x + distance < half.x   ? kRight
                                                        : kBelow;
  // Adds half of the frame, so that its near edge and not its middle keeps the distance: 80 + 140
  // / 2 = 150.
  Vector2 content = side.way * (distance + (side.way.x == 0 ? frame.y : frame.x) / 2);
  // Returns the shift along the target's side that keeps the tooltip on the screen.
  auto shift = [](float middle, float size, float edge) {
    // A middle of 300, a size of 200 and an edge of 360 reach 400, so the shift is -40. If the
    // frame is larger than the screen and sticks out at both ends, the lower end wins.
    if (middle - size / 2 < -edge) return -edge - (middle - size / 2);
    return middle + size / 2 > edge ? edge - (middle + size / 2) : 0;
  };
  if (side.way.x == 0) content.x = shift(place.x, frame.x, half.x);
  if (side.way.y == 0) content.y = shift(place.y, frame.y, half.y);
  uiContent->SetLocalPosition(Vector3(content));
  uiArrow->SetLocalPosition(Vector3(side.way * (distance + static_cast<float>(arrowPadding))));
  uiArrow->SetLocalAngles({0, 0, side.angle});
}
