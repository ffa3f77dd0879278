#pragma once

#include "engine/reactive/ReactiveValue.h"
#include "engine/scene/Ref.h"
#include "game/foundation/ManagerBase.h"

#include <cstdint>
#include <map>

namespace engine {
class SceneObject;
}

// The features that a mark can point out to the player.
enum class TipIconType : std::int32_t {
  BingoBoard,
  BoatOrder,
  CallDweller,
  CallDwellerOrder,
  Facility,
  FishGuidebook,
  LandExpansion,
  LuckyWheel,
  OrderBoard,
  RoadShop,
  SlotBuilding,
  SpecialtyMaker,
  TalkTree,
  GlobalEvent,
  Pet,
  PetCaring,
  AchievementStatue,
  GuildRace,
  GuildRaceReward,
  RandomBox,
  TreasureBox,
  LemurGame,
  LadderGame,
  ArtifactMixer
};

struct TipIconData {
  engine::ReactiveValue<bool> Active;
  engine::Ref<engine::SceneObject> Target;  // where the mark leads; may be nullptr
};

// The small marks that point out something to do, such as a new site that can be opened.
class TipIconManager final : public ManagerBase<TipIconManager> {
 public:
  TipIconManager();

  void Show(TipIconType type, engine::SceneObject* target = nullptr) { Set(type, true, target); }
  void Hide(TipIconType type) { Set(type, false, nullptr); }
  void UnloadTown(bool switchTown) override;

  std::map<TipIconType, TipIconData> Tips;  // one of each type
  // Set this to true when a site may have become ready to be opened. That is checked at most once a frame.
  engine::ReactiveValue<bool> DirtySiteOpen;

 private:
  void RegisterForSiteOpen();
  void Set(TipIconType type, bool active, engine::SceneObject* target);
};
