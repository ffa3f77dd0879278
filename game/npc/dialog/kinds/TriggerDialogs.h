#pragma once

#include "game/npc/EventStorage.h"
#include "game/npc/dialog/kinds/ScriptDialog.h"

// Runs the script of a trigger within one frame, on the talker's own blackboard. Then queues the conversation or the
// bubble that the script leads to.
class TriggerDialog : public ScriptDialog {
 public:
  TriggerDialog(Talk& talk, Trigger triggerStatus, DialogEventStorage& triggeredEvents)
      : ScriptDialog(talk, std::move(triggerStatus), talk.Blackboard), triggeredEvents(triggeredEvents) {}

  void OnStart() override;

 protected:
  // Returns whether the event that the node waits for has come, and removes it from the storage.
  virtual bool OnWaitNode(const Verbosa::WaitNode& node);
  virtual std::shared_ptr<IDialog> MakeConversation(const Verbosa::DialogNode& block);
  virtual std::shared_ptr<IDialog> MakeBubble(const Verbosa::BubbleTalkNode& block);

 private:
  void SetNodeHandler(Verbosa::DialogContext& run) override;
  void OnFinish(BehaviorTree::Node* pending) override;

  DialogEventStorage& triggeredEvents;
};

// Runs the triggers of the system talker. Its Dialog and BubbleTalk blocks name their speakers.
class SysTriggerDialog final : public TriggerDialog {
 public:
  using TriggerDialog::TriggerDialog;

 private:
  bool OnWaitNode(const Verbosa::WaitNode& node) override;
  void OnYield() override;
  std::shared_ptr<IDialog> MakeConversation(const Verbosa::DialogNode& block) override;
  std::shared_ptr<IDialog> MakeBubble(const Verbosa::BubbleTalkNode& block) override;
};
