#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace standins {

// An animation clip under construction. engine/animation/AnimationClip.h tells what clips can do.
//
//   Clip("open", 0.6f).Curve("Lid", "rotation.x", {{0, 0}, {0.6f, -100}}).Event(0.3f, "OnOpen")
class Clip {
 public:
  enum class Wrap { Once, Loop, PingPong, ClampForever };
  struct Key {
    float time, value;
  };

  Clip(std::string name, float length, Wrap wrap = Wrap::Once) : name_(std::move(name)), length_(length), wrap_(wrap) {}

  // Moves a field of the object at `path` on a smooth curve through the keys. The path starts at the object that plays
  // the clip.
  Clip& Curve(std::string_view path, std::string_view field, const std::vector<Key>& keys);
  // Like Curve(), but goes straight from key to key.
  Clip& Line(std::string_view path, std::string_view field, const std::vector<Key>& keys);
  Clip& Event(float time, std::string_view call, std::string_view with = {});
  // Returns a copy of the clip with another name.
  Clip Named(std::string name) const;

  const std::string& Name() const { return name_; }
  float Length() const { return length_; }
  // Returns the content of an .anim file.
  std::string Xml() const;

 private:
  Clip& Track(std::string_view path, std::string_view field, std::string_view manner, const std::vector<Key>& keys);

  std::string name_;
  float length_;
  Wrap wrap_;
  std::string lines_;
};

}  // namespace standins
