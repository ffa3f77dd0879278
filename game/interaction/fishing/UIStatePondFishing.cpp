/*
 * Runs one cast at the pond as a routine: the angler turns and throws, a fish is obtained, it
 * nibbles until it is hooked, and a fight is then computed step by step until the fish is landed
 * or lost. The fish arrives through OnFish(), directly in guide mode and otherwise with the reply
 * to a request, and the routine polls for it. The reel widget's state serves as the player's
 * input, while health_ and tension carry the fight from one step to the next. When the state ends,
 * Leave() uses isCatched to tell a landed fish from a lost or cancelled cast.
 */
#include "game/interaction/fishing/UIStatePondFishing.h"

#include "engine/math/Random.h"
#include "engine/platform/time/Clock.h"
#include "game/characters/PlayerCharacter.h"
#include "game/characters/props/Fishingrod.h"
#include "game/characters/states/BasicStates.h"
#include "game/characters/states/PondFishingStates.h"
#include "game/characters/sync/CharacterNetSync.h"
#include "game/core/GameManager.h"
#include "game/core/jobs/JobHelper.h"
#include "game/data/DataManager.h"
#include "game/data/events/PondFishingData.h"
#include "game/data/town/TownData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/states/StateYieldInstruction.h"
#include "game/interaction/fishing/FishingScreen.h"
#include "game/interaction/work/PlayerAtWork.h"
#include "game/net/requests/PeerRequests.h"
#include "game/net/requests/PondFishingRequests.h"
#include "game/npc/agents/PlayerHelper.h"
#include "game/npc/dialog/DialogManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/views/floating/FloatingPondMessage.h"
#include "game/ui/screens/fishing/PondFishingBestWidget.h"
#include "game/ui/screens/fishing/PondFishingHPWidget.h"
#include "game/ui/screens/fishing/PondFishingRankBoardWidget.h"
#include "game/ui/screens/fishing/PondFishingReelWidget.h"
#include "game/ui/screens/fishing/PondFishingWidget.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "game/world/fish/PondFishObject.h"
#include "game/world/helpers/MathFunctions.h"
#include "schema/design/Constant.h"
#include "schema/wire/Common.h"
#include "schema/wire/PondFishing.h"

#include <algorithm>

using Kivra::Blueprint::ConstantType;

namespace {

constexpr std::string_view kReel = PondFishingReelWidget::kID, kGauges = PondFishingHPWidget::kID,
                           kBestCatches = PondFishingBestWidget::kID, kRankBoard = PondFishingRankBoardWidget::kID;
constexpr float kLeastTension = 0.01f, kSnappingTension = 100;

// Turns a constant given per second into the share of this frame, so the fight runs equally fast
// at different frame rates: 30 per second gives 0.5 in a frame of 1/60 second.
float RuleOfFrame(ConstantType type) {
  return static_cast<float>(ConstantOf(type)) * engine::Clock::UnscaledDeltaTime();
}

PondFishingReelWidget* Reel() { return WidgetManager::Instance().Get<PondFishingReelWidget>(kReel); }
PondFishingHPWidget* Gauges() { return WidgetManager::Instance().Get<PondFishingHPWidget>(kGauges); }
// Without a reel widget this is Undefined, so callers can compare the result without a null check
// of their own.
PondFishingReelWidget::ReelState ReelState() {
  return Reel() ? Reel()->state : PondFishingReelWidget::ReelState::Undefined;
}

// INVALID matches none of the states that Run() waits for, so its waits end if the player is gone.
E_CHARACTER_STATE AnglersState() {
  PlayerCharacter* player = PlayerHelper::GetPlayer();
  return player ? player->GetCurrentCharacterState() : E_CHARACTER_STATE::INVALID;
}

bool IsContestRunning() {
  const auto& town = DataManager::Instance().Town;
  return town && town->PondFishing && town->PondFishing->IsStarted();
}

std::shared_ptr<Kivra::Vector2f> WirePoint(engine::Vector2 point) {
  auto record = std::make_shared<Kivra::Vector2f>();
  record->SetX(point.x);
  record->SetY(point.y);
  return record;
}

}  // namespace

