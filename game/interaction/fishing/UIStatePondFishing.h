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

// One cast at the pond. A fish swims around and bites; then the player reels it in until it has no strength left,
// without letting the line snap.
class UIStatePondFishing final : public UIStateBase {
 public:
  static constexpr std::int32_t autoFishingTicketRef = 3003;

  // In guide mode the cast needs neither the servers nor a contest. In auto mode the reel works by itself.
  UIStatePondFishing(engine::SceneObject* fishingSpotFX, const Vector3& spawnPoint, bool isGuideMode, bool isAutoMode);

  void Enter() override;
  void Leave() override;
  engine::Routine Run() override;

  bool CanCancelFishing() const { return pondFishRef != 0; }
  void ForceCancelAutoFishing();
  bool GetIsCatched() const { return isCatched; }

  std::shared_ptr<Kivra::PondFishingRoute> castPayload;  // the message that tells other players of the cast
  float tension = 0;                                     // tension of the line, which snaps at 100

 private:
  enum class Fight { GoesOn, Landed, Lost };

  void AskForFish();
  void ShowReel();
  void OnFish(std::int32_t fishRef, std::int32_t fishSize);
  void OnHooked();
  // Called every frame while a hooked fish has its full strength. Returns true if that has lasted too long.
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
