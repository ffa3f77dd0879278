#pragma once

#include "engine/math/Color.h"
#include "engine/math/Curve.h"
#include "engine/math/Quaternion.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace pugi {
class xml_node;
struct xml_node_struct;
}  // namespace pugi

namespace engine {

class Component;
class Event;
class SceneObject;
class TemplateReader;

// A value as a template writes it: a text, or an element with parts. What cannot be read throws with file and line.
class Written {
 public:
  Written(const TemplateReader& reader, pugi::xml_node_struct* place, SceneObject* object, std::string text,
          bool isElement = false)
      : reader_(&reader), place_(place), object_(object), text_(std::move(text)), isElement_(isElement) {}

  const std::string& Text() const { return text_; }
  bool Boolean() const;
  std::int64_t Integer(std::int64_t low, std::int64_t high) const;
  std::uint64_t Unsigned(std::uint64_t high) const;
  double Number() const;
  // So many numbers with spaces between them.
  std::vector<float> Numbers(std::size_t least, std::size_t most) const;
  Quaternion Rotation() const;
  engine::Color Color() const;
  engine::Curve Curve() const;
  void Calls(Event& event) const;

  // What the text refers to: an object by its path, and when it is a component that was given a name of its own
  // ("#open"), that one too.
  std::pair<SceneObject*, Component*> Reference() const;

  // The items of a list: the elements within, or the parts of the text between commas.
  std::vector<Written> Items() const;
  // A record: its attributes and the elements within, by name.
  std::vector<std::pair<std::string, Written>> Fields() const;

  [[noreturn]] void Fail(std::string_view reason) const;

 private:
  Written Element(const pugi::xml_node& element) const;

  const TemplateReader* reader_;
  pugi::xml_node_struct* place_;  // the element that it is, or stands in
  SceneObject* object_;           // whose component it belongs to
  std::string text_;
  bool isElement_;
};

}  // namespace engine