// spot_ keeps a copy of the marker's position, so that there is still a place to turn to and to
// show the catch at once the marker is gone. Without a marker, the fish's spawn point serves
// instead.
UIStatePondFishing::UIStatePondFishing(engine::SceneObject* fishingSpotFX, const Vector3& spawnPoint, bool isGuideMode,
                                       bool isAutoMode)
    : UIStateBase(UIState::PondFishing),
      fishingSpotFX(fishingSpotFX),
      pondFishSpawnPoint(spawnPoint),
      spot_(fishingSpotFX ? fishingSpotFX->Position() : spawnPoint),
      isGuideMode(isGuideMode),
      isAutoMode(isAutoMode) {}

void UIStatePondFishing::Enter() {
  UIStateBase::Enter();
  WidgetManager::Instance().Hide("Dialog Widget");
  if (MainHUDWidget* hud = MainHUDWidget::Find()) hud->ShrinkExceptTop(true, isAutoMode);
  UIManager::Instance().HideSideWidgets(false, isAutoMode);
  DialogManager::Instance().ResetRangeEvents();
  if (!isGuideMode) WidgetManager::Instance().Show(kRankBoard);
}

void UIStatePondFishing::Leave() {
  UIStateBase::Leave();
  // Land() sets isCatched before this state ends. Leaving without it, for whatever reason, counts
  // as a lost or cancelled cast.
  if (!isCatched) EndFishing();
  for (std::string_view widget : {kBestCatches, kReel, kGauges, std::string_view(PondFishingWidget::kID), kRankBoard})
    WidgetManager::Instance().Hide(widget);
}

void UIStatePondFishing::ForceCancelAutoFishing() {
  // Both flags must be set before the state changes, because EndFishing() reads them on the way
  // out: isForceQuit keeps the fish from being reported as missed, and the cleared isAutoMode
  // keeps the next automatic cast from being arranged.
  isAutoMode = false;
  isForceQuit = true;
  UIManager::Instance().ChangeToBasicState();
}

engine::Routine UIStatePondFishing::Run() {
  using enum E_CHARACTER_STATE;
  UIManager& ui = UIManager::Instance();
  // False when there is no fish, so the waits on a fish state below cannot hang without one.
  auto fishIs = [this](E_POND_FISH_STATE state) { return fish_ && fish_->GetCurrentPondFishState() == state; };

  Core::Action<> cast = engine::Guarded(this, [] {
    if (auto* player = PlayerHelper::GetPlayer())
      player->ChangeState(std::make_shared<CharacterStatePondFishingCast>());
  });
  if (auto* player = PlayerHelper::GetPlayer()) player->TurnTo(spot_, cast, cast);
  while (AnglersState() == TURN || AnglersState() == POND_FISHING_CAST) co_yield nullptr;
  // Without a rod no fish is requested, the wait below is skipped and the check after it ends the
  // state.
  if (PlayersPondRod()) AskForFish();
  // A fish that cannot be shown is gone at once, and the fight is lost.
  while (PlayersPondRod() && !PlayersPondRod()->IsFishAround() && (fish_ || pondFishRef == 0)) co_yield nullptr;
  if (!PlayersPondRod()) co_return ui.ChangeToBasicState();

  // This has to follow the wait, since OnFish() supplies the size. The constant counts in
  // thousandths: a size of 1500 with a constant of 2000 gives a strength of 3000.
  health_ = fullHealth_ = static_cast<float>(pondFishSize * ConstantOf(ConstantType::PondFishingFishHealth)) / 1000;
  // In each round the fish swims about, then bites. If the bite passes without the fish being
  // hooked, the next round starts with swimming again. The rounds end when the angler no longer
  // just holds the rod, the reel has left Undefined or the fish is gone.
  while (fish_ && AnglersState() == POND_FISHING_HOLD && ReelState() == PondFishingReelWidget::ReelState::Undefined) {
    fish_->ChangeState(std::make_shared<PondFishStateRunAround>());
    co_yield StateWaitForSeconds(static_cast<float>(engine::RandomRange(
        ConstantOf(ConstantType::PondFishingNibbleTimeMin), ConstantOf(ConstantType::PondFishingNibbleTimeMax) + 1)));
    // The fish may have vanished during the wait, so it is tested again.
    if (fish_) fish_->ChangeState(std::make_shared<PondFishStateBite>(false));
    while (fishIs(E_POND_FISH_STATE::BITE)) co_yield nullptr;
    if (fishIs(E_POND_FISH_STATE::SHAKE)) OnHooked();
    // A hooked fish shakes until the angler pulls. RestFish() adds up this time over several
    // bites, and reaching the limit ends the cast here, except in guide mode. In auto mode the
    // wheel is pressed for the player.
    while (fishIs(E_POND_FISH_STATE::SHAKE) && AnglersState() != POND_FISHING_PULL) {
      if (isAutoMode && Reel()) Reel()->OnPressWheel();
      co_yield nullptr;
      if (RestFish() && !isGuideMode) co_return ui.ChangeToBasicState();
    }
  }

  // The time that passed during the bites must not shorten the limit that StepFight() applies, so
  // counting starts again.
  fishHealthFullTime = 0;
  if (fish_) fish_->ChangeState(std::make_shared<PondFishStateNotResist>());
  Fight fight;
  while ((fight = StepFight()) == Fight::GoesOn) co_yield nullptr;
  castPayload = nullptr;
  WidgetManager::Instance().Hide(kGauges);
  // EndFishing() does the same for casts that end before the fight is decided.
  if (fish_ && fish_->soundTarget) fish_->soundTarget->Destroy();
  // A loss only changes the state, and Leave() does the rest through EndFishing(). A landed fish
  // keeps this state until its animation has ended.
  fight == Fight::Landed ? Land() : ui.ChangeToBasicState();
}

