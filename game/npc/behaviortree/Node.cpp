/*
 * Chooses the next child of a node and the result that goes up to its parent. Sequences and
 * selectors are executed again after each child returns, and tell from the child's state where to
 * go on.
 */
#include "game/npc/behaviortree/Node.h"

#include "game/npc/behaviortree/Context.h"

namespace BehaviorTree {

FlowControl Node::Execute(Context& context) { return context.Return(true); }

void Node::AddChild(NodePtr child) {
  child->parent_ = weak_from_this();
  // Sets the depth of this child only, not of nodes already below it, so build a tree from the
  // root down.
  child->Depth = Depth + 1;
  children_.push_back(std::move(child));
}

void Node::RemoveChild(const NodePtr& child) { std::erase(children_, child); }

bool Node::FilterOut(bool result) const {
  if (OutModifier == NodeModifier::None) return result;
  return OutModifier == NodeModifier::Not ? !result : OutModifier == NodeModifier::True;
}

FlowControl SequenceNode::Execute(Context& context) {
  const NodeState& last = context.GetChildNodeState();
  if (!last.IsNull() && !last.result) return context.Return(FilterOut(false));
  // An unused state has index -1, so the first child is 0. With three children, index 2 leads to 3
  // and the sequence ends.
  int next = last.siblingIndex + 1;
  return next < GetChildCount() ? context.ExecuteChild(GetChild(next), next) : context.Return(FilterOut(true));
}

int SelectorNode::GetNextChildIndex(Context& context, bool isFirstTime) {
  int next = isFirstTime ? 0 : context.GetChildNodeState().siblingIndex + 1;
  return next < GetChildCount() ? next : -1;
}

FlowControl SelectorNode::Execute(Context& context) {
  const NodeState& last = context.GetChildNodeState();
  if (!last.IsNull() && last.result) return context.Return(FilterOut(true));
  // GetNextChildIndex() is not asked when there are no children, so overrides need not handle
  // that.
  int next = GetChildCount() > 0 ? GetNextChildIndex(context, last.IsNull()) : -1;
  return next >= 0 ? context.ExecuteChild(GetChild(next), next) : context.Return(FilterOut(false));
}

}  // namespace BehaviorTree
