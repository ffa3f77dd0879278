/*
 * Runs a tree with a stack of node states in place of recursion, so a run can stop in the middle
 * and go on later. A node calls one of the context's functions, which records the next step; Run()
 * then moves the depth accordingly and executes the node found there. A context needs
 * ResetExecution() before its first Run(), as CreateContext() does.
 */
#include "game/npc/behaviortree/Context.h"

namespace BehaviorTree {

NodeState& Context::StateAt(int depth) {
  if (depth >= std::ssize(executionStates_)) executionStates_.resize(depth + 1);
  return executionStates_.at(depth);
}

void Context::ResetNodeStates() {
  // At depth -1 the child slot is slot 0, so ExecuteChild() can place the root like any other
  // child.
  currentDepth_ = -1;
  flow_ = FlowControl::Undefined;
  for (NodeState& state : executionStates_) state = {};
}

void Context::ResetExecution(NodePtr root) {
  ResetNodeStates();
  ExecuteChild(std::move(root), 0);
}

FlowControl Context::ExecuteChild(NodePtr node, int siblingIndex) {
  GetChildNodeState() = {std::move(node), siblingIndex};
  return flow_ = FlowControl::ExecuteChild;
}

FlowControl Context::Yield() {
  GetCurrentNodeState().yieldCount++;
  return flow_ = FlowControl::Yield;
}

FlowControl Context::Return(bool result) {
  ReturnedNode = GetCurrentNodeState().node;
  GetCurrentNodeState().result = result;
  // Empties the slot below, or the next node at this depth would take the old child for its own
  // and continue after it.
  GetChildNodeState() = {};
  return flow_ = FlowControl::Return;
}

FlowControl Context::ReturnAndSuspend(bool result) {
  Return(result);
  return flow_ = FlowControl::ReturnAndSuspend;
}

FlowControl Context::Finish() {
  ReturnedNode = GetCurrentNodeState().node;
  return flow_ = FlowControl::Finish;
}

FlowControl Context::Exception(std::string message) {
  ReturnedNode = currentDepth_ < 0 ? nullptr : GetCurrentNodeState().node;
  Message = std::move(message);
  return flow_ = FlowControl::Exception;
}

std::shared_ptr<Context> Executor::CreateContext(NodePtr root) {
  auto context = std::make_shared<Context>();
  context->ResetExecution(std::move(root));
  return context;
}

FlowControl Executor::Run(Context& context) {
  FlowControl flow = context.flow_;
  // Yield runs the same node again, while a suspended return now moves up to the parent.
  if (flow == FlowControl::Yield) flow = FlowControl::ExecuteCurrent;
  if (flow == FlowControl::ReturnAndSuspend) flow = FlowControl::Return;
  for (;;) {
    switch (flow) {
      case FlowControl::Return:
        // The root has no parent to return to; its result stays in the state at depth 0.
        if (context.currentDepth_ == 0) return context.Finish();
        context.currentDepth_--;
        break;
      case FlowControl::ExecuteChild:
        context.currentDepth_++;
        break;
      case FlowControl::ExecuteCurrent:
        break;
      case FlowControl::Undefined:
        return context.Exception("The run has no next step.");
      default:
        return flow;
    }
    NodePtr node = context.GetCurrentNodeState().node;
    flow = node ? node->Execute(context) : FlowControl::Undefined;
  }
}

}  // namespace BehaviorTree
