/*
 * Builds clips from XML and is registered as the maker of "animation" assets. Read() takes length
 * and wrap mode from the root and then adds a track or an event for each child element, while
 * Reader converts the attributes and throws at the first mistake. Whoever plays a clip can
 * therefore count on tracks that have keys and a field that can be animated.
 */
#include "engine/animation/AnimationClip.h"

#include "engine/animation/AnimationTarget.h"
#include "engine/platform/formats/Xml.h"
#include "engine/scene/EnumTable.h"
#include "engine/scene/Resources.h"
#include "engine/scene/TemplateValue.h"

#include <fmt/format.h>

#include <charconv>
#include <pugixml.hpp>

namespace engine {

ENUM_NAMES(WrapMode, Once, Loop, PingPong, ClampForever)

namespace {

const AssetMaker<AnimationClip> maker("animation", [](std::string bytes, const std::string& name) {
  return AnimationClip::Read(bytes, name);
});

// Reads one XML file. Throws std::runtime_error with the place of a mistake.
class Reader : public XmlFile {
 public:
  using XmlFile::XmlFile;

  // The whole text has to be a number: "1.5s" is refused because reading stops at the "s".
  // from_chars() also accepts "inf" and "nan", which isfinite() rules out.
  static bool IsNumber(std::string_view text, float& number) {
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size() && std::isfinite(number);
  }

  float Number(pugi::xml_node element, const char* name) const {
    float number = 0;
    // A missing attribute reads as empty text, which is no number, so the attribute is required.
    std::string_view text = element.attribute(name).value();
    if (!IsNumber(text, number)) Fail(element, fmt::format("{}=\"{}\" is no number", name, text));
    return number;
  }

  WrapMode Wrap(pugi::xml_node element) const {
    std::string_view text = element.attribute("wrap").value();
    WrapMode mode = WrapMode::Default;
    if (!text.empty() && !Parse(text, mode)) Fail(element, fmt::format("there is no wrap mode '{}'", text));
    return mode;
  }

  Curve Keys(pugi::xml_node element) const {
    std::optional<Curve> curve = TemplateValue::CurveFrom(element.attribute("keys").value());
    if (!curve) Fail(element, "the keys are no curve");
    if (curve->Keys().empty()) Fail(element, "a curve has no keys");
    return *curve;
  }

  // Returns the text as an int or a float if it is one, else as a string. An empty text gives an empty std::any.
  static std::any Argument(std::string_view text) {
    // The type depends on the spelling, and a receiver has to ask std::any for exactly that type:
    // "3" gives an int, "3.0" a float, "3 apples" a string. A whole number too large for an int,
    // such as "99999999999", becomes a float.
    if (text.empty()) return {};
    int whole = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), whole);
    if (error == std::errc() && end == text.data() + text.size()) return whole;
    float number = 0;
    if (IsNumber(text, number)) return number;
    return std::string(text);
  }
};

}  // namespace

std::shared_ptr<AnimationClip> AnimationClip::Read(std::string_view xml, const std::string& fileName) {
  Reader reader(xml, fileName);
  pugi::xml_node root = reader.Root();
  if (root.name() != std::string_view("animation")) reader.Fail(root, "this is no animation");

  // "props/chest.open.xml" gives "chest.open", as only the last extension goes. Without a slash,
  // rfind() returns npos, and adding 1 wraps to 0, so the whole name is kept.
  std::string name = fileName.substr(fileName.rfind('/') + 1);
  name = name.substr(0, name.rfind('.'));
  auto clip = std::make_shared<AnimationClip>(name, reader.Number(root, "length"), reader.Wrap(root));
  if (clip->length_ < 0) reader.Fail(root, "the length is below 0");
  for (pugi::xml_node element : root.children()) {
    std::string_view kind = element.name();
    if (kind == "curve") {
      std::string field = element.attribute("field").value();
      // Checked here, because Animation::FindTargets() uses the part without looking at it.
      if (AnimationTarget::Split(field).second < 0) reader.Fail(element, fmt::format("'{}' cannot be animated", field));
      clip->tracks_.push_back({element.attribute("path").value(), field, reader.Keys(element)});
    } else if (kind == "event") {
      std::string operation = element.attribute("call").value();
      if (operation.empty()) reader.Fail(element, "an event calls nothing");
      // Children may come in any order of time, since AddEvent() sorts them in.
      clip->AddEvent({reader.Number(element, "time"), operation, Reader::Argument(element.attribute("with").value())});
    } else if (element.type() == pugi::node_element) {
      reader.Fail(element, fmt::format("'{}' is no part of an animation", kind));
    }
  }
  return clip;
}

void AnimationClip::AddEvent(Event event) {
  // upper_bound() finds the first event that is later, so events of the same time keep the order
  // in which they were added: with events at 0.5 and 1, another at 0.5 goes between them.
  auto later = std::upper_bound(events_.begin(), events_.end(), event.time,
                                [](float time, const Event& other) { return time < other.time; });
  events_.insert(later, std::move(event));
}

}  // namespace engine
