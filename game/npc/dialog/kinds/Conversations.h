#pragma once

#include "game/npc/dialog/kinds/ScriptDialog.h"

class DialogWidget;
class UIStateBase;

// Lines and choices in the dialogue box; the player taps to go on. It is over when its script is, and when the box has
// been hidden or taken by somebody else.
class Conversation : public ScriptDialog {
 public:
  void OnUpdate() override;
  bool OnMessage(const EventBase& event) override;

 protected:
  using ScriptDialog::ScriptDialog;

  // A Dialog block begins with its first Seq that has no ID, if it has one.
  void AdoptFirstContext(Context run);
  // The box has just been shown for it.
  void TakeBox();
  // Nothing when it is no longer this conversation's.
  DialogWidget* Box() const;
  // Who says a bubble that it ends in.
  virtual PhysicalObject* BubbleSpeaker() const = 0;

  std::int32_t speakerRefID = 0;

 private:
  void OnSayNode(const Verbosa::SayNode& node) override;
  void OnFinish(BehaviorTree::Node* pending) override;
  void Ask(const Verbosa::ChooseNode& choice);
  bool IsOffered(const Verbosa::ChooseNode::Option& option) const;
  // Each gives false when the conversation ends there.
  bool ContinueToRefID(const std::string& refID);
  bool ContinueAfterChoose(int index);

  bool isFinal = false;
  int showing_ = 0;
};

// Face to face: the camera shows the two, and the player can do nothing else.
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

// The system talker's: the box lies over whatever the player is doing.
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
