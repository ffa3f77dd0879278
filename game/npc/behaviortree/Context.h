#pragma once

#include "game/npc/behaviortree/Node.h"

#include <deque>

namespace BehaviorTree {

class Blackboard;

// The state of the node that runs at one depth of the tree.
struct NodeState {
  bool IsNull() const { return !node; }

  NodePtr node;
  int siblingIndex = -1;
  bool result = false;
  int yieldCount = 0;
  float waitingSince = 0;
};

// One run of a tree, with all that is needed to continue it later.
class Context {
 public:
  virtual ~Context() = default;

  int CurrentDepth() const { return currentDepth_; }
  BehaviorTree::FlowControl Flow() const { return flow_; }
  NodeState& GetCurrentNodeState() { return StateAt(currentDepth_); }
  // Returns the state of the child that the current node ran last, including the child's result.
  NodeState& GetChildNodeState() { return StateAt(currentDepth_ + 1); }
  void ResetNodeStates();
  void ResetExecution(NodePtr root);

  // Node::Execute() returns the result of one of these.
  FlowControl ExecuteChild(NodePtr node, int siblingIndex);
  FlowControl Yield();
  FlowControl Return(bool result);
  // Returns `result` to the parent, but only in the next Run().
  FlowControl ReturnAndSuspend(bool result);
  FlowControl Finish();
  FlowControl Exception(std::string message);

  std::shared_ptr<BehaviorTree::Blackboard> Blackboard;
  // The node that returned, finished or failed last, and the message if it failed.
  NodePtr ReturnedNode;
  std::string Message;
  // When the run has finished: the node that the run's owner still has to act on, or nullptr.
  NodePtr PendingNode;

 private:
  friend struct Executor;
  NodeState& StateAt(int depth);

  std::deque<NodeState> executionStates_;  // a deque, because references to its elements stay valid when it grows
  int currentDepth_ = 0;
  FlowControl flow_ = FlowControl::Undefined;
};

struct Executor {
  static std::shared_ptr<Context> CreateContext(NodePtr root);
  // Runs the tree until it yields, suspends, finishes or fails. A run that has finished or failed does not start again.
  static FlowControl Run(Context& context);
};

}  // namespace BehaviorTree
