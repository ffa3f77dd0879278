/*
 * Shows a turning sign on an object and holds back a button while it waits. Target() makes the
 * sprite when it is first needed, Play() and Stop() fade it in and out, and Update() turns it
 * while playing is set.
 */
#include "game/ui/framework/views/TWaitSprite.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Sprite.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/foundation/LayerDef.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"

using engine::EaseType;
using engine::SceneObject;

static const engine::Declares<TWaitSprite> declaredTWaitSprite("TWaitSprite", [](auto& type) {
  type.Field("depth", &TWaitSprite::depth);
  type.Field("buttonEnabler", &TWaitSprite::buttonEnabler);
  type.Operation("Play", &TWaitSprite::Play);
  type.Operation("Stop", &TWaitSprite::Stop);
});

SceneObject* TWaitSprite::Target() {
  if (targetWidget) return targetWidget->object;
  SceneObject* made = SceneObject::New("__Wait", object);
  made->SetLayer(LayerDef::gui);
  made->SetActive(false);
  targetWidget = made->AddComponent<engine::Sprite>();
  targetWidget->atlas = ResourceHelper::GetUIAtlas("AtlasMain");
  targetWidget->spriteName = "Loading2_01";
  targetWidget->depth = depth;
  targetWidget->FitToContent();
  return made;
}

void TWaitSprite::Play() {
  // A fade-out still running would otherwise switch the sprite off at its end.
  engine::Tweens::Cancel(tweenID);
  playing = true;
  Target()->SetActive(true);
  targetWidget->SetAlpha(0);
  tweenID = engine::Tweens::Alpha(Target(), 1, 1).Ease(EaseType::easeInExpo).Id();
  if (buttonEnabler) buttonEnabler->enableButton = false;
}

void TWaitSprite::Stop() {
  engine::Tweens::Cancel(tweenID);
  playing = false;
  auto end = [this] { Target()->SetActive(false); };
  tweenID = engine::Tweens::Alpha(Target(), 0, 0.3f).Ease(EaseType::easeOutExpo).OnComplete(end).Id();
  // Frees the button at once, without waiting for the 0.3 seconds of the fade.
  if (buttonEnabler) buttonEnabler->enableButton = true;
}

void TWaitSprite::Update() {
  constexpr float kDegreesPerSecond = 180;
  // Makes half a turn a second: a frame of 0.02 seconds turns it by 3.6 degrees. The sprite stands
  // still while it fades out.
  if (playing) Target()->Rotate({0, 0, -kDegreesPerSecond * engine::Clock::DeltaTime()});
}
