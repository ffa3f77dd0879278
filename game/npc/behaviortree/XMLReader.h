#pragma once

#include <map>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

// Reads dialogue scripts and waypoint files. They look like XML, but a tag ends at its first ">", an attribute is
// exactly ` name="value"`, entities stay as they are written, and nothing is checked.
class XMLReader {
 public:
  struct XMLNode {
    int GetChildCount() const { return static_cast<int>(children.size()); }
    bool TryGetAttribute(std::string_view name, std::string& value) const;
    // The value of the first name that is there.
    std::string GetAttribute(std::string_view name, std::string_view secondName = {},
                             std::string_view otherwise = {}) const;
    // These throw std::invalid_argument, with the line, for a value of another kind.
    bool GetAttributeAsBool(std::string_view name, bool otherwise = false) const;
    int GetAttributeAsInt(std::string_view name, int otherwise = 0) const;
    float GetAttributeAsFloat(std::string_view name, float otherwise = 0) const;

    std::string tagName;
    std::string textValue;  // up to the first child
    int line = 1;
    XMLNode* parentNode = nullptr;
    std::vector<std::unique_ptr<XMLNode>> children;
    std::map<std::string, std::string, std::less<>> attributes;
    mutable std::set<std::string, std::less<>> asked;  // the attributes that somebody has looked at
  };

  // Throws std::invalid_argument for elements nested deeper than any file needs.
  void Parse(std::string_view text);
  // The last element of the top level; an empty one when there is none.
  const XMLNode& GetRootNode() const { return *rootNode_; }
  std::string ToString() const;
  // The elements with an attribute that nobody has looked at. For whoever checks a file once it has been used.
  std::vector<std::pair<const XMLNode*, std::string>> IgnoredAttributes() const;

 private:
  std::unique_ptr<XMLNode> rootNode_ = std::make_unique<XMLNode>();
};
