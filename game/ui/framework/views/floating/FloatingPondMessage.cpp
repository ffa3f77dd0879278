/*
 * Shows fishing hints and runs the loop of automatic fishing. A click on the button starts
 * AutoPondFishing, which casts at once or sends the character to the water first;
 * ContinueAutoFishing waits until the character is free and begins the next round. isAutoMode is
 * the shared switch: code that resumes after a walk or a wait checks it again, because the player
 * may have ended the mode meanwhile. EndAutoFishing clears it and resets the button.
 */
#include "game/ui/framework/views/floating/FloatingPondMessage.h"

#include "engine/math/Random.h"
#include "engine/scene/Declare.h"
#include "engine/tween/RotationTween.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/controls/Button.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/CharacterBase.h"
#include "game/core/GameManager.h"
#include "game/data/DataManager.h"
#include "game/data/events/PondFishingData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/data/town/TownData.h"
#include "game/foundation/LayerDef.h"
#include "game/foundation/scene/WidgetExtensions.h"
#include "game/interaction/fishing/PondCast.h"
#include "game/interaction/fishing/UIStatePondFishing.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/fish/Pond.h"
#include "game/world/ground/Ground.h"
#include "game/world/helpers/MathFunctions.h"
#include "schema/design/Ticket.h"

using engine::Color;

static const engine::Declares<FloatingPondMessage> declaredFloatingPondMessage("FloatingPondMessage", [](auto& type) {
  type.Operation("OnClickAutoFishing", &FloatingPondMessage::OnClickAutoFishing);
});

constexpr const char *kAutoButton = "R/ButtonAuto", *kTurningPart = "R/ButtonAuto/Rotate";
constexpr Color kRed = Color::FromBytes(255, 0, 0);

static void CastByItself(const engine::Vector3& spot, const Pond& pond) {
  // The pond's spawn point is passed if it has one, otherwise the fishing spot itself.
  FishAt(MarkFishingSpot(spot), pond.pondFishSpawnPoint ? pond.pondFishSpawnPoint->Position() : spot, false, true);
}

void FloatingPondMessage::Awake() {
  translationT = object->Find("Child");
  messageLabel = translationT->At("Message")->GetComponent<engine::Label>();
}

void FloatingPondMessage::Start() {
  const auto& tickets = Me().Ticket;
  // Follows ticket changes without force, so the button is left alone while the count is the same.
  if (tickets) tickets->FxChangedAt.Subscribe([this] { UpdatePondFishingAuto(false); }).EndWith(this);
}

// Switches the child and not this object: disabling this object would destroy it through
// OnDisable.
void FloatingPondMessage::Update() { translationT->SetActive(IsOfUse()); }

void FloatingPondMessage::OnDisable() { object->Destroy(); }

// Returns false while a screen is open or the player places something, because automatic fishing would end that.
bool FloatingPondMessage::IsOfUse() {
  UIState state = UIManager::Instance().GetCurrentState();
  if (state == UIState::GUIView || state == UIState::FullScreenView) return false;
  // Relies on the order of the UIState values: all from PlaceOutdoorReady to PlaceOutdoorSelect
  // count as placing.
  return state < UIState::PlaceOutdoorReady || state > UIState::PlaceOutdoorSelect;
}

// ---- The message

void FloatingPondMessage::Play(PondAlertMessageType type, std::string_view stringID) {
  // Only the type is compared, so a different stringID with the current type does not change the
  // text.
  if (type == msgType) return;
  msgType = type;
  messageLabel->text = StringUtil::GetUIString(stringID);
  messageLabel->color = type == PondAlertMessageType::CutCoil ? kRed : Color::FromBytes(255, 235, 4);
}

void FloatingPondMessage::Hide(PondAlertMessageType type) {
  // Nothing happens if the given type is already the current one. Otherwise it becomes the current
  // type and the text is cleared.
  if (type == msgType) return;
  msgType = type;
  messageLabel->text = "";
}

// ---- Automatic fishing

std::int32_t FloatingPondMessage::CountTickets() {
  const auto& tickets = Me().Ticket;
  // Missing ticket data counts as no tickets.
  return tickets ? tickets->FindItemByRefType(Kivra::Blueprint::TicketType::PondFishingAuto) : 0;
}

void FloatingPondMessage::ShowAutoButton(bool shown) { translationT->At(kAutoButton)->SetActive(shown); }
bool FloatingPondMessage::isShowAuto() const { return translationT->At(kAutoButton)->IsActive(); }

void FloatingPondMessage::UpdatePondFishingAuto(bool forced) {
  std::int32_t count = CountTickets();
  // ticketCount starts at -1, which no real count equals, so the first update is carried out even
  // without force.
  if (!forced && count == ticketCount) return;
  ticketCount = count;
  engine::SceneObject* button = translationT->Find(kAutoButton);
  button->GetComponent<engine::Button>()->SetEnabled(true);
  auto* label = button->At<engine::Label>("Label");
  label->text = ToNumberString(count);
  WidgetExtensions::SetFulfilled(label, count > 0);
  auto* turning = translationT->At<engine::RotationTween>(kTurningPart);
  turning->Play(true);  // so that ResetToBeginning() returns to the forward start
  turning->ResetToBeginning();
  turning->PlayReverse();
  auto* hud = WidgetManager::Instance().Get<MainHUDWidget>();
  // The button stays hidden while a sub menu of the HUD is open. Without a HUD it is shown.
  ShowAutoButton(!hud || !hud->IsSubMenuActive());
}

