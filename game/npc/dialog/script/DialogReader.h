#pragma once

#include "game/npc/behaviortree/XMLReader.h"
#include "game/npc/dialog/script/DialogNodes.h"

namespace Verbosa {

// Makes a script's tree of nodes; assets/README.md tells how scripts are written. An element that is not allowed where
// it stands is reported, with file and line, and skipped.
class DialogReader {
 public:
  explicit DialogReader(std::string filename = {}) : filename_(std::move(filename)) {}

  // Appends the entries to the root, which is made when there is none. Throws std::invalid_argument for a number or a
  // truth value that is none.
  void Read(std::string_view xmlData, std::shared_ptr<RootNode>& root);
  void Read(const XMLReader& reader, std::shared_ptr<RootNode>& root);

 private:
  using Element = XMLReader::XMLNode;
  // The kind of the entry that an element stands in, as a bit.
  using EntryKind = unsigned;

  void CreateInitializerNode(Node& root, const Element& element);
  void CreateTriggerNode(Node& root, const Element& element);
  void CreateQuestNode(Node& root, const Element& element);
  void CreateDialogNode(Node& root, const Element& element);
  void CreateBubbleTalkNode(Node& root, const Element& element);
  // False when it has no Wait and was left out.
  bool ReadTrigger(Node& root, const std::shared_ptr<TriggerNode>& trigger, const Element& element);
  void ReadGroup(Node& parent, const NodePtr& group, const Element& element, EntryKind entry);

  // Each tells whether it knew the element.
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
