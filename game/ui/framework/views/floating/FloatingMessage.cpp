#include "game/ui/framework/views/floating/FloatingMessage.h"

#include "engine/platform/Log.h"
#include "engine/scene/Declare.h"

static const engine::Declares<FloatingMessage> declared("FloatingMessage");

void FloatingMessage::Play(AlertMessageType, std::string_view) { engine::Pending("FloatingMessage.Play"); }
void FloatingMessage::Play(const engine::Vector3&, AlertMessageType, std::string_view) {
  engine::Pending("FloatingMessage.Play");
}
void FloatingMessage::PlayWithString(AlertMessageType, std::string_view) {
  engine::Pending("FloatingMessage.PlayWithString");
}
void FloatingMessage::PlayWithString(const engine::Vector3&, AlertMessageType, std::string_view) {
  engine::Pending("FloatingMessage.PlayWithString");
}
void FloatingMessage::PlayAt(const engine::Vector3&, AlertMessageType, std::string_view) {
  engine::Pending("FloatingMessage.PlayAt");
}