// Needs a rod in the player's hands, which Run() has checked. In guide mode OnFish() runs at once
// with a fixed fish; otherwise it runs when the reply arrives, and the second callback ends the
// state.
void UIStatePondFishing::AskForFish() {
  constexpr std::int32_t kGuidesFish = 15000, kGuidesFishSize = 1500;
  // PlayTime() counts from here, so it includes the wait for the fish and the nibbling, but not
  // the turn and the throw.
  fishingStartedAt = engine::Clock::LocalNow();
  PlayersPondRod()->DropCork(spot_, fishingSpotFX.Get());
  if (isGuideMode) {
    OnFish(kGuidesFish, kGuidesFishSize);
  } else {
    auto request = NetworkHelper::SendPondFishingPlayBegin(
        engine::Guarded(this, [this](std::int32_t fishRef, std::int32_t size) { OnFish(fishRef, size); }),
        engine::Guarded(this, [] { UIManager::Instance().ChangeToBasicState(); }));
    PlayerAtWork::LetGoUnanswered(request, this);
  }
  // In guide mode OnFish() has already run and may have changed the state, so the reel is shown
  // only if this state still holds.
  if (!Invalid) ShowReel();
}

void UIStatePondFishing::ShowReel() {
  WidgetManager& widgets = WidgetManager::Instance();
  if (!isGuideMode) widgets.Show(kBestCatches);
  // Auto mode hides the reel but still needs the widget, because the fight reads its state and
  // works its wheel.
  auto* reel = widgets.Show<PondFishingReelWidget>(kReel);
  if (reel && isAutoMode) reel->HideReel();
  if (FloatingPondMessage* message = ShownPondMessage()) {
    message->ShowAutoButton(isAutoMode);
    message->Hide(PondAlertMessageType::Wait);
  }
}

void UIStatePondFishing::OnFish(std::int32_t fishRef, std::int32_t fishSize) {
  // Both values are stored even if no fish object can be made. A ref without a fish ends the wait
  // in Run(), and EndFishing() can still report that fish as missed.
  pondFishRef = fishRef;
  pondFishSize = fishSize;
  if (PondFishingrod* rod = PlayersPondRod()) {
    rod->AttachFishObject(fishRef, pondFishSpawnPoint);
    fish_ = rod->GetFishObject();
  }
  if (!fish_) return UIManager::Instance().ChangeToBasicState();
  if (isGuideMode) return;

  constexpr std::string_view kCast = "POND_FISHING_CAST";
  PlayerCharacter& player = *PlayerHelper::GetPlayer();
  engine::Vector2 cork = MathFunctions::GetLogicPosByPhysicPos(spot_);
  auto* sync = player.GetComponent<CharacterNetSync>();
  // castPayload describes the cast in both cases. In multi mode it comes from the call that sends
  // it; otherwise the same facts are put together here without a sync ID, and nothing is sent.
  if (sync && GameManager::NetSync.Value() == NetSyncMode::Multi) {
    castPayload = NetworkHelper::P2P::SendPondFishingCast(sync->NextSyncID(), kCast, fishRef, fishSize,
                                                          player.currentPosition, cork);
    return;
  }
  castPayload = std::make_shared<Kivra::PondFishingRoute>();
  castPayload->SetActorId(DataManager::Instance().MyAvatarID);
  castPayload->SetCharacterState(std::string(kCast));
  castPayload->SetFishRef(fishRef);
  castPayload->SetFishSize(fishSize);
  castPayload->SetCurPos(WirePoint(player.currentPosition));
  castPayload->SetCorkPos(WirePoint(cork));
}

