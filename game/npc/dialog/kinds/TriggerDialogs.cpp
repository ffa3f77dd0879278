/*
 * Runs a trigger's script and turns its result into a queued dialogue. OnStart adopts the trigger
 * node, OnWaitNode matches waits against the stored events, and OnFinish follows the final jump
 * and queues what it leads to. SysTriggerDialog takes the speaker from the block and treats a
 * yield as an error. The event storage is held by reference and must outlive the dialogue.
 */
#include "game/npc/dialog/kinds/TriggerDialogs.h"

#include "game/foundation/Debug.h"
#include "game/npc/dialog/DialogManager.h"
#include "game/npc/dialog/DialogTriggerChecker.h"
#include "game/npc/dialog/kinds/BubbleTalkDialog.h"
#include "game/npc/dialog/kinds/Conversations.h"
#include "game/npc/variables/ValueVariables.h"
#include "game/world/objects/PhysicalObject.h"

void TriggerDialog::OnStart() {
  // The blackboard is the talker's own and shared by its triggers, so the locals of an earlier one
  // are cleared first.
  blackboard->ClearLocals();
  Adopt(Verbosa::DialogExecutor::CreateContext(triggerStatus->triggerNode));
  isRunning = true;
}

void TriggerDialog::SetNodeHandler(Verbosa::DialogContext& run) {
  ScriptDialog::SetNodeHandler(run);
  run.OnWait = [this](auto&, Verbosa::WaitNode& node) { return OnWaitNode(node); };
  run.OnWaitForCharacterState = IsPlayerInState;
  run.OnWaitForSignal = nullptr;
}

bool TriggerDialog::OnWaitNode(const Verbosa::WaitNode& node) {
  auto match = DialogTriggerChecker::TestWaitCondition(triggeredEvents, node.EventBitMask, *triggerStatus, *talk, true);
  if (!match) return false;
  // These variables describe the match to the rest of the script, and the clone of the blackboard
  // hands them on to the queued dialogue.
  blackboard->SetVar(BVariableName::Trigger, std::make_shared<TriggerVariable>(triggerStatus));
  blackboard->SetVar(BVariableName::Event, match->eventVar);
  blackboard->SetVar(BVariableName::Target, match->targetVar);
  // The event is used up, so that it does not satisfy another wait.
  triggeredEvents.RemoveEvent(node.EventBitMask, match->matchedData);
  return true;
}

void TriggerDialog::OnFinish(BehaviorTree::Node* pending) {
  if (auto* jump = dynamic_cast<Verbosa::ContinueNode*>(pending)) JumpTo(jump->RefID);
  End();
  // After a jump this is the target node, and its run is passed unstarted to the queued dialogue.
  // If the node is neither a Dialog nor a BubbleTalk block, nothing is queued.
  BehaviorTree::Node* block = context->StartNode.get();
  if (auto* conversation = dynamic_cast<Verbosa::DialogNode*>(block)) {
    DialogManager::Instance().Enqueue(MakeConversation(*conversation));
  } else if (auto* bubble = dynamic_cast<Verbosa::BubbleTalkNode*>(block)) {
    DialogManager::Instance().Enqueue(MakeBubble(*bubble));
  }
}

std::shared_ptr<IDialog> TriggerDialog::MakeConversation(const Verbosa::DialogNode&) {
  // The conversation gets a clone, because the locals of this blackboard are cleared when the next
  // trigger starts.
  return std::make_shared<MainTalkDialog>(*talk, triggerStatus, blackboard->Clone(), context);
}

std::shared_ptr<IDialog> TriggerDialog::MakeBubble(const Verbosa::BubbleTalkNode&) {
  if (HasAny(triggerStatus->EventBitMask, EventBits::PlayerInRange)) talk->TrackPlayerInRange(triggerStatus);
  return std::make_shared<BubbleTalkDialog>(*talk, SpeakerOf(0), triggerStatus, blackboard->Clone(), context);
}

bool SysTriggerDialog::OnWaitNode(const Verbosa::WaitNode& node) {
  bool holds = TriggerDialog::OnWaitNode(node);
  if (!holds) QCon::LogWarning("False!");
  return holds;
}

// Called when the script wants to wait. That is an error, because this script runs within one frame.
void SysTriggerDialog::OnYield() {
  QCon::LogError("[Dialog] Not allowed Yield return: {}", context->PendingNode ? context->PendingNode->ToString() : "");
  End();
}

std::shared_ptr<IDialog> SysTriggerDialog::MakeConversation(const Verbosa::DialogNode& block) {
  return std::make_shared<ModelessTalkDialog>(*talk, SpeakerRefID(block.Speaker), triggerStatus, blackboard->Clone(),
                                              context, block.AutoHide, block.TouchHide);
}

std::shared_ptr<IDialog> SysTriggerDialog::MakeBubble(const Verbosa::BubbleTalkNode& block) {
  // Without a Speaker expression the number is 0, and SpeakerOf returns the talker's own actor.
  // The system talker has none, so no bubble appears and the dialogue quits after its script.
  return std::make_shared<BubbleTalkDialog>(*talk, SpeakerOf(SpeakerRefID(block.Speaker)), triggerStatus,
                                            blackboard->Clone(), context);
}
