#pragma once

#include "engine/math/Color.h"
#include "engine/math/Curve.h"
#include "engine/math/Quaternion.h"

#include <cstdint>
#include <optional>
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

// A value in a template: a text, or an element with parts. The functions throw with file and line if the value cannot
// be read as the wanted type.
class TemplateValue {
 public:
  TemplateValue(const TemplateReader& reader, pugi::xml_node_struct* place, SceneObject* object, std::string text,
                bool isElement = false)
      : reader_(&reader), place_(place), object_(object), text_(std::move(text)), isElement_(isElement) {}

  const std::string& Text() const { return text_; }
  bool Boolean() const;
  std::int64_t Integer(std::int64_t low, std::int64_t high) const;
  std::uint64_t Unsigned(std::uint64_t high) const;
  double Number() const;
  // Numbers() reads numbers that have spaces between them: at least `least` and at most `most`.
  std::vector<float> Numbers(std::size_t least, std::size_t most) const;
  Quaternion Rotation() const;
  engine::Color Color() const;
  engine::Curve Curve() const;
  // Reads "0:0 0.5:2 1:0" as a smooth curve, "linear 0:0 1:1" as one of straight lines, and "0:0:0:3 1:1:0:0" with the
  // slopes before and after each key. Returns an empty optional if the text is no curve.
  static std::optional<engine::Curve> CurveFrom(std::string_view text);
  void Calls(Event& event) const;

  // Returns the object at the path in the text. If the text names a component by its `as` attribute ("#open"), returns
  // that component and its object.
  std::pair<SceneObject*, Component*> Reference() const;

  // Returns the items of a list: the elements within, or the parts of the text between commas.
  std::vector<TemplateValue> Items() const;
  // Returns the fields of a record by name: its attributes and the elements within.
  std::vector<std::pair<std::string, TemplateValue>> Fields() const;

  [[noreturn]] void Fail(std::string_view reason) const;

 private:
  TemplateValue Element(const pugi::xml_node& element) const;

  const TemplateReader* reader_;
  pugi::xml_node_struct* place_;  // the value's own element, or the one that its text is in
  SceneObject* object_;           // the object whose component has the value
  std::string text_;
  bool isElement_;
};

}  // namespace engine
