#pragma once

#include "game/npc/dialog/kinds/ScriptDialog.h"

class DialogWidget;
class UIStateBase;

// A conversation in the dialogue box, in which the player taps to go on and chooses answers. It ends with its script,
// or when the box has been hidden or is used by another dialogue.
class Conversation : public ScriptDialog {
 public:
  void OnUpdate() override;
  bool OnMessage(const EventBase& event) override;

 protected:
  using ScriptDialog::ScriptDialog;

  // If `run` starts at a Dialog block, begins with the first Seq in it that has no ID, if there is one.
  void AdoptFirstContext(Context run);
  // Call this right after the box has been shown for this conversation.
  void TakeBox();
  // Returns nullptr if the box no longer belongs to this conversation.
  DialogWidget* Box() const;
  // Returns the speaker of the bubble in which the conversation may end.
  virtual PhysicalObject* BubbleSpeaker() const = 0;

  std::int32_t speakerRefID = 0;

 private:
  void OnSayNode(const Verbosa::SayNode& node) override;
  void OnFinish(BehaviorTree::Node* pending) override;
  void Ask(const Verbosa::ChooseNode& choice);
  bool IsOffered(const Verbosa::ChooseNode::Option& option) const;
  // Both return false if this ends the conversation.
  bool ContinueToRefID(const std::string& refID);
  bool ContinueAfterChoose(int index);

  bool isFinal = false;
  int showing_ = 0;
};

// A conversation face to face: the camera shows the player and the speaker, and the player can do nothing else.
class MainTalkDialog final : public Conversation {
 public:
  MainTalkDialog(Talk& talk, Trigger triggerStatus, Blackboard blackboard, Context run);

  void OnStart() override;
  void OnStop() override;

 private:
  void SetNodeHandler(Verbosa::DialogContext& run) override;
  PhysicalObject* BubbleSpeaker() const override { return SpeakerOf(0); }

  std::weak_ptr<UIStateBase> state_;
};

// A conversation of the system talker. The box lies over the current screen.
class ModelessTalkDialog final : public Conversation {
 public:
  ModelessTalkDialog(Talk& talk, std::int32_t speaker, Trigger triggerStatus, Blackboard blackboard, Context run,
                     float autoHide, bool touchHide);

  void OnStart() override;
  void OnUpdate() override;
  void OnStop() override;
  WidgetBase* GetWidget() const override;

 private:
  void SetNodeHandler(Verbosa::DialogContext& run) override;
  PhysicalObject* BubbleSpeaker() const override { return SpeakerOf(speakerRefID); }

  float autoHide;  // seconds; 0 for never
  bool hideOnStop;
  double startTime = 0;
};
