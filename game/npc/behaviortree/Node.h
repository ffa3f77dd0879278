#pragma once

#include "engine/scene/EnumTable.h"

#include <memory>
#include <string>
#include <vector>

namespace BehaviorTree {

class Context;
class Node;
using NodePtr = std::shared_ptr<Node>;

// What a node wants the executor to do next.
enum class FlowControl { Undefined, Yield, Return, ReturnAndSuspend, ExecuteChild, ExecuteCurrent, Finish, Exception };
ENUM_NAMES(FlowControl, Undefined, Yield, Return, ReturnAndSuspend, ExecuteChild, ExecuteCurrent, Finish, Exception)

// Changes the result that a node with children returns to its parent.
enum class NodeModifier { None, True, False, Not };
ENUM_NAMES(NodeModifier, None, True, False, Not)

// A step of a script. Nodes keep no state of a run: that is in the run's Context, so that one tree can have many runs
// at once.
class Node : public std::enable_shared_from_this<Node> {
 public:
  explicit Node(std::string name) : Name(std::move(name)) {}
  virtual ~Node() = default;

  virtual std::string ToString() const { return Name; }
  // Runs the node, and returns what one of the context's functions returned. A plain Node succeeds at once.
  virtual FlowControl Execute(Context& context);
  virtual void AddChild(NodePtr child);
  void RemoveChild(const NodePtr& child);

  NodePtr Parent() const { return parent_.lock(); }
  const std::vector<NodePtr>& Children() const { return children_; }
  NodePtr GetChild(int index) const { return children_.empty() ? nullptr : children_.at(index); }
  int GetChildCount() const { return static_cast<int>(children_.size()); }
  bool FilterOut(bool result) const;

  const std::string Name;
  NodeModifier OutModifier = NodeModifier::None;
  int Depth = -1;

 private:
  std::weak_ptr<Node> parent_;
  std::vector<NodePtr> children_;
};

// Runs its children in order until one fails.
class SequenceNode : public Node {
 public:
  explicit SequenceNode(std::string name = "SequenceNode") : Node(std::move(name)) {}
  FlowControl Execute(Context& context) override;
};

// Runs its children in order until one succeeds.
class SelectorNode : public Node {
 public:
  explicit SelectorNode(std::string name = "SelectorNode") : Node(std::move(name)) {}
  FlowControl Execute(Context& context) override;
  // Returns -1 if no child is left to try.
  virtual int GetNextChildIndex(Context& context, bool isFirstTime);
};

}  // namespace BehaviorTree
