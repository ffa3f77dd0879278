#include "engine/animation/AnimationClip.h"

#include "engine/animation/AnimationTarget.h"
#include "engine/platform/formats/Xml.h"
#include "engine/scene/Resources.h"

#include <fmt/format.h>

#include <charconv>
#include <pugixml.hpp>

namespace engine {
namespace {

const AssetMaker<AnimationClip> maker("animation", [](std::string bytes, const std::string& name) {
  return AnimationClip::Read(bytes, name);
});

constexpr std::pair<std::string_view, WrapMode> kWrapModes[] = {{"", WrapMode::Default},
                                                                {"Once", WrapMode::Once},
                                                                {"Loop", WrapMode::Loop},
                                                                {"PingPong", WrapMode::PingPong},
                                                                {"ClampForever", WrapMode::ClampForever}};

// Reads one XML file. Throws std::runtime_error with the place of a mistake.
class Reader {
 public:
  Reader(std::string_view xml, const std::string& fileName) : file_(xml, fileName) {}

  pugi::xml_node Root() const { return file_.Root(); }

  [[noreturn]] void Fail(pugi::xml_node element, std::string_view problem) const {
    throw std::runtime_error(fmt::format("{}: {}", file_.Place(element), problem));
  }

  static bool IsNumber(std::string_view text, float& number) {
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size() && std::isfinite(number);
  }

  float Number(pugi::xml_node element, const char* name) const {
    float number = 0;
    std::string_view text = element.attribute(name).value();
    if (!IsNumber(text, number)) Fail(element, fmt::format("{}=\"{}\" is no number", name, text));
    return number;
  }

  WrapMode Wrap(pugi::xml_node element) const {
    std::string_view text = element.attribute("wrap").value();
    for (auto& [name, mode] : kWrapModes) {
      if (name == text) return mode;
    }
    Fail(element, fmt::format("there is no wrap mode '{}'", text));
  }

  Curve Keys(pugi::xml_node element) const {
    std::string_view rest = element.attribute("keys").value();
    bool isLinear = rest.starts_with("linear ");
    if (isLinear) rest.remove_prefix(7);
    bool hasSlopes = false;
    std::vector<Curve::Key> keys;
    while (!rest.empty()) {
      float numbers[4] = {};
      int count = 0;
      for (std::string_view key = Take(rest, ' '); !key.empty();) {
        if (count == 4 || !IsNumber(Take(key, ':'), numbers[count++])) Fail(element, "the keys are no curve");
      }
      if (count == 0) continue;
      if (count != 2 && count != 4) Fail(element, "a key is time:value or time:value:in:out");
      hasSlopes |= count == 4;
      keys.push_back({numbers[0], numbers[1], numbers[2], numbers[3]});
    }
    if (keys.empty()) Fail(element, "a curve has no keys");
    if (hasSlopes) return Curve(std::move(keys));
    return isLinear ? Curve::Linear(std::move(keys)) : Curve::Smooth(std::move(keys));
  }

  // Returns the text as an int or a float if it is one, else as a string. An empty text gives an empty std::any.
  static std::any Argument(std::string_view text) {
    if (text.empty()) return {};
    int whole = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), whole);
    if (error == std::errc() && end == text.data() + text.size()) return whole;
    float number = 0;
    if (IsNumber(text, number)) return number;
    return std::string(text);
  }

 private:
  static std::string_view Take(std::string_view& rest, char mark) {
    auto end = std::min(rest.find(mark), rest.size());
    std::string_view taken = rest.substr(0, end);
    rest.remove_prefix(std::min(end + 1, rest.size()));
    return taken;
  }

  XmlFile file_;
};

}  // namespace

std::shared_ptr<AnimationClip> AnimationClip::Read(std::string_view xml, const std::string& fileName) {
  Reader reader(xml, fileName);
  pugi::xml_node root = reader.Root();
  if (root.name() != std::string_view("animation")) reader.Fail(root, "this is no animation");

  std::string name = fileName.substr(fileName.rfind('/') + 1);
  name = name.substr(0, name.rfind('.'));
  auto clip = std::make_shared<AnimationClip>(name, reader.Number(root, "length"), reader.Wrap(root));
  if (clip->length_ < 0) reader.Fail(root, "the length is below 0");
  for (pugi::xml_node element : root.children()) {
    std::string_view kind = element.name();
    if (kind == "curve") {
      std::string field = element.attribute("field").value();
      if (AnimationTarget::Split(field).second < 0) reader.Fail(element, fmt::format("'{}' cannot be animated", field));
      clip->tracks_.push_back({element.attribute("path").value(), field, reader.Keys(element)});
    } else if (kind == "event") {
      std::string operation = element.attribute("call").value();
      if (operation.empty()) reader.Fail(element, "an event calls nothing");
      clip->AddEvent({reader.Number(element, "time"), operation, Reader::Argument(element.attribute("with").value())});
    } else if (element.type() == pugi::node_element) {
      reader.Fail(element, fmt::format("'{}' is no part of an animation", kind));
    }
  }
  return clip;
}

void AnimationClip::AddEvent(Event event) {
  auto later = std::upper_bound(events_.begin(), events_.end(), event.time,
                                [](float time, const Event& other) { return time < other.time; });
  events_.insert(later, std::move(event));
}

}  // namespace engine
