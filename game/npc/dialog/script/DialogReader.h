#pragma once

#include "game/npc/behaviortree/XMLReader.h"
#include "game/npc/dialog/script/DialogNodes.h"

namespace Verbosa {

// Reads a script into a tree of nodes. assets/README.md tells how scripts are written. An element in a place where it
// is not allowed is skipped, and logged with file and line.
class DialogReader {
 public:
  explicit DialogReader(std::string filename = {}) : filename_(std::move(filename)) {}

  // Appends the script's blocks to `root`, which is created if it is nullptr. Throws std::invalid_argument if an
  // attribute should be a number or a truth value and is not.
  void Read(std::string_view xmlData, std::shared_ptr<RootNode>& root);
  void Read(const XMLReader& reader, std::shared_ptr<RootNode>& root);

 private:
  using Element = XMLReader::XMLNode;
  // The kind of block that an element is in, as a bit.
  using EntryKind = unsigned;

  void CreateInitializerNode(Node& root, const Element& element);
  void CreateTriggerNode(Node& root, const Element& element);
  void CreateQuestNode(Node& root, const Element& element);
  void CreateDialogNode(Node& root, const Element& element);
  void CreateBubbleTalkNode(Node& root, const Element& element);
  // Returns false if the trigger has no Wait and was left out.
  bool ReadTrigger(Node& root, const std::shared_ptr<TriggerNode>& trigger, const Element& element);
  void ReadGroup(Node& parent, const NodePtr& group, const Element& element, EntryKind entry);

  // Both return false if the element is unknown, or not allowed in this kind of block.
  bool CreateLeafNodes(Node& parent, const Element& element, EntryKind entry);
  bool CreateGroupNodes(Node& parent, const Element& element, EntryKind entry);
  void CreateWaitNode(Node& parent, const Element& element);
  void CreateChooseNode(Node& parent, const Element& element);
  void CreateSetNode(Node& parent, const Element& element);

  std::string At(const Element& element, std::string_view message) const;
  void PrintUnknownNode(const Element& element, std::string_view funcName) const;

  const std::string filename_;
};

}  // namespace Verbosa
