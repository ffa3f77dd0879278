/*
 * Turns the text of a script into a shared DialogResource and keeps it under its key.
 * LoadFromString has DialogReader build the tree, the constructor picks the initializers and
 * triggers out of the root's children, and GetDialog later hands out the same object.
 */
#include "game/npc/dialog/script/DialogResource.h"

#include "engine/platform/formats/Unicode.h"
#include "game/foundation/Debug.h"
#include "game/npc/dialog/script/DialogReader.h"
#include "game/text/NumberExtensions.h"

#include <algorithm>

namespace Verbosa {

DialogResource::DialogResource(std::string filename, std::shared_ptr<RootNode> root)
    : Filename(std::move(filename)), Root(std::move(root)) {
  for (const NodePtr& entry : Root->Children()) {
    if (auto initializer = std::dynamic_pointer_cast<InitializerNode>(entry)) Initializers.push_back(initializer);
    auto trigger = std::dynamic_pointer_cast<TriggerNode>(entry);
    // A trigger is listed if its Wait is its first child; otherwise it stays in the tree without
    // being listed.
    if (trigger && trigger->WaitNode && trigger->GetChild(0) == trigger->WaitNode) Triggers.push_back(trigger);
  }
  // Being stable, the sort keeps triggers of equal priority in the order of the script.
  std::ranges::stable_sort(Triggers, {}, &TriggerNode::Priority);
}

std::shared_ptr<DialogResource> DialogStorage::LoadFromString(std::string_view textData, const std::string& key) {
  if (Contains(key)) throw std::invalid_argument(fmt::format("The script {} has been read already", key));
  std::shared_ptr<RootNode> root;
  try {
    DialogReader(key).Read(textData, root);
  } catch (const std::invalid_argument& error) {
    throw std::invalid_argument(fmt::format("{}, {}", key, error.what()));
  }
  Core::Debug::Log(Core::Channel::Quest, "[CCCCCC]    | {} ({})[-]", key,
                   ToNumberString(engine::Unicode::Decode(textData).size()));
  // Stored last, so a script that fails to parse leaves its key free.
  return resources_[key] = std::make_shared<DialogResource>(key, root);
}

std::shared_ptr<DialogResource> DialogStorage::GetDialog(std::string_view key) const {
  if (auto found = resources_.find(key); found != resources_.end()) return found->second;
  QCon::LogWarning("Cannot find dialog resource (@GetDialog): Key={}", key);
  return nullptr;
}

}  // namespace Verbosa
