/*
 * Runs a talker's script step by step and hands the outcomes to the subclass. Adopt prepares a
 * run, OnUpdate executes it until it returns, and JumpTo replaces it with a run at another node.
 * Subclasses adopt their first run themselves, since a call from this constructor would not reach
 * their SetNodeHandler.
 */
#include "game/npc/dialog/kinds/ScriptDialog.h"

#include "engine/platform/time/Clock.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/PlayerCharacter.h"
#include "game/characters/states/CharacterStateNames.h"
#include "game/foundation/Debug.h"
#include "game/npc/NPCManager.h"
#include "game/npc/dialog/DialogManager.h"

// `triggerStatus` is copied and not moved, because the body reads the parameter, which hides the
// member.
ScriptDialog::ScriptDialog(Talk& talk, Trigger triggerStatus, Blackboard blackboard)
    : talk(&talk), triggerStatus(triggerStatus), blackboard(std::move(blackboard)), scripts_(talk.Scripts()) {
  Priority = triggerStatus->dialogPriority;
}

void ScriptDialog::Adopt(Context run) {
  context = std::move(run);
  // The run may come from another dialogue, whose handlers would otherwise remain.
  context->ResetNodeHandlers();
  context->Blackboard = blackboard;
  SetNodeHandler(*context);
}

void ScriptDialog::SetNodeHandler(Verbosa::DialogContext& run) {
  run.OnLog = [](auto&, auto&) { return true; };
  // Returning true reports the wait as over, so the script does not get stuck at a wait that this
  // dialogue cannot serve.
  run.OnWait = [](auto&, auto&) { return QCon::LogError("[Dialog] Not available"), true; };
  run.OnWaitForCharacterState = [](auto&, auto&) { return QCon::LogError("Implement here!"), true; };
  run.OnWaitForSignal = [](auto&, auto&) { return DialogManager::Instance().TestForSignal(); };
}

bool ScriptDialog::IsPlayerInState(Verbosa::DialogContext&, Verbosa::WaitForCharacterStateNode& node) {
  const CharacterBase* player = AvatarManager::Instance().GetPlayerCharacter();
  return player && ToString(player->GetCurrentCharacterState()) == node.State;
}

void ScriptDialog::OnUpdate() {
  using BehaviorTree::FlowControl;
  if (!talk) return End();
  if (!isRunning) return;
  // Keeps the run and its nodes alive, because OnFinish may replace `context` through JumpTo.
  Context run = context;
  FlowControl outcome = Verbosa::DialogExecutor::Run(*run);
  if (outcome == FlowControl::Finish) {
    OnFinish(run->PendingNode.get());
  } else if (outcome == FlowControl::Yield) {
    OnYield();
  } else if (outcome == FlowControl::Exception) {
    QCon::LogError("[{}] DialogException @{}: {}", talk->object->Name(),
                   run->ReturnedNode ? run->ReturnedNode->ToString() : "", run->Message);
    End();
  } else if (auto* event = dynamic_cast<Verbosa::EventNode*>(run->ReturnedNode.get())) {
    // isRunning stays true, so the script goes on at the next update without the player.
    DialogManager::Instance().RequestEvent(event->ID, event->Actor, event->Param);
  } else {
    isRunning = false;
    if (auto* line = dynamic_cast<Verbosa::SayNode*>(run->ReturnedNode.get())) OnSayNode(*line);
  }
}

bool ScriptDialog::JumpTo(const std::string& refID) {
  std::string name = blackboard->GetStringFromExpr(refID);
  // A "#id" is searched for around the StartNode of the current run, so this has to happen before
  // Adopt. If nothing is found, the old context stays.
  BehaviorTree::NodePtr node = talk && !name.empty() ? talk->FindNode(context->StartNode, name) : nullptr;
  if (node) Adopt(Verbosa::DialogExecutor::CreateContext(node));
  return node != nullptr;
}

void ScriptDialog::End() {
  isRunning = false;
  Quit();
}

void ScriptDialog::NoteTalkTime() const {
  if (talk) talk->LastTalkTime = engine::Clock::Time();
}

std::int32_t ScriptDialog::SpeakerRefID(const std::string& expression) const {
  auto number = expression.empty() ? nullptr : blackboard->GetIntFromExpr(expression);
  // An expression that gives no number also leads to 0, which SpeakerOf takes as the talker.
  return number ? number->Value : 0;
}

PhysicalObject* ScriptDialog::SpeakerOf(std::int32_t speakerRefID) const {
  return speakerRefID != 0 ? NPCManager::Instance().GetNPC(speakerRefID) : talk->actor.Get();
}
