/*
 * Reads a simple form of XML into a tree of elements and gives typed access to their attributes.
 * Parse() goes through the text once from tag to tag, with `open` as the current place in the
 * tree, and keeps each element's line for error messages. Reading an attribute notes its name in
 * `asked`, so IgnoredAttributes() is only meaningful after the tree has been used. An absent
 * attribute gives the default, while a malformed number or truth value throws.
 */
#include "game/npc/behaviortree/XMLReader.h"

#include "game/design/ParseNumber.h"
#include "game/foundation/Trim.h"
#include "game/npc/behaviortree/ScriptText.h"

#include <fmt/format.h>

#include <algorithm>
#include <utility>

namespace {

using XMLNode = XMLReader::XMLNode;
constexpr auto kNowhere = std::string_view::npos;
// Bounds the recursion of DumpChildren() and CollectIgnored() over the finished tree.
constexpr int kDeepestElement = 64;

std::unique_ptr<XMLNode> ElementOf(std::string_view tag) {
  auto element = std::make_unique<XMLNode>();
  element->tagName = tag.substr(0, tag.find(' '));
  // An attribute's name is the last word before the equals sign. In npc id="7" hp="40" the second
  // round starts at the quote that closed 7 and finds hp after the blank. A repeated name
  // overwrites the earlier value.
  for (std::size_t from = 0, equals; (equals = tag.find("=\"", from)) != kNowhere;) {
    std::size_t end = tag.find('"', equals + 2);
    if (end == kNowhere) break;
    std::string_view before = tag.substr(from, equals - from);
    element->attributes[std::string(before.substr(before.rfind(' ') + 1))] = tag.substr(equals + 2, end - equals - 2);
    from = end;
  }
  return element;
}

[[noreturn]] void RefuseAttribute(const XMLNode& node, std::string_view name, std::string_view wanted) {
  throw std::invalid_argument(fmt::format("line {}: {}=\"{}\" of {} is not {}", node.line, name,
                                          node.GetAttribute(name), node.tagName, wanted));
}

template <class T>
T NumberAttribute(const XMLNode& node, std::string_view name, T number) {
  std::string text;
  // `number` comes in as the default and is returned untouched if the attribute is absent.
  if (node.TryGetAttribute(name, text) && !TryParseNumber(text, number)) RefuseAttribute(node, name, "a number");
  return number;
}

void DumpChildren(const XMLNode& node, std::size_t marks, std::string& dump) {
  for (auto& child : node.children) {
    dump += fmt::format("{} {} [{}] ", std::string(marks, '>'), child->tagName, child->textValue);
    for (auto& [name, value] : child->attributes) dump += fmt::format("<{}: {}> ", name, value);
    dump += '\n';
    DumpChildren(*child, marks + 1, dump);
  }
}

void CollectIgnored(const XMLNode& node, std::vector<std::pair<const XMLNode*, std::string>>& ignored) {
  for (auto& [name, value] : node.attributes) {
    if (!node.asked.contains(name)) ignored.emplace_back(&node, name);
  }
  for (auto& child : node.children) CollectIgnored(*child, ignored);
}

}  // namespace

void XMLReader::Parse(std::string_view text) {
  // An empty element serves as the root of a text without elements.
  rootNode_ = std::make_unique<XMLNode>();
  XMLNode* open = nullptr;
  int depth = 0, line = 1;
  std::size_t counted = 0;
  for (std::size_t end = 0, start;
       (start = text.find('<', end)) != kNowhere && (end = text.find('>', start)) != kNowhere;) {
    std::string_view tag = text.substr(start + 1, end - start - 1);
    if (tag.starts_with('?') || tag.starts_with('!')) continue;
    if (tag.starts_with('/')) {
      // Goes up one level whatever name the closing tag has. With nothing open, the tag is
      // ignored.
      if (open) open = open->parentNode, depth--;
      continue;
    }
    bool closed = tag.ends_with('/');
    std::unique_ptr<XMLNode> made = ElementOf(tag.substr(0, tag.size() - closed));
    XMLNode& element = *made;
    // Counts the line breaks since the previous element only, so that no part of the text is
    // counted twice.
    line += std::count(text.begin() + std::exchange(counted, start), text.begin() + start, '\n');
    element.line = line;
    // With nothing open, the element becomes the root and replaces an earlier one.
    element.parentNode = open;
    (open ? open->children.emplace_back() : rootNode_) = std::move(made);
    if (closed) continue;
    // The 65th element open at once throws. Elements that close themselves do not count.
    if (++depth > kDeepestElement) throw std::invalid_argument(fmt::format("line {}: nested too deeply", line));
    // Only the text before the next tag is kept; text after a child element is not stored.
    if (std::size_t next = text.find('<', end); next != kNowhere) {
      element.textValue = Trim(text.substr(end + 1, next - end - 1));
    }
    open = &element;
  }
}

std::string XMLReader::ToString() const {
  std::string dump = ">XML: " + rootNode_->tagName + "\n";
  DumpChildren(*rootNode_, 2, dump);
  return dump;
}

std::vector<std::pair<const XMLNode*, std::string>> XMLReader::IgnoredAttributes() const {
  std::vector<std::pair<const XMLNode*, std::string>> ignored;
  CollectIgnored(*rootNode_, ignored);
  return ignored;
}

bool XMLNode::TryGetAttribute(std::string_view name, std::string& value) const {
  // Noted before the search, so a name counts as asked for even if this element lacks it.
  asked.emplace(name);
  auto found = attributes.find(name);
  value = found == attributes.end() ? "" : found->second;
  return found != attributes.end();
}

std::string XMLNode::GetAttribute(std::string_view name, std::string_view secondName,
                                  std::string_view otherwise) const {
  std::string value;
  // If both names are present, the second is not asked for here and can show up among the ignored
  // attributes.
  if (TryGetAttribute(name, value) || (!secondName.empty() && TryGetAttribute(secondName, value))) return value;
  return std::string(otherwise);
}

bool XMLNode::GetAttributeAsBool(std::string_view name, bool otherwise) const {
  std::string text;
  if (!TryGetAttribute(name, text)) return otherwise;
  std::optional<bool> truth = BehaviorTree::ParseTruth(text);
  if (!truth) RefuseAttribute(*this, name, "true or false");
  return *truth;
}

int XMLNode::GetAttributeAsInt(std::string_view name, int otherwise) const {
  return NumberAttribute(*this, name, otherwise);
}

float XMLNode::GetAttributeAsFloat(std::string_view name, float otherwise) const {
  return NumberAttribute(*this, name, otherwise);
}
