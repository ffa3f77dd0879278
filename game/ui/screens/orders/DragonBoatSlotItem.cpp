/*
 * Draws one crate of a boat, either as a box that takes goods or as a reward to collect, by
 * switching the parts of one object tree on and off. UpdateBox() and UpdateReward() each store
 * what they are given and hide the crate on nullptr. The amount label and the tooltip read the
 * stored object later. A change of the player's stock rewrites only the amount of a box that can
 * still be filled.
 */
#include "game/ui/screens/orders/DragonBoatSlotItem.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/foundation/scene/WidgetExtensions.h"
#include "game/ui/framework/views/items/TItem.h"
#include "game/ui/screens/shared/ProfilePicture.h"
#include "schema/wire/Boat.h"
#include "schema/wire/Common.h"

#include <fmt/format.h>

static const engine::Declares<DragonBoatSlotItem> declaredDragonBoatSlotItem("DragonBoatSlotItem", [](auto& type) {
  type.Operation("OnPressSlot", &DragonBoatSlotItem::OnPressSlot);
  type.Operation("OnReleaseSlot", &DragonBoatSlotItem::OnReleaseSlot);
});

// HelpState() plays no part here, so a box that is asking for help still counts as empty.
bool DragonBoatSlotItem::IsEmpty(const Kivra::BoatBox& box) {
  return box.BoxState() == Kivra::BoatBoxState::Opened && box.HelperId() == 0;
}

void DragonBoatSlotItem::Start() {
  const MyAvatarData& me = Me();
  // Each stream skips its own first value before the merge, so neither triggers a redraw by that
  // value alone.
  me.Seed->FxChangedAt.Skip(1)
      .Merge(me.Stuff->FxChangedAt.Skip(1))
      .Subscribe([this] {
        // `box` is null until UpdateBox() has stored one, for example on a crate that has only
        // shown a reward.
        if (box && IsEmpty(*box) && box->ItemCount() > 0) UpdateStorageItemQty();
      })
      .EndWith(this);
}

void DragonBoatSlotItem::ShowPart(std::string_view path, bool shown) { object->At("Item")->At(path)->SetActive(shown); }

void DragonBoatSlotItem::UpdateBox(std::shared_ptr<Kivra::BoatBox> newBox, bool isMoveCompleted) {
  box = std::move(newBox);
  object->SetActive(box != nullptr);
  if (!box) return;

  bool isClosed = box->BoxState() != Kivra::BoatBoxState::Opened, isHelped = box->HelperId() != 0;
  // Until the move is completed, neither the amount nor "Free" shows. After it, an empty box shows
  // exactly one of them: the amount if ItemCount() is above 0, "Free" if it is 0.
  bool tellsCount = IsEmpty(*box) && isMoveCompleted;
  ShowPart("IconBG", !isHelped);
  ShowPart("IconBG/Count", tellsCount && box->ItemCount() > 0);
  if (engine::SceneObject* free = object->Find("Item/IconBG/Free"))
    free->SetActive(tellsCount && box->ItemCount() == 0);
  ShowPart("Cap", isClosed);
  ShowPart("Close", isClosed && !isHelped);
  ShowPart("Help", !isClosed && box->HelpState() == Kivra::BoatBoxHelpState::NeedHelp);
  ShowPart("Helper", isHelped);
  // A helper's picture appears as soon as HelperId() is set, but the check mark waits until the
  // box has left the Opened state.
  ShowPart("Helper/Check", isClosed);

  auto* icon = object->At<engine::TextureWidget>("Item/IconBG/Icon");
  icon->texture = ResourceHelper::GetStuffIconTextureById(box->ItemRef());
  isClosed && !isHelped ? WidgetExtensions::SetGrayscaledShader(icon, 1) : WidgetExtensions::SetColoredShader(icon);
  UpdateStorageItemQty();
  if (isHelped) ShowHelper(box->HelperId());
}

void DragonBoatSlotItem::ShowHelper(std::int64_t helperID) {
  ShowProfilePicture(object->At<engine::TextureWidget>("Item/Helper/Icon"), helperID);
}

void DragonBoatSlotItem::UpdateStorageItemQty() {
  std::int64_t held = Me().GetStuffCount(box->ItemRef());
  // With 3 held of 5 needed the text is "[FC321D]3[-]/5", so only the held part is coloured. With
  // 5 held it is plain "5/5".
  object->At<engine::Label>("Item/IconBG/Count")->text = held < box->ItemCount()
                                                             ? fmt::format("[FC321D]{}[-]/{}", held, box->ItemCount())
                                                             : fmt::format("{}/{}", held, box->ItemCount());
}

void DragonBoatSlotItem::UpdateReward(std::shared_ptr<Kivra::RewardItem> newReward) {
  reward = std::move(newReward);
  object->SetActive(reward != nullptr);
  if (!reward) return;
  ShowPart("Cap", true);
  ShowPart("IconBG", true);
  object->At<engine::TextureWidget>("Item/IconBG/Icon")->texture =
      ResourceHelper::GetStuffIconTextureById(reward->ItemRef());
  object->At<engine::Label>("Item/IconBG/Count")->text = std::to_string(reward->Count());
}

// Keeps `reward` and leaves the crate object active, so the same reward can be drawn again.
void DragonBoatSlotItem::ClearReward() {
  ShowPart("Cap", false);
  ShowPart("IconBG", false);
}

void DragonBoatSlotItem::OnPressSlot() {
  // A second press restarts the wait, so at most one routine is pending for this crate.
  waitForTooltip_.Stop();
  waitForTooltip_ = StartRoutine(WaitForTooltipOpen());
}

void DragonBoatSlotItem::OnReleaseSlot() {
  waitForTooltip_.Stop();
  TItem::HideTooltip();
}

engine::Routine DragonBoatSlotItem::WaitForTooltipOpen() {
  // A release within this half second stops the routine, and the tooltip never opens.
  co_yield engine::WaitForRealSeconds(0.5);
  if (!reward && !box) co_return;
  // If both are stored, the reward takes precedence over the box.
  TItem{TItemType::Stuff, reward ? reward->ItemRef() : box->ItemRef()}.ShowTooltip(object, {.tellsStock = true});
}
