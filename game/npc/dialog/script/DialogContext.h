#pragma once

#include "game/npc/behaviortree/Context.h"
#include "game/npc/dialog/script/DialogNodes.h"

#include <functional>

namespace Verbosa {

// One run of a script, from one node on. A jump is a new run.
class DialogContext final : public Context {
 public:
  template <class NodeType>
  using Handler = std::function<bool(DialogContext&, NodeType&)>;

  void ResetNodeHandlers();

  NodePtr StartNode;
  // What the run's owner decides. Without a handler a wait is over at once.
  Handler<LogNode> OnLog;
  Handler<WaitNode> OnWait;
  Handler<WaitForCharacterStateNode> OnWaitForCharacterState;
  Handler<WaitForSignalNode> OnWaitForSignal;
};

namespace DialogExecutor {

// It needs a blackboard before it is run.
std::shared_ptr<DialogContext> CreateContext(NodePtr root);
// ReturnAndSuspend: the returned node is a line or an event. Finish: the pending node, if any, is a choice, a jump or
// a bubble's line. Yield: it waits. Exception: see the message.
FlowControl Run(DialogContext& context);
// The first dialogue, bubble talk, Seq or Rand of that ID, depth first.
NodePtr FindNode(const NodePtr& root, std::string_view id);

}  // namespace DialogExecutor

// The time that scripts wait by, in seconds: the game's, until another is set.
namespace Time {
void SetTimeGetter(std::function<float()> currentTimeGetter);
float time();
}  // namespace Time

}  // namespace Verbosa
