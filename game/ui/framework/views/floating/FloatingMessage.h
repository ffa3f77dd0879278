#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

#include <cstdint>
#include <string_view>

enum class AlertMessageType : std::int32_t;

// A short text that rises over the screen and fades. (The beginning of it.)
class FloatingMessage final : public engine::Component {
 public:
  void Play(AlertMessageType type, std::string_view stringID);
  void Play(const engine::Vector3& screenPosition, AlertMessageType type, std::string_view stringID);
  void PlayWithString(AlertMessageType type, std::string_view message);
  void PlayWithString(const engine::Vector3& screenPosition, AlertMessageType type, std::string_view message);
  void PlayAt(const engine::Vector3& worldPosition, AlertMessageType type, std::string_view stringID);
};
