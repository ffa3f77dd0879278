/*
 * Creates and runs script contexts, looks up jump targets in a node tree, and supplies the clock
 * that timed waits read.
 */
#include "game/npc/dialog/script/DialogContext.h"

#include "engine/platform/time/Clock.h"

namespace Verbosa {

// Shared by the whole program. While it is empty, time() reads the engine's clock.
static std::function<float()> timeGetter;

void DialogContext::ResetNodeHandlers() {
  OnLog = nullptr;
  OnWait = nullptr;
  OnWaitForCharacterState = nullptr;
  OnWaitForSignal = nullptr;
}

std::shared_ptr<DialogContext> DialogExecutor::CreateContext(NodePtr root) {
  auto context = std::make_shared<DialogContext>();
  // Needs `root` intact, so it has to come before the move below.
  context->ResetExecution(root);
  context->StartNode = std::move(root);
  return context;
}

FlowControl DialogExecutor::Run(DialogContext& context) { return BehaviorTree::Executor::Run(context); }

NodePtr DialogExecutor::FindNode(const NodePtr& root, std::string_view id) {
  if (!root) return nullptr;
  // JumpTarget does not derive from Node, so it takes a dynamic_cast to cross from one base to the
  // other.
  if (auto* target = dynamic_cast<JumpTarget*>(root.get()); target && target->ID == id) return root;
  for (const NodePtr& child : root->Children()) {
    if (NodePtr found = FindNode(child, id)) return found;
  }
  return nullptr;
}

void Time::SetTimeGetter(std::function<float()> currentTimeGetter) { timeGetter = std::move(currentTimeGetter); }
float Time::time() { return timeGetter ? timeGetter() : static_cast<float>(engine::Clock::Time()); }

}  // namespace Verbosa
