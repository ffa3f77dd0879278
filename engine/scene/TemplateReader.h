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

// Reads one template. First come all objects and components, then their fields, which may refer to any of them.
class TemplateReader {
 public:
  TemplateReader(std::string_view xml, const std::string& fileName);
  std::shared_ptr<Template> Read();

  // For the values within, and for other files whose values are written in the same way.
  pugi::xml_node Root() const { return file_.Root(); }
  std::pair<SceneObject*, Component*> Find(std::string_view path, SceneObject* from, const pugi::xml_node& place) const;
  [[noreturn]] void Fail(const pugi::xml_node& place, const std::string& reason) const;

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
  // With isCopy, the elements of a type change its components of that type in order before they add new ones.
  void ReadComponent(const pugi::xml_node& element, SceneObject& object, bool isCopy,
                     std::map<std::string, std::size_t>& counts);
  void ReadFields(const Unread& unread);

  XmlFile file_;
  std::shared_ptr<Template> template_;
  std::vector<Unread> unread_;
  std::map<std::string, Component*, std::less<>> named_;
};

}  // namespace engine
