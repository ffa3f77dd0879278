/*
 * Plays scripts in the dialogue box and lets the player's taps and answers drive them. OnStart
 * shows the box and TakeBox notes its number; from then on each update checks that the box still
 * shows this conversation. A line or a question sets isRunning to false, and OnMessage sets it
 * again once the player has reacted. MainTalkDialog shows the box through a UI state,
 * ModelessTalkDialog over the current screen.
 */
#include "game/npc/dialog/kinds/Conversations.h"

#include "engine/platform/time/Clock.h"
#include "game/core/events/WorldEventManager.h"
#include "game/foundation/Debug.h"
#include "game/interaction/states/UIStateDialog.h"
#include "game/npc/EventParameters.h"
#include "game/npc/NPCManager.h"
#include "game/npc/dialog/DialogManager.h"
#include "game/npc/dialog/DialogWidget.h"
#include "game/npc/dialog/kinds/BubbleTalkDialog.h"
#include "game/npc/variables/WorldVariables.h"
#include "game/ui/framework/UIManager.h"
#include "game/world/helpers/Identity.h"

void Conversation::AdoptFirstContext(Context run) {
  if (dynamic_cast<Verbosa::DialogNode*>(run->StartNode.get())) {
    for (const BehaviorTree::NodePtr& child : run->StartNode->Children()) {
      auto* sequence = dynamic_cast<Verbosa::SeqNode*>(child.get());
      // Only direct children count. If a Dialog block has no such Seq, the run that was passed in
      // is adopted as it is.
      if (sequence && sequence->ID.empty()) return Adopt(Verbosa::DialogExecutor::CreateContext(child));
    }
  }
  Adopt(std::move(run));
}

void Conversation::TakeBox() {
  DialogWidget* box = DialogWidget::Find();
  // 0 stands for no box. Box() then returns nullptr, and the first update ends the conversation.
  showing_ = box ? box->Showing() : 0;
  isRunning = true;
}

DialogWidget* Conversation::Box() const {
  DialogWidget* box = DialogWidget::Find();
  return box && showing_ != 0 && box->Showing() == showing_ ? box : nullptr;
}

void Conversation::OnUpdate() { Box() ? ScriptDialog::OnUpdate() : End(); }

void Conversation::OnSayNode(const Verbosa::SayNode& node) {
  // Reached only through Conversation::OnUpdate, which has already checked Box().
  Box()->SetEmptyView();
  Box()->SetText(blackboard->GetStringFromExpr(DialogText::Lookup(node.Text)), false);
}

void Conversation::OnFinish(BehaviorTree::Node* pending) {
  if (auto* choice = dynamic_cast<Verbosa::ChooseNode*>(pending)) return Ask(*choice);
  auto* jump = dynamic_cast<Verbosa::ContinueNode*>(pending);
  // After a successful jump isRunning is still true, so the new run starts at the next update.
  if (!jump || !ContinueToRefID(jump->RefID)) End();
}

bool Conversation::IsOffered(const Verbosa::ChooseNode::Option& option) const {
  if (option.DisableIf.empty()) return true;
  auto isDisabled = blackboard->GetBoolFromExpr(option.DisableIf);
  if (!isDisabled) QCon::LogError("Expr cannot be casted to bool type: Expr=" + option.DisableIf);
  // An expression that gives no bool hides the option, just as true does.
  return isDisabled && !isDisabled->Value;
}

void Conversation::Ask(const Verbosa::ChooseNode& choice) {
  std::vector<std::string> labels;
  std::vector<int> indexes;
  for (int i = 0; i < std::ssize(choice.Options); i++) {
    if (!IsOffered(choice.Options[i])) continue;
    labels.push_back(blackboard->GetStringFromExpr(choice.Options[i].Label));
    // Keeps the position in choice.Options. If the second of three options is disabled, `indexes`
    // is {0, 2}. ContinueAfterChoose expects such a position, not the one among the offered
    // labels.
    indexes.push_back(i);
  }
  // Without any option to choose, the question is the last line.
  isFinal = labels.empty();
  isRunning = false;
  Box()->SetChooseMode(labels, indexes, choice.Shuffle);
  auto line = DialogText::Find(choice.Text);
  Box()->SetText(line ? blackboard->GetStringFromExpr(*line) : choice.Text, false);
}

bool Conversation::ContinueToRefID(const std::string& refID) {
  if (!JumpTo(refID)) return false;
  if (!dynamic_cast<Verbosa::BubbleTalkNode*>(context->StartNode.get())) return true;
  // The bubble takes over this run and sets its own handlers on it, so the conversation must not
  // run it any further. Returning false makes the callers end the conversation.
  DialogManager::Instance().Open(
      std::make_shared<BubbleTalkDialog>(*talk, BubbleSpeaker(), triggerStatus, blackboard, context));
  return false;
}

bool Conversation::ContinueAfterChoose(int index) {
  auto choice = std::dynamic_pointer_cast<Verbosa::ChooseNode>(context->PendingNode);
  if (index < 0 || index >= std::ssize(choice->Options)) return false;
  const Verbosa::ChooseNode::Option& option = choice->Options[index];
  // Requested before the jump, and so also when RefID leads nowhere and the conversation ends.
  if (!option.EventID.empty()) DialogManager::Instance().RequestEvent(option.EventID, "", option.Param);
  return ContinueToRefID(option.RefID);
}

