#pragma once

#include "engine/reactive/ReactiveValue.h"
#include "engine/scene/Ref.h"
#include "game/foundation/ManagerBase.h"

#include <cstdint>
#include <map>

namespace engine {
class SceneObject;
}

// What the marks are about.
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
  engine::Ref<engine::SceneObject> Target;  // where it leads, if anywhere
};

// The small marks that point the player at something to do. Things in the town switch them on and off, and the HUD
// shows them.
class TipIconManager final : public ManagerBase<TipIconManager> {
 public:
  TipIconManager();

  void Show(TipIconType type, engine::SceneObject* target = nullptr) { Set(type, true, target); }
  void Hide(TipIconType type) { Set(type, false, nullptr); }
  void UnloadTown(bool switchTown) override;

  std::map<TipIconType, TipIconData> Tips;  // one of each
  // Whether a site can be opened has to be looked at anew; that is done once a frame at most.
  engine::ReactiveValue<bool> DirtySiteOpen;

 private:
  void RegisterForSiteOpen();
  void Set(TipIconType type, bool active, engine::SceneObject* target);
};
