#pragma once

#include "engine/platform/formats/Xml.h"

#include <pugixml.hpp>

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {

class Component;
class SceneObject;
class Template;

// Reads one template. Creates all objects and components first and reads their fields afterwards, because a field may
// refer to any of them.
class TemplateReader {
 public:
  TemplateReader(std::string_view xml, const std::string& fileName);
  std::shared_ptr<Template> Read();

  // For TemplateValue, which reads the values of fields. Material and mesh files are read with these functions, too.
  pugi::xml_node Root() const { return file_.Root(); }
  std::pair<SceneObject*, Component*> Find(std::string_view path, SceneObject* from, const pugi::xml_node& place) const;
  [[noreturn]] void Fail(const pugi::xml_node& place, std::string_view reason) const { file_.Fail(place, reason); }

 private:
  struct Unread {
    Component* Who;
    pugi::xml_node Element;
  };

  SceneObject* MakeObject(const pugi::xml_node& element);
  void ReadObject(const pugi::xml_node& element, SceneObject& object);
  void ReadChildren(const pugi::xml_node& element, SceneObject& object, bool isCopy);
  void ReadPart(const pugi::xml_node& element, SceneObject& copy);
  void ReadAttributes(const pugi::xml_node& element, SceneObject& object, std::string_view own);
  // If `isCopy` is true, `object` is a copy of another template. The first element of a type then changes the first
  // component of that type, and so on; elements for which no component is left add new ones.
  void ReadComponent(const pugi::xml_node& element, SceneObject& object, bool isCopy,
                     std::map<std::string, std::size_t>& counts);
  void ReadFields(const Unread& unread);

  XmlFile file_;
  std::shared_ptr<Template> template_;
  std::vector<Unread> unread_;
  std::map<std::string, Component*, std::less<>> named_;
};

}  // namespace engine
