#pragma once

#include "engine/math/Curve.h"
#include "engine/scene/Asset.h"

#include <any>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// What happens at the end of a clip: it ends (Default too), starts again, runs back and forth, or holds its last
// moment.
enum class WrapMode { Default, Once, Loop, PingPong, ClampForever };

// How an object and what is below it change over a time. In a file:
//
//   <animation length="1.5" wrap="Loop">
//     <curve path="Arm/Hand" field="rotation.z" keys="0:0 0.75:90 1.5:0"/>
//     <event time="0.75" call="OnWave" with="3"/>
//   </animation>
//
// A path is that of Find; without one it is the object itself. The fields: position, rotation (degrees), scale and
// color, each with its part; alpha; active; and "Component.field" for a number of a component. Keys are written as in
// templates.
class AnimationClip final : public Asset {
 public:
  struct Track {
    std::string path, field;
    Curve values;
  };
  // Sends a message to the object that plays the clip.
  struct Event {
    float time = 0;
    std::string operation;
    std::any argument;
  };

  // Throws std::runtime_error with file and line when something in it is wrong.
  static std::shared_ptr<AnimationClip> Read(std::string_view xml, const std::string& fileName = "animation");
  AnimationClip(std::string clipName, float length, WrapMode wrapMode = WrapMode::Default)
      : clipName_(std::move(clipName)), length_(length), wrapMode_(wrapMode) {}

  // The file's name without folder and extension.
  const std::string& ClipName() const { return clipName_; }
  float Length() const { return length_; }
  WrapMode Wrap() const { return wrapMode_; }
  const std::vector<Track>& Tracks() const { return tracks_; }

  // All that play the clip have its events, also those that are added later.
  const std::vector<Event>& Events() const { return events_; }
  void AddEvent(Event event);

 private:
  std::string clipName_;
  float length_;
  WrapMode wrapMode_;
  std::vector<Track> tracks_;
  std::vector<Event> events_;  // in the order of their times
};

}  // namespace engine
