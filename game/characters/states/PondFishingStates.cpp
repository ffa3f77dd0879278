/*
 * Animates fishing at the pond, from taking the rod to showing or losing the catch. Casting leads
 * to holding by itself; holding, releasing and pulling then last until other code changes the
 * state. Cancelling returns to idle after its clip, while a catch is announced and then reported
 * through `endAnimHandler`. The states share the rod in `character->pondFishingrod`, which may be
 * missing, so each use tests it. Leaving a cancelled, caught or displayed state puts the rod away.
 */
#include "game/characters/states/PondFishingStates.h"

#include "engine/math/Random.h"
#include "game/characters/CharacterHelper.h"
#include "game/characters/FriendCharacter.h"
#include "game/characters/props/Fishingrod.h"
#include "game/core/assets/DelayLoaderManager.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/design/BlueprintExtensions.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/Contents.h"
#include "game/foundation/states/StateYieldInstruction.h"
#include "game/text/StringUtil.h"
#include "game/ui/flyins/MagnetFish.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/world/fish/FishManager.h"
#include "game/world/fish/PondFishObject.h"
#include "game/world/helpers/Identity.h"
#include "schema/design/Clothing.h"
#include "schema/design/Fish.h"
#include "schema/text/Item.h"

// The handler is taken out before the call, so a second Leave(), even one caused by the handler
// itself, finds none. Overrides in states that accept a handler must call this method.
void CharacterStatePondFishing::Leave() {
  if (auto left = std::exchange(leaveHandler, nullptr)) left();
}

void CharacterStatePondFishing::TakeRod() {
  auto rod = Designs().Equipment->Item(GameConfig::Contents::ItemRefID_PondFishingrod);
  if (rod && !character->pondFishingrod) CharacterHelper::EquipTool(character.Get(), rod, false);
}

// Any tool in the hand counts, so unlike TakeRod() this does not replace another tool with the
// rod.
void CharacterStatePondFishing::TakeRodUnlessHolding() {
  if (!character->GetEquippedTool()) TakeRod();
}

void CharacterStatePondFishing::DropCork(const engine::Vector3& position) {
  // A visitor who has just come into the scene, or is far away, has no parts yet. EnsurePartsLoaded() would load none.
  if (!character->pondFishingrod) DelayLoaderManager::Instance().LoadImmediately(*character);
  // Tested again, because the rod can still be missing after loading.
  if (character->pondFishingrod) character->pondFishingrod->DropCork(position, nullptr);
}

// The pointers are used after the first yield, so the strings must outlive the call, as literals
// do. The routine ends without changing the state, which is why the state lasts.
engine::Routine CharacterStatePondFishing::Keep(const char* rodClip, const char* bodyClip) {
  co_yield nullptr;
  Play(rodClip, bodyClip);
}

// Each clip is waited for in turn: if they last 1 and 2 seconds, OnCast() runs about 3 seconds
// after the start. The change to holding calls `leaveHandler`, so a replay waits for the cast
// only, not for the holding.
engine::Routine CharacterStatePondFishingCast::Run() {
  TakeRod();
  co_yield nullptr;
  co_yield StateWaitForSeconds(character->ChangeCharacterAnimation("equip01"));
  co_yield StateWaitForSeconds(Play("fishcasting01", "fish_casting01"));
  OnCast();
  character->ChangeState(std::make_shared<CharacterStatePondFishingHold>());
}

engine::Routine CharacterStatePondFishingHoldSync::Run() {
  TakeRod();
  DropCork(corkPos);
  co_yield nullptr;
  // The next state has the same id as this one but no handler. Leaving this one releases the
  // replay.
  character->ChangeState(std::make_shared<CharacterStatePondFishingHold>(), true);
}

engine::Routine CharacterStatePondFishingCancel::Run() {
  co_yield nullptr;
  PlaySound("3D-Fish-Strike", 0.8f);
  // Without a tool in the hand there is no clip to wait for, and the character goes idle at once.
  if (character->GetEquippedTool()) co_yield StateWaitForSeconds(Play("fishstrike01", "fish_strike01"));
  BackToIdle();
}

// The rod is put away first, since the handler may start the visitor's next action.
void CharacterStatePondFishingCancel::Leave() {
  PutRodAway();
  CharacterStatePondFishing::Leave();
}