bool Conversation::OnMessage(const EventBase& event) {
  if (EventParameters::Is(event, E_WIDGET_EVENT::NPC_DIALOG_NEXT)) {
    // The last line ends the conversation, and a line in the middle lets the script go on. While a
    // question is open its run is finished, so the tap does nothing and the player has to choose.
    if (isFinal) {
      Quit();
    } else if (context->Flow() != BehaviorTree::FlowControl::Finish) {
      isRunning = true;
    }
    return true;
  }
  if (!EventParameters::Is(event, E_WIDGET_EVENT::NPC_DIALOG_CHOOSE_OPTION_CLICKED)) return false;
  // Ignores the second of two quick taps, which comes after the question has been answered.
  if (CanQuit() || !std::dynamic_pointer_cast<Verbosa::ChooseNode>(context->PendingNode)) return true;
  isRunning = ContinueAfterChoose(EventParameters::ValueAt<int>(event, 0));
  if (!isRunning) Quit();
  return true;
}

// ---- Conversations face to face

MainTalkDialog::MainTalkDialog(Talk& talk, Trigger triggerStatus, Blackboard blackboard, Context run)
    : Conversation(talk, std::move(triggerStatus), std::move(blackboard)) {
  Adopt(std::move(run));
}

void MainTalkDialog::SetNodeHandler(Verbosa::DialogContext& run) {
  Conversation::SetNodeHandler(run);
  run.OnWaitForCharacterState = IsPlayerInState;
}

void MainTalkDialog::OnStart() {
  if (!talk) return Quit();
  if (auto* block = dynamic_cast<Verbosa::DialogNode*>(context->StartNode.get())) {
    // Read before AdoptFirstContext, after which StartNode may be a Seq instead of the Dialog
    // block.
    speakerRefID = SpeakerRefID(block->Speaker);
  }
  AdoptFirstContext(context);
  const NPC* speaker = NPCManager::Instance().GetNPC(speakerRefID);
  auto state =
      std::make_shared<UIStateDialog>(talk.Get(), speaker ? speaker->identity() : talk->identity.Get(), speakerRefID);
  state_ = state;
  UIManager::Instance().ChangeState(state);
  // If another state is current instead, the box is not taken, showing_ stays 0 and the first
  // update ends the conversation.
  if (UIManager::Instance().GetUIStateBase() == state) TakeBox();
}

void MainTalkDialog::OnStop() {
  NoteTalkTime();
  auto state = state_.lock();
  // Leaves the UI alone if another state has replaced this one in the meantime.
  if (state && UIManager::Instance().GetUIStateBase() == state) UIManager::Instance().ChangeToBasicState();
}

// ---- Conversations of the system talker

ModelessTalkDialog::ModelessTalkDialog(Talk& talk, std::int32_t speaker, Trigger triggerStatus, Blackboard blackboard,
                                       Context run, float autoHide, bool touchHide)
    : Conversation(talk, std::move(triggerStatus), std::move(blackboard)), autoHide(autoHide), hideOnStop(touchHide) {
  // Must be set before the run is adopted, because SetNodeHandler uses it to fill the Speaker
  // variable.
  speakerRefID = speaker;
  AdoptFirstContext(std::move(run));
}

void ModelessTalkDialog::SetNodeHandler(Verbosa::DialogContext& run) {
  Conversation::SetNodeHandler(run);
  NPC* speaker = NPCManager::Instance().GetNPC(speakerRefID);
  blackboard->SetVar(BVariableName::Speaker, speaker ? std::make_shared<CharacterVariable>(*speaker) : nullptr);
}

void ModelessTalkDialog::OnStart() {
  if (!talk) return Quit();
  DialogWidget::ShowOverScreens(talk->identity.Get(), speakerRefID);
  TakeBox();
  startTime = engine::Clock::Time();
}

void ModelessTalkDialog::OnUpdate() {
  // With autoHide 5 and a start at 100, the first update at 105 or later quits. Setting autoHide
  // to 0 keeps this from happening twice, and hideOnStop makes OnStop hide the box even if
  // touchHide was false.
  if (autoHide > 0 && engine::Clock::Time() - startTime >= autoHide) {
    autoHide = 0;
    hideOnStop = true;
    Quit();
  }
  Conversation::OnUpdate();
}

void ModelessTalkDialog::OnStop() {
  NoteTalkTime();
  DialogWidget* box = Box();
  // Without hideOnStop, a box that still belongs to this conversation stays on the screen and no
  // close event is sent. If the box was lost, the event is sent but the box is not touched.
  if (box && !hideOnStop) return;
  if (box) box->Hide();
  WorldEventManager::Instance().SendEvent(E_WIDGET_EVENT::NPC_SYS_DIALOG_CLOSE, {talk});
}

WidgetBase* ModelessTalkDialog::GetWidget() const { return DialogWidget::Find(); }
