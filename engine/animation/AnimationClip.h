#pragma once

#include "engine/math/Curve.h"
#include "engine/scene/Asset.h"

#include <any>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// What happens at the end of a clip: Once and Default end it, Loop starts it again, PingPong plays it back and forth,
// and ClampForever holds its last pose.
enum class WrapMode { Default, Once, Loop, PingPong, ClampForever };

// Changes of an object and its children over time. As a file:
//
//   <animation length="1.5" wrap="Loop">
//     <curve path="Arm/Hand" field="rotation.z" keys="0:0 0.75:90 1.5:0"/>
//     <event time="0.75" call="OnWave" with="3"/>
//   </animation>
//
// `path` leads to a child, as for Find; without it the curve changes the object itself. The fields are position,
// rotation (degrees), scale and color, each with its part, such as "position.x"; alpha; active; and "Component.field"
// for a number of a component. Keys are written as in templates.
class AnimationClip final : public Asset {
 public:
  struct Track {
    std::string path, field;
    Curve values;
  };
  // A message that is sent to the object that plays the clip.
  struct Event {
    float time = 0;
    std::string operation;
    std::any argument;
  };

  // Reads a clip from XML. Throws std::runtime_error with file and line if the XML has a mistake.
  static std::shared_ptr<AnimationClip> Read(std::string_view xml, const std::string& fileName = "animation");
  AnimationClip(std::string clipName, float length, WrapMode wrapMode = WrapMode::Default)
      : clipName_(std::move(clipName)), length_(length), wrapMode_(wrapMode) {}

  // The file's name without folder and extension.
  const std::string& ClipName() const { return clipName_; }
  float Length() const { return length_; }
  WrapMode Wrap() const { return wrapMode_; }
  const std::vector<Track>& Tracks() const { return tracks_; }

  // All objects that play the clip get its events, also events that are added later.
  const std::vector<Event>& Events() const { return events_; }
  void AddEvent(Event event);

 private:
  std::string clipName_;
  float length_;
  WrapMode wrapMode_;
  std::vector<Track> tracks_;
  std::vector<Event> events_;  // sorted by time
};

}  // namespace engine
