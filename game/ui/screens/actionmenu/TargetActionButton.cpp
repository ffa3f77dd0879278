/*
 * Shows one action in the menu of a selected thing and keeps its look current. UpdateView takes
 * the action with its design and sets up the parts that stay the same; Update then calls
 * UpdateState, which refreshes the action and derives lock, coming-soon sign and cool time from
 * it. When a cool time has run out, the button closes the menu by deselecting the thing. A copy in
 * drag view no longer takes part in these updates.
 */
#include "game/ui/screens/actionmenu/TargetActionButton.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/pets/MyPetData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/scene/GetOrAddComponent.h"
#include "game/interaction/TargetActionBase.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/buttons/TDoubleClickButton.h"
#include "game/ui/framework/components/dragdrop/TDragDropItem.h"
#include "game/ui/framework/views/tooltips/TooltipMessage.h"
#include "game/ui/screens/actionmenu/TargetActionWidget.h"
#include "game/ui/screens/lemur/TargetActionButtonAddins.h"
#include "game/world/helpers/Identity.h"
#include "schema/design/Crop.h"
#include "schema/design/Guide.h"

#include <optional>

using GOHelper::GetOrAddComponent;

static const engine::Declares<TargetActionButton> declaredTargetActionButton("TargetActionButton", [](auto& type) {
  type.Operation("OnClickButton", &TargetActionButton::OnClickButton);
  type.Operation("OnTargetActionPress", &TargetActionButton::OnTargetActionPress);
  type.Operation("OnTargetActionRelease", &TargetActionButton::OnTargetActionRelease);
});

namespace {

// Returns when the player's pet can do the action again. Empty optional if it is not an action of the pet.
std::optional<engine::DateTime> PetReadyAt(std::string_view actionID) {
  // Without a pet, the IDs of the pet's actions give an empty result too. UpdateCoolTime takes an
  // empty result as nothing left to wait for.
  auto& pet = DataManager::Instance().MyPet;
  if (pet && actionID == "PetCollectItem") return pet->WillItemCollectAt;
  if (pet && actionID == "PetProductTimeSkip") return pet->WillProductTimeSkipAt;
  return {};
}

// UpdateView can run more than once for a button, so the component is fetched if it is already
// there and not added twice.
void AddLemurGameAddin(engine::SceneObject* button, ActionButtonID id) {
  if (id == ActionButtonID::LemurGameAdd) {
    GetOrAddComponent<TargetActionButtonAddinForLemurGameAdd>(button);
  } else if (id == ActionButtonID::LemurGameStart || id == ActionButtonID::LemurGameJoin) {
    GetOrAddComponent<TargetActionButtonAddinForLemurGameStartOrJoin>(button);
  } else if (id == ActionButtonID::LemurGameChat) {
    GetOrAddComponent<TargetActionButtonAddinForLemurGameNotice>(button);
  }
}

}  // namespace

void TargetActionButton::Update() {
  // The copy under the finger keeps the look it had when the drag began, and can't close a menu
  // through UpdateCoolTime.
  if (!dragView) UpdateState();
}

// `newAction` must not be nullptr. It is stored first because AllowDrag, UpdateState and the lines
// between them read the member.
void TargetActionButton::UpdateView(std::shared_ptr<ITargetAction> newAction,
                                    std::shared_ptr<Kivra::Blueprint::TargetAction> design) {
  action = std::move(newAction);
  actionRef = std::move(design);
  bool isDraggable = AllowDrag();
  // An action that can be dragged or clicked gets the bright frame. Only one that allows neither
  // is dim from the start.
  SetFrame(isDraggable || action->GetClickable() ? kBrightFrame : kDimFrame);
  ShowPart("Arrow", isDraggable);

  auto* icon = object->At<engine::TextureWidget>("Icon");
  icon->texture = actionRef ? ResourceHelper::GetActionButtonTexture(actionRef->Name()) : nullptr;
  // Without a texture the icon is hidden, and there is no content to fit its size to.
  icon->object->SetActive(icon->texture != nullptr);
  if (icon->texture) icon->FitToContent();

  object->SetActive(true);
  ShowPart("BG", true);
  UpdateState();
  UpdateNewSign(NameOf(action->ButtonID()));
  UpdateMoney(action->ButtonID());
  AddLemurGameAddin(object, action->ButtonID());
}

void TargetActionButton::UpdateState() {
  if (!action || hasClosedMenu_) return;
  // The action has to refresh itself first, since everything below, including ShowLock, reads its
  // state and reason.
  action->UpdateState();
  bool isInactive = action->State() == ActionState::Inactive;
  EnableButton(!isInactive);
  ShowLock();
  ShowPart("ComingSoon", isInactive && action->InactiveReason() == ActionInactiveReason::ComingSoon);
  if (isInactive && action->InactiveReason() == ActionInactiveReason::CoolTime) UpdateCoolTime();
}

void TargetActionButton::UpdateCoolTime() {
  auto readyAt = actionRef ? PetReadyAt(actionRef->ID()) : std::nullopt;
  engine::DateTime now = ServerNow();
  // At the exact moment of readiness the wait is over. If the pet is ready at 12:00:30, the label
  // shows 30 seconds at 12:00:00, and at 12:00:30 the code goes on to close the menu.
  bool isWaiting = readyAt && now < *readyAt;
  ShowPart("RemainTime", isWaiting);
  if (isWaiting) {
    object->At<engine::Label>("RemainTime")->text = StringUtil::GetShortTimeSpanString(*readyAt - now);
    return;
  }
  // Closes the menu only once: it takes a while to fade, and by then something else may be selected.
  hasClosedMenu_ = true;
  UIManager::Instance().DeselectObject();
}

void TargetActionButton::UpdateMoney(ActionButtonID buttonID) {
  ShowPart("Money", buttonID == ActionButtonID::TreePlant);
  if (buttonID != ActionButtonID::TreePlant) return;
  auto* menu = GetComponentInParent<TargetActionWidget>(true);
  const Identity* tree = menu ? menu->GetTarget() : nullptr;
  auto design = tree ? Designs().Tree->Item(tree->refID) : nullptr;
  if (!design) return;

  // Crystals come before coins: a tree with 5 crystals and a price of 100 shows the crystal icon
  // and 5. The coin price counts only if the crystals are 0.
  bool costsCrystals = design->Crystal() > 0;
  object->At<engine::TextureWidget>("Money/Icon")->texture =
      ResourceHelper::GetItemIconTextureByName(costsCrystals ? "Crystal" : "Coin");
  object->At<engine::Label>("Money/Label")->text = ToNumberString(costsCrystals ? design->Crystal() : design->Price());
  // Set for both currencies, so a button that showed a crystal price before doesn't keep asking
  // for a second tap once it shows coins.
  TDoubleClickButton::BeforeCrystals(object)->SetEnabled(costsCrystals);
  if (!costsCrystals) TDoubleClickButton::ForceDisable(object);
}

void TargetActionButton::SwitchToDragView() {
  ShowPart("BG", false);
  ShowPart("Arrow", false);
  dragView = true;
}

// A button that can be dragged doesn't run its action on a tap; the player gets a hint to drag it.
// Without an enabled drag component the tap is sent as a click.
void TargetActionButton::OnClickButton() {
  auto* drag = GetComponent<TDragDropItem>();
  if (!drag || !drag->IsEnabled()) return SendClick();
  TooltipMessage::SayDrag(object);
}

void TargetActionButton::OnTargetActionPress() { WidgetManager::Instance().Hide(TooltipMessage::kID); }
