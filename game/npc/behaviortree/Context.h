#pragma once

#include "game/npc/behaviortree/Node.h"

#include <deque>

namespace BehaviorTree {

class Blackboard;

// How the node that runs at one depth stands.
struct NodeState {
  bool IsNull() const { return !node; }

  NodePtr node;
  int siblingIndex = -1;
  bool result = false;
  int yieldCount = 0;
  float waitingSince = 0;
};

// One run of a tree: all that is needed to take it up again.
class Context {
 public:
  virtual ~Context() = default;

  int CurrentDepth() const { return currentDepth_; }
  BehaviorTree::FlowControl Flow() const { return flow_; }
  NodeState& GetCurrentNodeState() { return StateAt(currentDepth_); }
  // The child that the current node ran last, with its result.
  NodeState& GetChildNodeState() { return StateAt(currentDepth_ + 1); }
  void ResetNodeStates();
  void ResetExecution(NodePtr root);

  // What a node can answer.
  FlowControl ExecuteChild(NodePtr node, int siblingIndex);
  FlowControl Yield();
  FlowControl Return(bool result);
  // The parent hears the result in the next Run.
  FlowControl ReturnAndSuspend(bool result);
  FlowControl Finish();
  FlowControl Exception(std::string message);

  std::shared_ptr<BehaviorTree::Blackboard> Blackboard;
  // The node that returned, finished or failed last, and why it failed.
  NodePtr ReturnedNode;
  std::string Message;
  // What a finished run leaves for its owner to do.
  NodePtr PendingNode;

 private:
  friend struct Executor;
  NodeState& StateAt(int depth);

  std::deque<NodeState> executionStates_;  // grows without moving
  int currentDepth_ = 0;
  FlowControl flow_ = FlowControl::Undefined;
};

struct Executor {
  static std::shared_ptr<Context> CreateContext(NodePtr root);
  // Goes on until the run yields, suspends, finishes or fails; one that is over stays over.
  static FlowControl Run(Context& context);
};

}  // namespace BehaviorTree