void UIStatePondFishing::OnHooked() {
  if (auto* gauges = WidgetManager::Instance().Show<PondFishingHPWidget>(kGauges)) {
    // FillHP() takes a share from 0 to 1, but FillTension() takes the tension itself, up to 100.
    // The two ones therefore mean full strength and a nearly slack line.
    gauges->FillHP(1);
    gauges->FillTension(1);
    gauges->SetFishResist(false);
  }
  FloatingPondMessage* message = ShownPondMessage();
  if (!message) return;
  // A message that already says to pull or release stays as it is, so a further bite does not
  // restart it.
  PondAlertMessageType shown = message->GetPondAlertMsgType();
  if (shown != PondAlertMessageType::Pull && shown != PondAlertMessageType::Release)
    message->Play(PondAlertMessageType::Release, "PondFishing_Alert_Success");
}

bool UIStatePondFishing::RestFish() {
  // Each call adds a whole frame, so calling this twice in one frame would halve the limit. The
  // callers reset the sum.
  fishHealthFullTime += engine::Clock::UnscaledDeltaTime();
  return fishHealthFullTime >= static_cast<float>(ConstantOf(ConstantType::PondFishingFishHealthFullTimeOut));
}

UIStatePondFishing::Fight UIStatePondFishing::StepFight() {
  using enum PondFishingReelWidget::ReelState;
  // The end of the contest also loses the fish, except in guide mode, which needs no contest.
  if (!fish_ || !PlayersPondRod() || (!isGuideMode && !IsContestRunning())) return Fight::Lost;
  // The exact comparison works because std::min() below brings the strength back to precisely
  // fullHealth_. Once the fish is weakened, the rest time starts over.
  if (health_ != fullHealth_) {
    fishHealthFullTime = 0;
  } else if (RestFish()) {
    return Fight::Lost;
  }
  bool resists = fish_->GetCurrentPondFishState() == E_POND_FISH_STATE::RESIST;
  if (Gauges()) Gauges()->SetFishResist(resists);
  // Until the reel is used, strength and tension stay as they are and only the rest time advances.
  if (ReelState() == Undefined) return Fight::GoesOn;

  bool pulls = ReelState() == Pull;
  // A resisting fish strains the line more in both directions. With a strain of 1, pulling adds 2
  // instead of 0.5, and releasing takes off 1 instead of 0.2.
  float strain = RuleOfFrame(ConstantType::PondFishingFishTensionIncrease);
  if (pulls) {
    health_ = std::max(health_ - RuleOfFrame(ConstantType::PondFishingFishHealthDecrease), 0.f);
    // The pull that uses up the last strength adds no tension, so it cannot snap the line.
    if (health_ > 0) tension += strain * (resists ? 2 : 0.5f);
  } else {
    health_ = std::min(health_ + RuleOfFrame(ConstantType::PondFishingFishHealthIncrease), fullHealth_);
    tension -= strain * (resists ? 1 : 0.2f);
  }
  // An overshoot is stored as exactly 100, for example 99.5 + 2, so the equality test at the end
  // and the check in EndFishing() both recognise a snapped line.
  tension = std::clamp(tension, kLeastTension, kSnappingTension);
  PlayersPondRod()->SetTension(tension);
  PondFishingHPWidget* gauges = Gauges();
  if (gauges) {
    // A fish of size 0 has no full strength to divide by.
    gauges->FillHP(fullHealth_ > 0 ? health_ / fullHealth_ : 0);
    gauges->FillTension(tension);
  }
  // Pulling is required too, so a fish whose full strength is 0 is not landed before the player
  // acts.
  if (pulls && health_ == 0) return Fight::Landed;
  // The reel exists here, because without it ReelState() would have been Undefined above. The
  // wheel is pressed while the fish is calm. Against resistance it is let go once the tension
  // gauge comes within 0.05 of the strength gauge: at a strength of 0.6, from a tension of 0.55.
  if (isAutoMode && !resists) Reel()->OnPressWheel();
  if (isAutoMode && resists && gauges && gauges->GetTensionValue() >= gauges->GetHPValue() - 0.05f)
    Reel()->OnReleaseWheel();
  return tension == kSnappingTension ? Fight::Lost : Fight::GoesOn;
}

