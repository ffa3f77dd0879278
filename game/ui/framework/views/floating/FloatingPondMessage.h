#pragma once

#include "engine/math/Vector.h"
#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"

#include <cstdint>
#include <string_view>

namespace engine {
class Label;
}
class Pond;

enum class PondAlertMessageType : std::int32_t { None = 0, Idle = 1, Wait = 2, Pull = 3, Release = 4, CutCoil = 5 };

// Tells the player what to do while fishing at a pond. Has the button for automatic fishing.
class FloatingPondMessage final : public engine::Component {
 public:
  static constexpr std::string_view kID = "Floating Pond Message";

  void Play(PondAlertMessageType type, std::string_view stringID);
  void Hide(PondAlertMessageType type);
  PondAlertMessageType GetPondAlertMsgType() const { return msgType; }

  void ShowAutoButton(bool shown);
  bool isShowAuto() const;
  // Updates the button if the number of tickets has changed, or if `forced`.
  void UpdatePondFishingAuto(bool forced);
  void OnClickAutoFishing();
  // Lets the character fish automatically: at once if it stands near the water. Otherwise it walks there first, and
  // OnAutoFishingArrived or OnAutoFishingCancelled follows.
  void AutoPondFishing();
  // Called after a cast: fishes again as soon as the character is free. Ends automatic fishing if that is not possible.
  void ContinueAutoFishing();
  static void OnAutoFishingArrived(const engine::Vector3& point, const Pond* pond);
  static void OnAutoFishingCancelled();

  bool isAutoMode = false;

  void Awake() override;
  void Start() override;
  void Update() override;
  void OnDisable() override;

 private:
  static std::int32_t CountTickets();
  static bool IsOfUse();
  void EndAutoFishing();
  engine::Routine CastAgain();

  PondAlertMessageType msgType = PondAlertMessageType::None;
  engine::Ref<engine::SceneObject> translationT;
  engine::Ref<engine::Label> messageLabel;
  std::int32_t ticketCount = -1;  // the number that the button shows
  engine::RoutineHandle castingAgain_;
};