void FloatingPondMessage::EndAutoFishing() {
  isAutoMode = false;
  UpdatePondFishingAuto(true);
}

void FloatingPondMessage::OnClickAutoFishing() {
  UIManager& ui = UIManager::Instance();
  // Counts anew, because the stored number may be older than the player's tickets.
  ticketCount = CountTickets();
  if (ticketCount == 0) return ui.ShowTicketShopWidget(Kivra::Blueprint::TicketShopType::PondFishingAuto);
  auto fishing = std::dynamic_pointer_cast<UIStatePondFishing>(ui.GetUIStateBase());
  // While the current cast cannot be cancelled, the click neither starts nor ends the automatic
  // mode.
  if (fishing && !fishing->CanCancelFishing()) return;
  if (!isAutoMode) return AutoPondFishing();
  // The mode ends before the cast or the walk is stopped. If stopping the walk calls
  // OnAutoFishingCancelled, that finds isAutoMode false and does nothing more.
  EndAutoFishing();
  if (fishing) {
    fishing->ForceCancelAutoFishing();
  } else if (CharacterBase* player = AvatarManager::Instance().GetPlayerCharacter()) {
    player->StopPathMove(false);
  }
}

void FloatingPondMessage::AutoPondFishing() {
  // Forced, because it must refresh ticketCount for the next line and reset the button even if the
  // count is unchanged.
  UpdatePondFishingAuto(true);
  isAutoMode = ticketCount > 0;
  if (!isAutoMode) return UIManager::Instance().ShowTicketShopWidget(Kivra::Blueprint::TicketShopType::PondFishingAuto);
  // Must follow the update above, which sets the turning part back to its start.
  translationT->At<engine::RotationTween>(kTurningPart)->Play(true);

  Ground* ground = GameManager::Scene->GetGround();
  engine::Ref<Pond> pond = ground ? ground->pond.Get() : nullptr;
  CharacterBase* player = AvatarManager::Instance().GetPlayerCharacter();
  if (!pond || !player) return EndAutoFishing();
  // Picks a spot up to 3 units along x and 2.5 along z from the water collider's position, so that
  // casts do not all land in one place.
  engine::Vector3 shift(engine::RandomRange(-3.0f, 3.0f), 0, engine::RandomRange(-2.5f, 2.5f));
  engine::Vector3 spot = MathFunctions::GetRayCastPhysicPosByPhysicPos(
      pond->object->At("WaterCollider")->Position() + shift, LayerDef::maskForGroundHeight);
  // At the bank the character only turns and casts; otherwise it walks and the cast follows on
  // arrival.
  if (StandsAtBank(*player, *pond)) {
    LookAtFishingSpot(*player, spot);
    return CastByItself(spot, *pond);
  }
  // The callbacks do not capture this widget. They look it up again, because it may be gone when
  // the walk ends.
  player->MoveTo(spot, 1, [spot, pond] { OnAutoFishingArrived(spot, pond.Get()); }, OnAutoFishingCancelled);
}

void FloatingPondMessage::ContinueAutoFishing() {
  // Stops a wait that is still running, so that two routines never cast for the same round.
  StopRoutine(castingAgain_);
  castingAgain_ = StartRoutine(CastAgain());
}

engine::Routine FloatingPondMessage::CastAgain() {
  // The character is busy while it catches or cancels, or while the interface is still in the
  // fishing state. A missing player has the state INVALID and does not prolong the wait.
  auto isBusy = [] {
    CharacterBase* player = AvatarManager::Instance().GetPlayerCharacter();
    E_CHARACTER_STATE state = player ? player->GetCurrentCharacterState() : E_CHARACTER_STATE::INVALID;
    return state == E_CHARACTER_STATE::POND_FISHING_CATCH || state == E_CHARACTER_STATE::POND_FISHING_CANCEL ||
           UIManager::Instance().GetCurrentState() == UIState::PondFishing;
  };
  while (isBusy()) co_yield nullptr;
  // The player may have ended the mode during the wait, and EndAutoFishing has then reset the
  // button already.
  if (!isAutoMode) co_return;
  const auto& town = DataManager::Instance().Town;
  bool isOpen = town && town->PondFishing && town->PondFishing->IsStarted();
  // Goes on only while the event is running and no other interface state is active.
  bool canGoOn = isOpen && UIManager::Instance().GetCurrentState() == UIState::Normal;
  canGoOn ? AutoPondFishing() : EndAutoFishing();
}

void FloatingPondMessage::OnAutoFishingArrived(const engine::Vector3& point, const Pond* pond) {
  const auto& town = DataManager::Instance().Town;
  auto* message = WidgetManager::Instance().Get<FloatingPondMessage>(kID);
  // A widget that is gone, or a mode that was ended during the walk, means that there is nothing
  // to cast.
  if (!message || !message->isAutoMode) return;
  bool isOpen = town && town->PondFishing && town->PondFishing->IsStarted();
  bool canCast = isOpen && pond && UIManager::Instance().GetCurrentState() == UIState::Normal;
  // If the player has opened a screen meanwhile, the character does not fish, and automatic fishing ends.
  canCast ? CastByItself(point, *pond) : message->EndAutoFishing();
}

void FloatingPondMessage::OnAutoFishingCancelled() {
  auto* message = WidgetManager::Instance().Get<FloatingPondMessage>(kID);
  if (message && message->isAutoMode) message->EndAutoFishing();
}
