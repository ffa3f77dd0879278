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

// Base of the components that show the state of the lemur game on the buttons of the lemur's menu. Each button is for
// one phase of the game; when that phase ends, the menu closes.
class LemurGameAddin : public engine::Component {
 protected:
  static LemurGameData& Game();
  void CloseAfter(LemurGameState phase);
  // Disables the button, or enables it again. A button that is disabled for another reason stays so.
  void SetWaiting(bool isWaiting);

 private:
  bool isWaiting_ = false;
  engine::Subscription phase_;
};

// Disables the button until a given time, and shows the time left.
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

// Shows how many players have joined. The host also sees how many are needed, a visitor how many can join.
class TargetActionButtonAddinForLemurGameStartOrJoin final : public LemurGameAddin {
 public:
  void Awake() override;
  void Start() override;

 private:
  void UpdateInfo();

  engine::Ref<engine::SceneObject> headInfo;
  engine::Ref<engine::Label> label;
};
