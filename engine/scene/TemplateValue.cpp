/*
 * Turns the text of an attribute or element into typed values such as numbers, colours, curves,
 * references and calls. Each value keeps its text, the element it came from and the object where
 * relative paths start. Mistakes go to Fail, which never returns, so the code after a check can
 * rely on it. Items and Fields split a value into smaller ones that are read in the same way.
 * Values point to the reader and into its XML, so they must not outlive them.
 */
#include "engine/scene/TemplateValue.h"

#include "engine/scene/ComponentType.h"
#include "engine/scene/Declarations.h"
#include "engine/scene/Event.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/TemplateReader.h"

#include <fmt/format.h>

#include <charconv>
#include <cmath>

namespace engine {
namespace {

constexpr std::string_view kSpace = " \t\r\n";

std::string_view Trim(std::string_view text) {
  auto first = text.find_first_not_of(kSpace);
  // Blank text has to end here, because substr would throw if it were given npos as the start.
  if (first == text.npos) return {};
  return text.substr(first, text.find_last_not_of(kSpace) - first + 1);
}

// Returns the part of `text` before the first of the `marks`, or all of it if it has none. Removes that part and the
// mark from `text`.
std::string_view TakeUntil(std::string_view& text, std::string_view marks) {
  // With the mark ',' the text "a,b" yields "a" and leaves "b". Both "a" and "a," yield "a" and
  // leave nothing, so callers cannot tell these two apart.
  auto end = text.find_first_of(marks);
  std::string_view taken = text.substr(0, end);
  text = end == text.npos ? std::string_view() : text.substr(end + 1);
  return taken;
}

// Accepts the text only if the number fills it completely: "12px", " 12", "+12" and empty text all
// fail, and so does a number too large for T. The result does not depend on the locale.
template <class T>
bool ReadNumber(std::string_view text, T& value) {
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
  return error == std::errc() && end == text.data() + text.size();
}

}  // namespace

// The message starts with the text in quotes, so a reason must continue that sentence, as in
// "'abc' is no number".
void TemplateValue::Fail(std::string_view reason) const {
  reader_->Fail(pugi::xml_node(place_), fmt::format("'{}' {}", text_, reason));
}

bool TemplateValue::Boolean() const {
  if (text_ != "true" && text_ != "false") Fail("is neither true nor false");
  return text_ == "true";
}

std::int64_t TemplateValue::Integer(std::int64_t low, std::int64_t high) const {
  std::int64_t value = 0;
  if (!ReadNumber(text_, value)) Fail("is no whole number");
  if (value < low || value > high) Fail(fmt::format("is not between {} and {}", low, high));
  return value;
}

// A minus sign fails already in ReadNumber, because from_chars does not accept one for unsigned
// types.
std::uint64_t TemplateValue::Unsigned(std::uint64_t high) const {
  std::uint64_t value = 0;
  if (!ReadNumber(text_, value)) Fail("is no whole number from 0 up");
  if (value > high) Fail(fmt::format("is not between 0 and {}", high));
  return value;
}

double TemplateValue::Number() const {
  double value = 0;
  // from_chars also reads "inf" and "nan", so these have to be refused separately.
  if (!ReadNumber(text_, value) || !std::isfinite(value)) Fail("is no number");
  return value;
}

std::vector<float> TemplateValue::Numbers(std::size_t least, std::size_t most) const {
  std::vector<float> numbers;
  // TakeUntil removes a single space; Trim then skips the others, so "1   2" gives two numbers and
  // no empty one between them. Blank text gives none, which passes only if `least` is 0.
  for (std::string_view rest = Trim(text_); !rest.empty(); rest = Trim(rest)) {
    float value = 0;
    if (!ReadNumber(TakeUntil(rest, kSpace), value) || !std::isfinite(value)) Fail("does not consist of numbers");
    numbers.push_back(value);
  }
  if (numbers.size() < least || numbers.size() > most) {
    std::string wanted = least == most ? std::to_string(least) : fmt::format("{} to {}", least, most);
    Fail(fmt::format("has {} numbers instead of {}", numbers.size(), wanted));
  }
  return numbers;
}

Quaternion TemplateValue::Rotation() const {
  auto numbers = Numbers(3, 3);
  return Quaternion::FromAngles({numbers[0], numbers[1], numbers[2]});
}

engine::Color TemplateValue::Color() const {
  if (!text_.starts_with('#')) {
    auto numbers = Numbers(3, 4);
    // Without a fourth number the colour is opaque, with alpha 1.
    return {numbers[0], numbers[1], numbers[2], numbers.size() == 4 ? numbers[3] : 1};
  }
  std::optional<engine::Color> color = engine::Color::FromHex(std::string_view(text_).substr(1));
  if (!color) Fail("is no colour: #RRGGBB, #RRGGBBAA, or three or four numbers from 0 to 1");
  return *color;
}

engine::Curve TemplateValue::Curve() const {
  std::optional<engine::Curve> curve = CurveFrom(text_);
  if (!curve) Fail("is no curve: a key is time:value or time:value:in:out");
  return *curve;
}

// Returns nothing on a mistake instead of calling Fail, so it works without a reader; Curve() adds
// the message. In "linear 0:0 1:5" the word chooses straight lines between two keys, (0, 0) and
// (1, 5).
std::optional<engine::Curve> TemplateValue::CurveFrom(std::string_view text) {
  std::string_view rest = Trim(text);
  bool isLinear = rest.starts_with("linear");
  if (isLinear) rest.remove_prefix(6);
  bool hasSlopes = false;
  std::vector<engine::Curve::Key> keys;
  for (rest = Trim(rest); !rest.empty(); rest = Trim(rest)) {
    std::string_view key = TakeUntil(rest, kSpace);
    float numbers[4] = {};
    int count = 0;
    while (!key.empty()) {
      // Checked before the write, because a fifth number would land behind the end of the array.
      if (count == 4) return std::nullopt;
      float& number = numbers[count++];
      if (!ReadNumber(TakeUntil(key, ":"), number) || !std::isfinite(number)) return std::nullopt;
    }
    // Slopes come in pairs, so a key with one or three numbers is refused.
    if (count != 2 && count != 4) return std::nullopt;
    hasSlopes |= count == 4;
    keys.push_back({numbers[0], numbers[1], numbers[2], numbers[3]});
  }
  // A single key with slopes decides for the whole curve: keys of two numbers then have slopes of
  // 0, and the word "linear" has no effect.
  if (hasSlopes) return engine::Curve(std::move(keys));
  return isLinear ? engine::Curve::Linear(std::move(keys)) : engine::Curve::Smooth(std::move(keys));
}

// Reads calls such as "Shop.Close; /Panel:Shop.Select(3)": operations of components of this object, or of another
// object that is given by its path.
void TemplateValue::Calls(Event& event) const {
  // Starts from an empty event, so the calls read here replace earlier ones, such as those of a
  // copied component.
  event = Event();
  for (std::string_view rest = Trim(text_); !rest.empty();) {
    std::string_view call = TakeUntil(rest, ";(");
    // TakeUntil drops the mark that it found. `call` still points into text_, so the character
    // behind it tells whether '(' or ';' ended the call.
    const char* mark = call.data() + call.size();
    bool hasArgument = mark < text_.data() + text_.size() && *mark == '(';
    std::string_view argument;
    if (hasArgument) {
      // The argument is cut out before anything else is searched, so it may contain ';', ':' or
      // '.', but it ends at the first ')'.
      auto end = rest.find(')');
      if (end == rest.npos) Fail("lacks a ')'");
      argument = rest.substr(0, end);
      rest = Trim(rest.substr(end + 1));
      if (!rest.empty() && rest.front() != ';') Fail("needs a ';' between two calls");
      if (!rest.empty()) rest.remove_prefix(1);
    }
    rest = Trim(rest);
    call = Trim(call);
    auto colon = call.rfind(':');
    // For "/Panel:Shop.Select" the path is "/Panel", the type "Shop" and the rest of `call`
    // "Select". Without a colon, the path "." stands for the object itself.
    std::string_view path = colon == call.npos ? "." : call.substr(0, colon);
    if (colon != call.npos) call.remove_prefix(colon + 1);
    std::string_view type = TakeUntil(call, ".");
    SceneObject* object = reader_->Find(path, object_, pugi::xml_node(place_)).first;
    // Find returns null only for an empty path, as in ":Shop.Close"; it reports an unknown object
    // itself.
    if (!object) Fail("has a ':' without a path");
    const ComponentType* wanted = ComponentType::Find(type);
    if (!wanted) Fail(fmt::format("names no component: '{}'", type));
    Component* component = nullptr;
    for (Component* one : object->GetComponents<Component>()) {
      // The first component that fits is taken. Its own type, not the one named in the text, is
      // then searched for the operation.
      if (!component && one->Type().Is(*wanted)) component = one;
    }
    if (!component) Fail(fmt::format("calls {} on '{}', which has none", type, object->Name()));
    const OperationDeclaration* operation = component->Type().FindOperation(call);
    if (!operation) Fail(fmt::format("calls '{}', which {} does not have", call, type));
    auto added = event.Add(component, call);
    if (hasArgument) {
      // Paths in the argument start at the object that holds the event, not at the one that is
      // called.
      added->argument = operation->ReadArgument(TemplateValue(*reader_, place_, object_, std::string(Trim(argument))));
    }
  }
}

std::pair<SceneObject*, Component*> TemplateValue::Reference() const {
  return reader_->Find(text_, object_, pugi::xml_node(place_));
}

std::vector<TemplateValue> TemplateValue::Items() const {
  std::vector<TemplateValue> items;
  pugi::xml_node element(place_);
  // An attribute's value has its owning element as place_. Without the check of isElement_, a list
  // in an attribute would take that element's children for its items.
  if (isElement_ && element.first_child().type() == pugi::node_element) {
    for (const pugi::xml_node& child : element.children()) {
      if (child.type() != pugi::node_element) reader_->Fail(child, "Text between the items of a list");
      items.push_back(Element(child));
    }
    return items;
  }
  // A comma at the end adds no item, but "a,,b" gives three, with an empty one in the middle.
  for (std::string_view rest = text_; !Trim(rest).empty();) {
    items.emplace_back(*reader_, place_, object_, std::string(Trim(TakeUntil(rest, ","))));
  }
  return items;
}

// Attributes come before child elements and duplicates are kept. If a field is given both ways,
// ReadFields therefore applies the child element last.
std::vector<std::pair<std::string, TemplateValue>> TemplateValue::Fields() const {
  if (!isElement_) Fail("should be an element with parts");
  std::vector<std::pair<std::string, TemplateValue>> fields;
  pugi::xml_node element(place_);
  for (const pugi::xml_attribute& attribute : element.attributes()) {
    fields.emplace_back(attribute.name(), TemplateValue(*reader_, place_, object_, attribute.value()));
  }
  for (const pugi::xml_node& child : element.children()) {
    if (child.type() != pugi::node_element) reader_->Fail(child, "Text that belongs to no field");
    fields.emplace_back(child.name(), Element(child));
  }
  return fields;
}

// Text in an element is trimmed, since it often stands on lines of its own; attribute values are
// taken as they are.
TemplateValue TemplateValue::Element(const pugi::xml_node& element) const {
  return TemplateValue(*reader_, element.internal_object(), object_, std::string(Trim(element.text().get())), true);
}

}  // namespace engine
