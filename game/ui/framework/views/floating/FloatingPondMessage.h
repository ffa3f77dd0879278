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

// Tells the player what to do while fishing at a pond, with the button that lets the character fish by itself.
class FloatingPondMessage final : public engine::Component {
 public:
  static constexpr std::string_view kID = "Floating Pond Message";

  void Play(PondAlertMessageType type, std::string_view stringID);
  void Hide(PondAlertMessageType type);
  PondAlertMessageType GetPondAlertMsgType() const { return msgType; }

  void ShowAutoButton(bool shown);
  bool isShowAuto() const;
  // Only when the number of tickets has changed, unless it is forced.
  void UpdatePondFishingAuto(bool forced);
  void OnClickAutoFishing();
  // Sends the character fishing: at once when it stands near the water, else it walks there first and one of the two
  // below follows.
  void AutoPondFishing();
  // The same after a cast, as soon as the character has done with that. Ends it when there is nothing more to fish for.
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
  bool IsOfUse() const;
  void EndAutoFishing();
  engine::Routine CastAgain();

  PondAlertMessageType msgType = PondAlertMessageType::None;
  engine::Ref<engine::SceneObject> translationT;
  engine::Ref<engine::Label> messageLabel;
  std::int32_t ticketCount = -1;  // as the button shows it
  engine::RoutineHandle castingAgain_;
};
