#pragma once

#include <map>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

// Reads dialogue scripts and waypoint files. They look like XML, but a tag ends at its first ">", an attribute is
// exactly ` name="value"`, entities are not decoded, and nothing is validated.
class XMLReader {
 public:
  struct XMLNode {
    int GetChildCount() const { return static_cast<int>(children.size()); }
    bool TryGetAttribute(std::string_view name, std::string& value) const;
    // Returns the attribute `name`. If there is none, returns the attribute `secondName`, or else `otherwise`.
    std::string GetAttribute(std::string_view name, std::string_view secondName = {},
                             std::string_view otherwise = {}) const;
    // These throw std::invalid_argument, with the line number, if the value is of another type.
    bool GetAttributeAsBool(std::string_view name, bool otherwise = false) const;
    int GetAttributeAsInt(std::string_view name, int otherwise = 0) const;
    float GetAttributeAsFloat(std::string_view name, float otherwise = 0) const;

    std::string tagName;
    std::string textValue;  // the text up to the next tag
    int line = 1;
    XMLNode* parentNode = nullptr;
    std::vector<std::unique_ptr<XMLNode>> children;
    std::map<std::string, std::string, std::less<>> attributes;
    mutable std::set<std::string, std::less<>> asked;  // names of the attributes that have been looked up
  };

  // Throws std::invalid_argument if elements are nested too deeply.
  void Parse(std::string_view text);
  // Returns the last element of the top level, or an empty element if there is none.
  const XMLNode& GetRootNode() const { return *rootNode_; }
  std::string ToString() const;
  // Returns the attributes that have never been looked up, with their elements. A checker calls this after a file has
  // been used, to find misspelt attributes.
  std::vector<std::pair<const XMLNode*, std::string>> IgnoredAttributes() const;

 private:
  std::unique_ptr<XMLNode> rootNode_ = std::make_unique<XMLNode>();
};
