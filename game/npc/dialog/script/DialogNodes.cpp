/*
 * Runs the nodes that talk, wait and log, and tells the executor through their results how to go
 * on. Lines and events suspend the run, while choices, jumps and bubble lines store themselves in
 * `PendingNode` and finish it. Waits and logs go through AskOwner() to the handlers in
 * DialogContext, except WaitForSecondsNode, which reads the script clock itself.
 */
#include "game/npc/dialog/script/DialogNodes.h"

#include "engine/math/Random.h"
#include "game/foundation/Debug.h"
#include "game/npc/behaviortree/Blackboard.h"
#include "game/npc/dialog/script/DialogContext.h"

namespace Verbosa {
namespace {

// Calls the handler that the run's owner has set for the node. Returns true if there is none.
template <class NodeType>
bool AskOwner(Context& context, DialogContext::Handler<NodeType> DialogContext::* slot, NodeType& node) {
  auto* run = dynamic_cast<DialogContext*>(&context);
  // The handler is copied, so it stays alive even if it calls ResetNodeHandlers() while it runs.
  auto handler = run ? run->*slot : nullptr;
  return !handler || handler(*run, node);
}

}  // namespace

void WaitNode::AddCondition(PropertyType property, std::string value, OperationType operation) {
  Conditions.push_back({property, std::move(value), operation});
}

std::string WaitNode::ToString() const {
  NodePtr parent = Parent();
  return fmt::format("{}[E={}] of {}", Name, EventMaskNames(EventBitMask), parent ? parent->ToString() : "");
}

FlowControl WaitNode::Execute(Context& context) {
  // A false answer is the node's result here, whereas the signal and character state nodes yield
  // on false.
  return context.Return(AskOwner(context, &DialogContext::OnWait, *this));
}

void TriggerNode::AddChild(NodePtr child) {
  // Has to come before `child` is moved. The first Wait is kept, and other nodes leave the pointer
  // null.
  if (!WaitNode) WaitNode = std::dynamic_pointer_cast<Verbosa::WaitNode>(child);
  SequenceNode::AddChild(std::move(child));
}

std::string QuestNode::ToString() const { return fmt::format("{}[Q={},P={}]", Name, ID, Phase); }

int RandNode::GetNextChildIndex(Context&, bool isFirstTime) {
  return isFirstTime ? engine::RandomRange(0, GetChildCount()) : -1;
}

FlowControl SuspendingNode::Execute(Context& context) { return context.ReturnAndSuspend(true); }

FlowControl FinishingNode::Execute(Context& context) {
  context.PendingNode = shared_from_this();
  return context.Finish();
}

FlowControl ChooseNode::Execute(Context& context) {
  // OriginText stays unchanged, so a later run can fill in new values.
  Text = context.Blackboard->GetStringFromExpr(OriginText);
  return FinishingNode::Execute(context);
}

FlowControl LogNode::Execute(Context& context) {
  // AskOwner() also returns true without a handler, so the handler is looked for first. Its answer
  // is ignored.
  if (auto* run = dynamic_cast<DialogContext*>(&context); run && run->OnLog) {
    AskOwner(context, &DialogContext::OnLog, *this);
  } else {
    Core::Debug::Log(Core::Channel::Quest, context.Blackboard->GetStringFromExpr(Value));
  }
  return context.Return(true);
}

FlowControl WaitForSecondsNode::Execute(Context& context) {
  BehaviorTree::NodeState& state = context.GetCurrentNodeState();
  if (state.yieldCount == 0) {
    state.waitingSince = Time::time();
  } else if (Time::time() - state.waitingSince > Seconds) {
    return context.Return(true);
  }
  return context.Yield();
}

FlowControl WaitForSignalNode::Execute(Context& context) {
  return AskOwner(context, &DialogContext::OnWaitForSignal, *this) ? context.Return(true) : context.Yield();
}

FlowControl WaitForCharacterStateNode::Execute(Context& context) {
  return AskOwner(context, &DialogContext::OnWaitForCharacterState, *this) ? context.Return(true) : context.Yield();
}

}  // namespace Verbosa
