#pragma once

#include "game/npc/behaviortree/Blackboard.h"
#include "game/npc/dialog/DialogBase.h"
#include "game/npc/dialog/DialogTriggerStatus.h"
#include "game/npc/dialog/Talk.h"
#include "game/npc/dialog/script/DialogContext.h"

// What all kinds of dialogue share: they run a piece of a talker's script, a step in each update, and act on what the
// run leaves to them. One whose talker has gone is over.
class ScriptDialog : public DialogBase {
 public:
  using Blackboard = std::shared_ptr<BehaviorTree::Blackboard>;
  using Context = std::shared_ptr<Verbosa::DialogContext>;
  using Trigger = std::shared_ptr<DialogTriggerStatus>;

  void OnUpdate() override;

 protected:
  ScriptDialog(Talk& talk, Trigger triggerStatus, Blackboard blackboard);

  // The run is this dialogue's from now on.
  void Adopt(Context run);
  virtual void SetNodeHandler(Verbosa::DialogContext& run);
  // Begins a new run at what the reference names. False when that is nothing.
  bool JumpTo(const std::string& refID);

  // The run has come to a line; or to its end, perhaps with a node that says what follows.
  virtual void OnSayNode(const Verbosa::SayNode&) {}
  virtual void OnFinish(BehaviorTree::Node* pending) = 0;
  virtual void OnYield() {}

  void End();
  void NoteTalkTime() const;
  // 0 without an expression.
  std::int32_t SpeakerRefID(const std::string& expression) const;
  // That one of the townsfolk, or with 0 the talker. Nothing when it is not there.
  PhysicalObject* SpeakerOf(std::int32_t speakerRefID) const;
  static bool IsPlayerInState(Verbosa::DialogContext&, Verbosa::WaitForCharacterStateNode& node);

  const engine::Ref<Talk> talk;
  const Trigger triggerStatus;
  const Blackboard blackboard;
  Context context;
  bool isRunning = false;  // otherwise it waits for the player or for its bubble

 private:
  const Talk::Resources scripts_;  // the nodes know their parents only while these last
};
