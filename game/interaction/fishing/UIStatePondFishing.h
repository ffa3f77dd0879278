#pragma once

#include "engine/math/Vector.h"
#include "engine/platform/time/DateTime.h"
#include "engine/scene/Ref.h"
#include "game/interaction/UIStateBase.h"
#include "schema/wire/Forward.h"

namespace Kivra {
class PondFishingRoute;
}
namespace engine {
class SceneObject;
}
class PondFishObject;

// One cast at the pond. A fish circles and bites; the reel then wears it out, and strains the line while it does.
class UIStatePondFishing final : public UIStateBase {
 public:
  static constexpr std::int32_t autoFishingTicketRef = 3003;

  // The guide's cast asks no server and needs no contest. In auto mode the reel works by itself.
  UIStatePondFishing(engine::SceneObject* fishingSpotFX, const Vector3& spawnPoint, bool isGuideMode, bool isAutoMode);

  void Enter() override;
  void Leave() override;
  engine::Routine Run() override;

  bool CanCancelFishing() const { return pondFishRef != 0; }
  void ForceCancelAutoFishing();
  bool GetIsCatched() const { return isCatched; }

  std::shared_ptr<Kivra::PondFishingRoute> castPayload;  // as the others in the town were told
  float tension = 0;                                     // the line snaps at 100

 private:
  enum class Fight { GoesOn, Landed, Lost };

  void AskForFish();
  void ShowReel();
  void OnFish(std::int32_t fishRef, std::int32_t fishSize);
  void OnHooked();
  // A frame in which the fish has all its strength. True when it has had that for too long.
  bool RestFish();
  Fight StepFight();
  void Land();
  void EndFishing();
  std::int32_t PlayTime() const;
  std::int32_t Ticket() const { return isAutoMode ? autoFishingTicketRef : 0; }

  engine::Ref<engine::SceneObject> fishingSpotFX;
  Vector3 pondFishSpawnPoint, spot_;
  std::int32_t pondFishRef = 0, pondFishSize = 0;
  engine::Ref<PondFishObject> fish_;
  float health_ = 0, fullHealth_ = 0;
  engine::DateTime fishingStartedAt;
  float fishHealthFullTime = 0;
  bool isCatched = false;
  bool isGuideMode, isAutoMode;
  bool isForceQuit = false;
};
