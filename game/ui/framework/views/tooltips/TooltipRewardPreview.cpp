/*
 * Lays out a slot for each reward in a row above the target and points an arrow at the target. The
 * public amounts and lists are the input: OnUpdateView turns them into slots and then empties
 * them, so a second update without new values shows an empty row. Place sizes the frame by the
 * number of slots and keeps it on the screen.
 */
#include "game/ui/framework/views/tooltips/TooltipRewardPreview.h"

#include "engine/scene/Declare.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "game/text/NumberExtensions.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/views/items/TItem.h"
#include "schema/wire/Common.h"

#include <algorithm>

using engine::SceneObject;
using engine::Vector3;

static const engine::Declares<TooltipRewardPreview, WidgetBaseEx> declaredTooltipRewardPreview(
    "TooltipRewardPreview", [](auto& type) { type.Field("questRewardSlot", &TooltipRewardPreview::questRewardSlot); });

void TooltipRewardPreview::OnUpdateView() {
  if (!target) return Hide();
  SceneObject* grid = viewTransform->Find("Reward/Grid");
  // The old slots have to go at once, because the child count below decides the frame's width.
  for (SceneObject* slot : grid->Children()) slot->DestroyNow();
  std::pair<TItemType, std::int32_t> amounts[] = {
      {TItemType::Heart, Heart}, {TItemType::Coin, Coin}, {TItemType::Crystal, Crystal}};
  for (auto [type, amount] : amounts) {
    if (amount > 0) AddSlot({type, 0, amount});
  }
  // The pairs hold references, so that clear() empties the members and not copies of them.
  std::pair<TItemType, Rewards&> things[] = {{TItemType::Artifact, ArtifactReward},
                                             {TItemType::Ticket, TicketReward},
                                             {TItemType::Furniture, FurnitureReward},
                                             {TItemType::Stuff, StuffReward},
                                             {TItemType::Equipment, EquipmentReward}};
  for (auto& [type, rewards] : things) {
    for (auto& reward : rewards) AddSlot({type, reward->ItemRef(), reward->Count()});
    rewards.clear();
  }
  Coin = Heart = Crystal = 0;  // cleared for the next rewards
  grid->GetComponent<engine::Grid>()->Reposition();
  Place(grid->ChildCount());
}

void TooltipRewardPreview::AddSlot(const TItem& item) {
  SceneObject* slot = SceneObject::Instantiate(questRewardSlot->Root(), viewTransform->Find("Reward/Grid"));
  slot->At<engine::Label>("Value")->text = ToNumberString(item.count);
  // Without a picture the slot keeps the texture of its template.
  if (auto picture = item.Picture()) slot->At<engine::TextureWidget>("Icon")->texture = picture;
}

void TooltipRewardPreview::Place(int slots) {
  constexpr float kAbove = 180;
  // Rows of at least kLong rewards are shifted to the left.
  constexpr int kLong = 4;
  constexpr float kToTheLeft = 55;
  constexpr float kMargin = 10;  // distance to the edge of the screen
  SceneObject* frame = viewTransform->Find("Frame");
  auto width = static_cast<float>(slots * 120 + 20);
  frame->GetComponent<engine::Widget>()->SetWidth(width);
  object->SetPosition(target->Position());
  Vector3 place = object->LocalPosition();
  float pointsAt = place.x;
  // The farthest that the frame's middle may lie from the screen's centre. On a screen 720 wide, 5
  // slots make a frame of 620 and leave 40, so a target at x 200 is shifted to 145 and then
  // clamped to 40; the arrow goes to 160 to point at it still. A frame too wide for the screen
  // gets 0 and is centred.
  float room = std::max((static_cast<float>(WidgetManager::Instance().GetWidth()) - width) / 2 - kMargin, 0.0f);
  place.x = std::clamp(place.x - (slots >= kLong ? kToTheLeft : 0), -room, room);
  place.y += kAbove;
  object->SetLocalPosition(place);
  SceneObject* arrow = frame->Find("Arrow");
  arrow->SetLocalPosition({pointsAt - place.x, arrow->LocalPosition().y});
}

// Stays open when the target moves, because a list may scroll with it. The tooltip is closed when the finger lets go.
void TooltipRewardPreview::OnUpdateState() {
  if (!target) Hide();
}
