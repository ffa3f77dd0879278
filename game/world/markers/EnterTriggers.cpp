/*
 * Reacts to characters and trains that enter marked places. A bridge stops a character's walk, a
 * pond shows a message to a player who takes part in the fishing contest, and a tunnel switches a
 * train's smoke. Each handler looks for the component it cares about from the collider upwards and
 * ignores anything else.
 */
#include "game/world/markers/EnterTriggers.h"

#include "engine/physics/Collider.h"
#include "engine/scene/Declare.h"
#include "game/characters/PlayerCharacter.h"
#include "game/data/DataManager.h"
#include "game/data/events/PondFishingData.h"
#include "game/data/town/TownData.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/views/floating/FloatingPondMessage.h"
#include "game/world/ground/Train.h"

#include <utility>

static const engine::Declares<BridgeCharacterEnter> declaredBridgeCharacterEnter("BridgeCharacterEnter", [](auto& d) {
  d.Operation("OnTriggerEnter", &BridgeCharacterEnter::OnTriggerEnter);
});

static const engine::Declares<PondCharacterEnter> declaredPondCharacterEnter("PondCharacterEnter", [](auto& d) {
  // Entering and staying share one handler, so the message also appears or goes if the player's
  // part in the contest changes while standing here.
  d.Operation("OnTriggerEnter", &PondCharacterEnter::OnTriggerStay);
  d.Operation("OnTriggerStay", &PondCharacterEnter::OnTriggerStay);
  d.Operation("OnTriggerExit", &PondCharacterEnter::OnTriggerExit);
});

static const engine::Declares<TunnelTrainEnter> declaredTunnelTrainEnter("TunnelTrainEnter", [](auto& d) {
  d.Operation("OnTriggerEnter", &TunnelTrainEnter::OnTriggerEnter);
});

static constexpr std::string_view kPondMessage = FloatingPondMessage::kID;

void BridgeCharacterEnter::OnTriggerEnter(engine::Collider* other) {
  if (auto* character = other ? other->GetComponentInParent<CharacterBase>() : nullptr) {
    StartRoutine(StopAfterThisFrame(character));
  }
}

// The character is held by Ref and checked after the wait, since it may be gone by the end of the
// frame.
engine::Routine BridgeCharacterEnter::StopAfterThisFrame(engine::Ref<CharacterBase> character) {
  co_yield engine::WaitForEndOfFrame();
  if (character) character->StopPathMove(false);
}

void PondCharacterEnter::OnTriggerStay(engine::Collider* other) {
  if (other && other->GetComponentInParent<PlayerCharacter>()) OpenPondFishingGuide();
}

void PondCharacterEnter::OnTriggerExit(engine::Collider* other) {
  if (other && other->GetComponentInParent<PlayerCharacter>()) HidePondAlert();
}

void PondCharacterEnter::OpenPondFishingGuide() {
  const DataManager& data = DataManager::Instance();
  auto fishing = data.Town ? data.Town->PondFishing : nullptr;
  bool takesPart = fishing && fishing->JoinState.Value() == PondFishingContestJoinState::Joined &&
                   fishing->IsJoined(data.MyAvatarID);
  if (!takesPart) return HidePondAlert();
  // OnTriggerStay() comes here repeatedly; the flag keeps the routine from starting again until
  // HidePondAlert() clears it.
  if (!std::exchange(isOpenGuide, true)) StartRoutine(ShowPondAlert());
}

engine::Routine PondCharacterEnter::ShowPondAlert() {
  WidgetManager& widgets = WidgetManager::Instance();
  engine::Ref<engine::SceneObject> widget =
      widgets.IsActive(kPondMessage) ? widgets.Find(kPondMessage) : widgets.Create(kPondMessage, kPondMessage);
  co_yield engine::WaitForSeconds(1);
  // The widget may have been destroyed during the second of waiting.
  if (auto* message = widget ? widget->GetComponent<FloatingPondMessage>() : nullptr) {
    message->Play(PondAlertMessageType::Idle, "PondFishing_Alert_Ready");
  }
}

void PondCharacterEnter::HidePondAlert() {
  isOpenGuide = false;
  // Stops a ShowPondAlert() that is still waiting, so that it does not play the message after the
  // player has left.
  StopAllRoutines();
  if (WidgetManager::Instance().IsActive(kPondMessage)) WidgetManager::Instance().Destroy(kPondMessage);
}

void TunnelTrainEnter::OnTriggerEnter(engine::Collider* other) {
  auto* train = other ? other->GetComponentInParent<Train>() : nullptr;
  if (!train) return;
  // The smoke comes on for an arriving train and goes off for a departing one; in other states it
  // is left as it is.
  if (train->trainState == Train::E_TRAIN_STATE::ARRIVAL) train->EnableSmoke(true);
  if (train->trainState == Train::E_TRAIN_STATE::DEPARTURE) train->DisableSmoke(true);
}
