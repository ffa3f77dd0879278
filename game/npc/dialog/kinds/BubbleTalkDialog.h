#pragma once

#include "game/npc/dialog/kinds/ScriptDialog.h"

namespace engine {
class SceneObject;
}

// A line that is said in passing, in a bubble over the speaker. The dialogue ends with the bubble.
class BubbleTalkDialog final : public ScriptDialog {
 public:
  BubbleTalkDialog(Talk& talk, PhysicalObject* speaker, Trigger triggerStatus, Blackboard blackboard, Context run);

  void OnStart() override { isRunning = true; }
  void OnUpdate() override;
  void OnStop() override;

 private:
  void OnFinish(BehaviorTree::Node* pending) override;
  void ShowBubble(const std::string& text, float timeout);
  // Returns whether the player has touched the talker, and so wants more than a bubble.
  bool IsTalkerSelected() const;

  const engine::Ref<PhysicalObject> speaker;
  bool isWaitingSpeak = false;  // the bubble can be touched
  engine::Ref<engine::SceneObject> widgetObject;
};
