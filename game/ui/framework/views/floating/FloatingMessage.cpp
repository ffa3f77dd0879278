/*
 * Shows a passing message: each entry point sets text and colours, places the object with a random
 * shift and starts Animate. Animate poses the object by the curves of RisingText until the time is
 * over, and End then destroys it. The entry points differ in whether they take a key or finished
 * text, and in how the position is given.
 */
#include "game/ui/framework/views/floating/FloatingMessage.h"

#include "engine/math/Random.h"
#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "game/services/SoundManager.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/WidgetManager.h"

#include <algorithm>
#include <utility>

using engine::Color;
using engine::Vector3;

static const engine::Declares<FloatingMessage> declaredFloatingMessage("FloatingMessage", [](auto& type) {
  type.Field("scaleCurve", &FloatingMessage::scaleCurve);
  type.Field("yCurve", &FloatingMessage::yCurve);
  type.Field("alphaCurve", &FloatingMessage::alphaCurve);
  type.Field("RandomNoiseX", &FloatingMessage::RandomNoiseX);
  type.Field("RandomNoiseY", &FloatingMessage::RandomNoiseY);
});

struct Look {
  AlertMessageType type;
  Color text, effect;
};
constexpr Color kWhite = Color::FromBytes(255, 255, 255), kBrown = Color::FromBytes(77, 45, 0);
constexpr Look kLooks[] = {{AlertMessageType::Info, kWhite, kBrown},
                           {AlertMessageType::Prohibition, Color::FromBytes(255, 30, 30), kWhite},
                           {AlertMessageType::Guidance, Color::FromBytes(255, 235, 4), kBrown},
                           {AlertMessageType::WarnRedColor, Color::FromBytes(255, 0, 0), kWhite}};

void FloatingMessage::SetMessage(AlertMessageType type, const std::string& text) {
  // A type without an entry in the table keeps the colours that the label already has.
  auto look = std::ranges::find(kLooks, type, &Look::type);
  if (look != std::end(kLooks)) {
    messageLabel->color = look->text;
    messageLabel->effectColor = look->effect;
  }
  messageLabel->text = text;
}

// Returns a random number from -range to range + 1.
static float Noise(float range) { return engine::RandomRange(-range, range + 1); }

void FloatingMessage::Place(const Vector3& position) {
  // The shift changes x and y only; z stays as given.
  object->SetLocalPosition(position + Vector3(Noise(RandomNoiseX), Noise(RandomNoiseY)));
}

void FloatingMessage::Play(AlertMessageType type, std::string_view stringID) {
  // Looks up the text, then goes on as for a finished string, in the middle of the screen and with
  // the sound for Prohibition.
  PlayWithString(type, StringUtil::GetUIString(stringID));
}

void FloatingMessage::Play(const Vector3& screenPosition, AlertMessageType type, std::string_view stringID) {
  SetMessage(type, StringUtil::GetUIString(stringID));
  // Only x and y are taken over, so z becomes 0.
  Place({screenPosition.x, screenPosition.y});
  StartRoutine(Animate());
}

void FloatingMessage::PlayWithString(AlertMessageType type, std::string_view message) {
  PlayWithString(Vector3(), type, message);
}

void FloatingMessage::PlayWithString(const Vector3& screenPosition, AlertMessageType type, std::string_view message) {
  SetMessage(type, std::string(message));
  Place(screenPosition);
  // Only this path plays a sound, and only for Prohibition.
  if (type == AlertMessageType::Prohibition) SoundManager::Instance().PlayUI(-1, "3D-Alert-Prohibition", 0.8f, false);
  StartRoutine(Animate());
}

void FloatingMessage::PlayAt(const Vector3& worldPosition, AlertMessageType type, std::string_view stringID) {
  SetMessage(type, StringUtil::GetUIString(stringID));
  // The town position is converted to a point of the user interface first, because Place works in
  // local coordinates of this object.
  Place(Vector3(GUIUtil::TownWorldToUIScreenPoint(worldPosition)));
  StartRoutine(Animate());
}

engine::Routine FloatingMessage::Animate() {
  // Time is the sum of the frame times, so the length of the animation does not depend on the
  // frame rate.
  for (float seconds = 0; seconds <= kSeconds; seconds += engine::Clock::DeltaTime()) {
    Pose(seconds);
    co_yield nullptr;
  }
  End();
}

void FloatingMessage::End() {
  // Reached from both Animate and OnDisable. The flag is set before Destroy, so that only the
  // first call destroys the object.
  if (!std::exchange(destroying, true)) object->Destroy();
}
