#pragma once

#include "game/npc/behaviortree/Context.h"
#include "game/npc/dialog/script/DialogNodes.h"

#include <functional>

namespace Verbosa {

// One run of a script, which begins at `StartNode`. A jump starts a new run.
class DialogContext final : public Context {
 public:
  template <class NodeType>
  using Handler = std::function<bool(DialogContext&, NodeType&)>;

  void ResetNodeHandlers();

  NodePtr StartNode;
  // Called when the run comes to a node of this type. The run's owner sets these handlers. Without a handler, a wait
  // ends at once.
  Handler<LogNode> OnLog;
  Handler<WaitNode> OnWait;
  Handler<WaitForCharacterStateNode> OnWaitForCharacterState;
  Handler<WaitForSignalNode> OnWaitForSignal;
};

namespace DialogExecutor {

// Set the context's blackboard before running it.
std::shared_ptr<DialogContext> CreateContext(NodePtr root);
// Runs the script until its owner has to act:
// ReturnAndSuspend: `ReturnedNode` is a line or an event.
// Finish: `PendingNode` is a choice, a jump, a bubble's line, or nullptr.
// Yield: the script waits.
// Exception: `Message` tells what is wrong.
FlowControl Run(DialogContext& context);
// Returns the first Dialog, BubbleTalk, Seq or Rand node with this ID, depth first, or nullptr.
NodePtr FindNode(const NodePtr& root, std::string_view id);

}  // namespace DialogExecutor

// The clock for scripts that wait, in seconds. It is the game's clock until SetTimeGetter() is called.
namespace Time {
void SetTimeGetter(std::function<float()> currentTimeGetter);
float time();
}  // namespace Time

}  // namespace Verbosa
