/*
 * Builds a clip's XML piece by piece: each curve or event is appended to lines_ as a finished
 * element, and Xml() wraps them in one with the length and wrap mode. The name stays out of that
 * text, so clips that differ only in name have the same XML.
 */
#include "tools/asset-packer/stand-ins/craft/Clip.h"

#include "tools/asset-packer/stand-ins/craft/Clay.h"

#include <fmt/format.h>

namespace standins {

Clip& Clip::Curve(std::string_view path, std::string_view field, const std::vector<Key>& keys) {
  return Track(path, field, "", keys);
}

Clip& Clip::Line(std::string_view path, std::string_view field, const std::vector<Key>& keys) {
  return Track(path, field, "linear ", keys);
}

Clip& Clip::Track(std::string_view path, std::string_view field, std::string_view manner,
                  const std::vector<Key>& keys) {
  lines_ += fmt::format(R"(  <curve path="{}" field="{}" keys="{})", path, field, manner);
  for (const Key& key : keys) lines_ += Short(key.time) + ":" + Short(key.value) + " ";
  // The blank after the last key gives way to the closing quote: {0, 0} and {0.6f, -100} become
  // keys="0:0 0.6:-100".
  lines_.back() = '"';
  lines_ += "/>\n";
  return *this;
}

Clip& Clip::Event(float time, std::string_view call, std::string_view with) {
  lines_ += fmt::format("  <event time=\"{}\" call=\"{}\" with=\"{}\"/>\n", Short(time), call, with);
  return *this;
}

Clip Clip::Named(std::string name) const {
  Clip copy = *this;
  copy.name_ = std::move(name);
  return copy;
}

std::string Clip::Xml() const {
  // Indexed by the value of Wrap, so the order must follow the enum.
  constexpr const char* kWraps[] = {"Once", "Loop", "PingPong", "ClampForever"};
  return fmt::format("<animation length=\"{}\" wrap=\"{}\">\n{}</animation>\n", Short(length_),
                     kWraps[static_cast<int>(wrap_)], lines_);
}

}  // namespace standins