CharacterStatePondFishingCatch::CharacterStatePondFishingCatch(std::int32_t fishRefID, std::int32_t fishSize,
                                                               const engine::Vector3& fishingSpotPos,
                                                               Core::Action<> endAnimHandler,
                                                               Core::Action<> leaveHandler)
    : CharacterStatePondFishing(E_CHARACTER_STATE::POND_FISHING_CATCH, std::move(leaveHandler)),
      fishRefID(fishRefID),
      fishSize(fishSize),
      fishingSpotPos(fishingSpotPos),
      endAnimHandler(std::move(endAnimHandler)) {}

void CharacterStatePondFishingCatch::Enter() {
  TakeRodUnlessHolding();
  character->EnsurePartsLoaded();
  if (character->pondFishingrod) character->pondFishingrod->Hook();
}

// The catch is announced after the strike clip. `endAnimHandler` is called only if all clips have
// played; code that must also learn of an interruption needs `leaveHandler`.
engine::Routine CharacterStatePondFishingCatch::Run() {
  co_yield nullptr;
  PlaySound("3D-Fish-Strike", 0.8f);
  co_yield StateWaitForSeconds(Play("fishreleasestrike01", "fish_releasestrike01"));
  Announce();
  co_yield StateWaitForSeconds(PlayRod("fishidle01"));
  // The rod goes away before the last clip. Leave() repeats this for the case that the state is
  // interrupted earlier.
  StopPondFishing();
  co_yield StateWaitForSeconds(character->ChangeCharacterAnimation("levelup01"));
  if (auto ended = std::exchange(endAnimHandler, nullptr)) ended();
}

void CharacterStatePondFishingCatch::Announce() {
  auto fish = Designs().Fish->Item(fishRefID);
  // With an unknown fish only the announcement is dropped; the clips go on.
  if (!fish) return;
  std::string name = BlueprintExtensions::L10N(fish)->ExtName();
  // Converts grams to kilograms: 1500 becomes 1.5.
  std::string weight = StringUtil::GetWeight(static_cast<float>(fishSize) * 0.001f);
  WidgetManager& widgets = WidgetManager::Instance();
  if (character->IsPlayer()) {
    engine::Vector3 place(GUIUtil::TownWorldToUIScreenPoint(fishingSpotPos));
    auto* icon = FlyInEffect::Spawn<MagnetFish>("Magnet Fish", place);
    if (icon && !UIManager::Instance().IsTutorialMode()) {
      icon->SetItemTexture(ResourceHelper::GetFishIconTexture(fish->Name()), {}, {});
      icon->startDelayInSec = 0;
      icon->value = fishSize;
    }
    widgets.AlertWithString(AlertMessageType::Info, StringUtil::GetUIString("PondFishing_CatchMyself", name, weight));
  } else if (character->GetComponent<FriendCharacter>() && character->identity()) {
    engine::Vector3 place{static_cast<float>(engine::RandomRange(-100, 101)),
                          static_cast<float>(engine::RandomRange(-100, 101))};
    std::string angler = character->identity()->GetUIName();
    widgets.AlertWithString(place, AlertMessageType::Info,
                            StringUtil::GetUIString("PondFishing_Catch", angler, name, weight));
  }
}

void CharacterStatePondFishingCatch::Leave() {
  StopPondFishing();
  CharacterStatePondFishing::Leave();
}

CharacterStatePondFishingNice::CharacterStatePondFishingNice(PondFishObject* target)
    : CharacterStatePondFishing(E_CHARACTER_STATE::POND_FISHING_NICE), target(target) {}

// For other characters nothing is shown, but Leave() still removes the fish and puts the rod away.
void CharacterStatePondFishingNice::Enter() {
  if (!character->IsPlayer()) return;
  ShowCatch(target.Get());
  if (target) target->SetColor(GameConfig::Contents::FishColorInAir);
}

// The result screen must be open before the first update, or the player goes idle at once. Other
// characters stay until their state is changed.
void CharacterStatePondFishingNice::Update() {
  if (character->IsPlayer() && UIManager::Instance().GetCurrentState() != UIState::FishingResult) BackToIdle();
}

void CharacterStatePondFishingNice::Leave() {
  // The fish may have been removed already, in which case the ref is empty.
  if (target) FishManager::Instance().Despawn(target->identity()->ID());
  PutRodAway();
}
