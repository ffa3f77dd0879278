/*
 * Chooses whom an emotion is aimed at, plays it and returns to the normal state when it is over.
 * Play() is the way in: it finds a partner, tells the other players and changes to a state that
 * holds the prepared routine. Enter() starts that routine, and Update() only watches the character
 * to see when the gesture has ended.
 */
#include "game/interaction/states/UIStateEmotion.h"

#include "engine/platform/time/Clock.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/PlayerCharacter.h"
#include "game/characters/camera/CameraStates.h"
#include "game/characters/camera/PlayerCamera.h"
#include "game/core/GameManager.h"
#include "game/core/jobs/JobHelper.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarData.h"
#include "game/interaction/states/UIStateNormal.h"
#include "game/jobs/EmotionJobs.h"
#include "game/net/requests/PeerRequests.h"
#include "game/npc/NPCManager.h"
#include "game/npc/dialog/DialogManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "schema/design/Avatar.h"

void UIStateEmotion::Play(const std::shared_ptr<Kivra::Blueprint::Emotion>& emotion) {
  constexpr float kNear = 3;
  UIManager::Instance().DeselectObject();
  auto* player = AvatarManager::Instance().GetPlayerCharacter();
  if (!emotion || !player) return;

  bool isAmongPlayers = GameManager::NetSync.Value() == NetSyncMode::Multi;
  auto friendData = isAmongPlayers ? AvatarManager::Instance().FindNearestFriend() : nullptr;
  // Among players only a friend will do: if none is found, the emotion has no partner, even with
  // townsfolk near.
  CharacterBase* actee = isAmongPlayers ? (friendData ? friendData->Character.Get() : nullptr)
                                        : NPCManager::Instance().FindNearestNPC(player->currentPosition);
  // Somebody at a distance of 2.9 takes part, but at exactly 3 the player acts alone.
  if (actee && (actee->currentPosition - player->currentPosition).Length() >= kNear) actee = nullptr;
  // A player who sits or lies gets up first, at the nearest place to stand.
  engine::Vector2 target = actee ? actee->currentPosition : player->PlaceToStand();
  // Among players, `actee` can only have come from `friendData`, so that is set whenever its ID is
  // read. 0 means nobody.
  if (isAmongPlayers) NetworkHelper::P2P::SendEmotion(emotion->ID(), actee ? friendData->ID : 0, target);

  UIManager::Instance().ChangeState(std::make_shared<UIStateEmotion>(
      Jobs::SyncEmotion(DataManager::Instance().MyAvatarID, emotion, player->currentAngle, actee, target, true)));
}

void UIStateEmotion::Enter() {
  UIStateBase::Enter();
  WidgetManager::Instance().Hide("Dialog Widget");
  if (auto* hud = MainHUDWidget::Find()) hud->ShrinkBottom(false);
  DialogManager::Instance().ResetRangeEvents();
  playerCharacter = AvatarManager::Instance().GetPlayerCharacter();
  if (PlayerCamera* camera = PlayerCamera::Find()) camera->ChangeState(std::make_shared<CameraStateEmotion>());
  // The routine is moved out, so a state object can play its emotion only once.
  JobHelper::Run(std::move(routine));
}

void UIStateEmotion::Update() {
  // A player who cannot reach the other character never begins the gesture. The state then ends after this many
  // seconds.
  constexpr float kPatience = 1;
  if (!playerCharacter) return;
  // Walking sets the count back to 0, so a long way to the partner doesn't use up the patience.
  secondsIdle_ = playerCharacter->IsArrived(false) ? secondsIdle_ + engine::Clock::DeltaTime() : 0;
  // Once seen, the gesture counts as over as soon as the character leaves IDLE_FOR_EMOTION. While
  // it lasts, the idle time isn't checked.
  if (playerCharacter->GetCurrentCharacterState() == E_CHARACTER_STATE::IDLE_FOR_EMOTION) {
    emotionState = true;
  } else if (emotionState || secondsIdle_ > kPatience) {
    // Fetched first, because the change of state may destroy this object and `playerCharacter`
    // with it.
    engine::SceneObject* player = playerCharacter->object;
    UIManager::Instance().ChangeState(std::make_shared<UIStateNormal>(true));
    UIManager::Instance().SelectTarget(player);
  }
}
