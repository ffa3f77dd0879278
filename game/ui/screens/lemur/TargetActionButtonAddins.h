#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"

#include <string>

class LemurGameData;
enum class LemurGameState : std::int32_t;
namespace engine {
class Label;
}

// What the buttons at the lemur tell of its game. Each makes sense in one phase of it; when that is over, the menu
// closes.
class LemurGameAddin : public engine::Component {
 protected:
  static LemurGameData& Game();
  void CloseAfter(LemurGameState phase);
  // Switches the button off and on again. One that is off for another reason stays so.
  void SetWaiting(bool isWaiting);

 private:
  bool isWaiting_ = false;
  engine::Subscription phase_;
};

// Keeps the button from being used before its time, and counts down to that.
class WaitingLemurGameAddin : public LemurGameAddin {
 protected:
  void WaitUntil(engine::DateTime time, std::string (*write)(engine::TimeSpan left));
};

class TargetActionButtonAddinForLemurGameAdd final : public WaitingLemurGameAddin {
 public:
  void Awake() override;
};

class TargetActionButtonAddinForLemurGameNotice final : public WaitingLemurGameAddin {
 public:
  void Awake() override;
};

// How many players have joined, of those that the host needs or of those that there is room for.
class TargetActionButtonAddinForLemurGameStartOrJoin final : public LemurGameAddin {
 public:
  void Awake() override;
  void Start() override;

 private:
  void UpdateInfo();

  engine::Ref<engine::SceneObject> headInfo;
  engine::Ref<engine::Label> label;
};
