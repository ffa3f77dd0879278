#pragma once

#include "game/npc/dialog/script/DialogNodes.h"

#include <map>

namespace Verbosa {

// A script that has been read. All talkers who use it share it.
struct DialogResource {
  DialogResource(std::string filename, std::shared_ptr<RootNode> root);

  const std::string Filename;
  const std::shared_ptr<RootNode> Root;
  std::vector<std::shared_ptr<InitializerNode>> Initializers;
  // Triggers and quests, the lowest priority first.
  std::vector<std::shared_ptr<TriggerNode>> Triggers;
};

// Scripts by their keys.
class DialogStorage {
 public:
  // Throws std::invalid_argument if the script cannot be read, with key and line, or if the key is already used.
  std::shared_ptr<DialogResource> LoadFromString(std::string_view textData, const std::string& key);
  std::shared_ptr<DialogResource> GetDialog(std::string_view key) const;
  bool Contains(std::string_view key) const { return resources_.contains(key); }
  void Reset() { resources_.clear(); }

 private:
  std::map<std::string, std::shared_ptr<DialogResource>, std::less<>> resources_;
};

}  // namespace Verbosa
