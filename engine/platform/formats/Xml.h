#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace pugi {
class xml_document;
class xml_node;
}  // namespace pugi

namespace engine {

// An XML text that knows the lines of its elements. The elements are read with pugixml.
class XmlFile {
 public:
  // Throws std::runtime_error with the name, the line and the reason if the text is not XML. `name` is only used in
  // messages.
  XmlFile(std::string_view text, std::string name);
  ~XmlFile();
  XmlFile(XmlFile&&) noexcept;
  XmlFile& operator=(XmlFile&&) noexcept;
  // Also throws if there is no such file.
  static XmlFile Load(const std::string& path);

  // The outermost element.
  pugi::xml_node Root() const;
  int Line(const pugi::xml_node& node) const;
  // Returns the name and the line, as in "Farm.xml:12", for the beginning of a message.
  std::string Place(const pugi::xml_node& node) const;
  // Throws std::runtime_error with the place and the reason.
  [[noreturn]] void Fail(const pugi::xml_node& node, std::string_view reason) const;

 private:
  std::unique_ptr<pugi::xml_document> document_;
  std::string name_;
  std::vector<std::size_t> lines_;
};

}  // namespace engine