std::int32_t UIStatePondFishing::PlayTime() const {
  return static_cast<std::int32_t>((engine::Clock::LocalNow() - fishingStartedAt).TotalSeconds());
}

void UIStatePondFishing::Land() {
  // Set first, so that even an interrupted animation does not make Leave() treat the fish as
  // missed.
  isCatched = true;
  engine::Ref<PlayerCharacter> player = PlayerHelper::GetPlayer();
  auto standUp = [player] {
    if (player) player->ChangeState(std::make_shared<CharacterStateIdle>());
  };
  // This state ends together with the animation of the catch, even if that is interrupted.
  Core::Action<> leave = engine::Guarded(this, [] { UIManager::Instance().ChangeToBasicState(); });
  // Read before the marker is destroyed below. The callbacks hold copies of what they need, since
  // they run after this method has returned.
  Vector3 place = fishingSpotFX ? fishingSpotFX->Position() : spot_;
  player->ChangeState(std::make_shared<CharacterStatePondFishingCatch>(pondFishRef, pondFishSize, place, standUp,
                                                                       [leave] { JobHelper::Push(leave); }));
  if (fishingSpotFX) fishingSpotFX->Destroy();
  if (isGuideMode) return;
  NetworkHelper::SendPondFishingPlayEnd(pondFishRef, pondFishSize, PlayTime(), Ticket());
  TellOthersAtPond("POND_FISHING_CATCH", pondFishRef, pondFishSize);
}

void UIStatePondFishing::EndFishing() {
  if (fishingSpotFX) fishingSpotFX->Destroy();
  if (fish_ && fish_->soundTarget) fish_->soundTarget->Destroy();
  if (fish_) fish_->ChangeState(std::make_shared<PondFishStateDisappear>());
  // The marker, the sound and the fish are cleared away in any case, but without an active town
  // there is nobody to inform and nothing to show.
  if (!GameManager::IsTownActive()) return;
  // A ref of 0 means that no fish was assigned, so there is none to report.
  if (pondFishRef != 0 && !isGuideMode && !isForceQuit)
    NetworkHelper::SendPondFishingPlayMissed(pondFishRef, pondFishSize, PlayTime(), Ticket());
  if (auto* player = PlayerHelper::GetPlayer())
    player->ChangeState(std::make_shared<CharacterStatePondFishingCancel>(nullptr));
  if (!isGuideMode) TellOthersAtPond("POND_FISHING_CANCEL", 0, 0);

  WidgetManager& widgets = WidgetManager::Instance();
  // The tension still has its value from the last step, which tells a snapped line from other
  // endings.
  if (tension >= kSnappingTension) {
    widgets.Alert(AlertMessageType::Prohibition, "PondFishing_Alert_Fail");
  } else {
    widgets.Alert(AlertMessageType::Info, IsContestRunning() ? "PondFishing_Missing" : "PondFishing_Finished");
  }
  auto* message = widgets.Get<FloatingPondMessage>(FloatingPondMessage::kID);
  if (!message) return;
  message->Play(PondAlertMessageType::Idle, "PondFishing_Alert_Ready");
  if (MainHUDWidget* hud = MainHUDWidget::Find(); hud && !hud->IsSubMenuActive()) message->ShowAutoButton(true);
  // The next cast is arranged only if both this state and the message are in auto mode.
  // ForceCancelAutoFishing() has cleared the flag of this state.
  if (!isAutoMode || !message->isAutoMode) return;
  // If no fish came at all, the next cast would get none either, so automatic fishing stops.
  pondFishRef != 0 ? message->ContinueAutoFishing() : FloatingPondMessage::OnAutoFishingCancelled();
}
