#pragma once

#include "game/npc/behaviortree/Blackboard.h"
#include "game/npc/dialog/DialogBase.h"
#include "game/npc/dialog/DialogTriggerStatus.h"
#include "game/npc/dialog/Talk.h"
#include "game/npc/dialog/script/DialogContext.h"

// Base of all dialogues. They run a part of a talker's script, and do what the script's nodes ask for. A dialogue ends
// when its talker is gone.
class ScriptDialog : public DialogBase {
 public:
  using Blackboard = std::shared_ptr<BehaviorTree::Blackboard>;
  using Context = std::shared_ptr<Verbosa::DialogContext>;
  using Trigger = std::shared_ptr<DialogTriggerStatus>;

  void OnUpdate() override;

 protected:
  ScriptDialog(Talk& talk, Trigger triggerStatus, Blackboard blackboard);

  // Makes `run` the current run, on this dialogue's blackboard.
  void Adopt(Context run);
  virtual void SetNodeHandler(Verbosa::DialogContext& run);
  // Starts a new run at the node that `refID` names. Returns false if there is no such node.
  bool JumpTo(const std::string& refID);

  // Called when the run has come to a line, to its end, or to a wait. `pending` is the node that tells what follows the
  // end, or nullptr.
  virtual void OnSayNode(const Verbosa::SayNode&) {}
  virtual void OnFinish(BehaviorTree::Node* pending) = 0;
  virtual void OnYield() {}

  void End();
  void NoteTalkTime() const;
  // Returns the speaker's number, or 0 if the expression is empty.
  std::int32_t SpeakerRefID(const std::string& expression) const;
  // Returns the character of this NPC, or of the talker if `speakerRefID` is 0. nullptr if it is not there.
  PhysicalObject* SpeakerOf(std::int32_t speakerRefID) const;
  static bool IsPlayerInState(Verbosa::DialogContext&, Verbosa::WaitForCharacterStateNode& node);

  const engine::Ref<Talk> talk;
  const Trigger triggerStatus;
  const Blackboard blackboard;
  Context context;
  bool isRunning = false;  // if false, the dialogue waits for the player or for its bubble

 private:
  const Talk::Resources scripts_;  // kept because the nodes find their parents only while the scripts exist
};
