/*
 * Animates the radius of a hole in a black material, and a waiting message beside it. FadeOut()
 * and FadeIn() both go through Begin(), which stops what is running and starts Close() or Open()
 * as a routine. Close() leaves the object active with the message visible, and Open() switches the
 * object off at its end. Meanwhile Update() advances the picture and the dots by their own due
 * times. Awake() has to run first, because the rest uses the parts it finds.
 */
#include "game/ui/framework/components/transition/SceneTransitionCurtain.h"

#include "engine/platform/time/Clock.h"
#include "engine/render/materials/Material.h"
#include "engine/scene/Declare.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/canvas/Canvas.h"

#include <algorithm>
#include <utility>

static const engine::Declares<SceneTransitionCurtain> declaredSceneTransitionCurtain(
    "SceneTransitionCurtain",
    [](auto& type) { type.Field("loadingSprites", &SceneTransitionCurtain::loadingSprites); });

namespace {

constexpr std::string_view kEllipses[] = {"", ".", "..", "..."};
constexpr float kProgressFade = 0.3f;
constexpr float kAlmostClear = 0.01f;

// Returns by how much the radius changes in this frame.
float Step(float radius) {
  // From 1.5 to 1 the hole needs 0.25 seconds, from 1 to 0 a whole second, so a fade takes about
  // 1.25 seconds.
  float speed = SceneTransitionCurtain::FadeSpeed * (radius > SceneTransitionCurtain::VisibleRadius ? 2 : 1);
  return speed * engine::Clock::DeltaTime();
}

}  // namespace

void SceneTransitionCurtain::Awake() {
  auto* canvas = object->At<engine::Canvas>("FXCanvas");
  image = canvas->object->At("Curtain")->GetComponent<engine::CanvasImage>();
  // Makes the curtain square, so that it also covers the screen after the device has been turned.
  engine::Vector2 screen = canvas->PixelRect().Max();
  float side = std::max(screen.x, screen.y);
  image->SetSize({side, side});

  progress = object->Find("UICanvas/Progress");
  loadingSprite = progress->At("Icon")->GetComponent<engine::Sprite>();
  loadingText = progress->At("Message/Text")->GetComponent<engine::Label>();
  ellipsisText = progress->At("Message/Ellipsis")->GetComponent<engine::Label>();
  progress->SetActive(false);
}

// The message is only stored here. UpdateText() puts it on the label once the hole has closed.
void SceneTransitionCurtain::FadeOut(std::string newMessage, GOAction<>::Pointer onFinish) {
  message = std::move(newMessage);
  Begin(&SceneTransitionCurtain::Close, std::move(onFinish));
}

void SceneTransitionCurtain::FadeIn(GOAction<>::Pointer onFinish) {
  Begin(&SceneTransitionCurtain::Open, std::move(onFinish));
}

void SceneTransitionCurtain::Begin(Fade fade, GOAction<>::Pointer onFinish) {
  isPlaying = true;
  object->SetActive(true);
  // Two fades at once would both set the radius. This has to come before HideProgress(), whose own
  // routine would otherwise be stopped too. A fade that is stopped here does not reach its
  // onFinish.
  StopAllRoutines();
  HideProgress();
  StartRoutine((this->*fade)(std::move(onFinish)));
}

// Makes the picture black except for the hole.
void SceneTransitionCurtain::PrepareImage() {
  // Works on a copy, so that the colour and the radius do not change a material that others may
  // use.
  material = std::make_shared<engine::Material>(image->material ? *image->material : engine::Material());
  material->Set("_Color", engine::Color::Black());
  image->material = material;
  image->texture = nullptr;
}

engine::Routine SceneTransitionCurtain::Close(GOAction<>::Pointer onFinish) {
  PrepareImage();
  for (float radius = SafeRadius; radius > 0; radius -= Step(radius)) {
    material->Set("_Radius", radius);
    co_yield nullptr;
  }
  // The loop ends without having set 0, so the radius is set once more. The extra yield lets a
  // frame pass with the hole closed before onFinish runs.
  ShowProgress();
  material->Set("_Radius", 0.0f);
  co_yield nullptr;
  if (onFinish) onFinish->Do();
}

engine::Routine SceneTransitionCurtain::Open(GOAction<>::Pointer onFinish) {
  PrepareImage();
  for (float radius = 0; radius < SafeRadius; radius += Step(radius)) {
    material->Set("_Radius", radius);
    co_yield nullptr;
  }
  // The state is cleared before onFinish, so that a fade which onFinish begins is not switched off
  // again afterwards.
  isPlaying = false;
  object->SetActive(false);
  if (onFinish) onFinish->Do();
}

void SceneTransitionCurtain::ShowProgress() {
  // A switch-off still waiting from HideProgress() would otherwise hide the message up to a second
  // after it appeared.
  StopRoutine(switchingOff_);
  progress->SetActive(true);
  textIndex = spriteIndex = 0;
  UpdateSprite();
  UpdateText();
  FadeProgress(1);
}

// The fade takes 0.3 seconds, so it is over when the parts are switched off after one second.
void SceneTransitionCurtain::HideProgress() {
  FadeProgress(kAlmostClear);
  switchingOff_ = StartRoutine(SwitchProgressOff());
}

engine::Routine SceneTransitionCurtain::SwitchProgressOff() {
  co_yield engine::WaitForSeconds(1);
  progress->SetActive(false);
}

void SceneTransitionCurtain::FadeProgress(float alpha) {
  std::initializer_list<engine::Widget*> parts = {loadingSprite.Get(), loadingText.Get(), ellipsisText.Get()};
  for (engine::Widget* part : parts) {
    // A fade in the other direction may still be running and would work against the new one.
    engine::Tweens::Cancel(part->object);
    engine::Tweens::Alpha(part->object, alpha, kProgressFade);
  }
}

void SceneTransitionCurtain::Update() {
  if (!progress->IsActiveSelf()) return;
  if (engine::Clock::Time() >= nextSpriteTime) UpdateSprite();
  if (engine::Clock::Time() >= nextTextTime) UpdateText();
}

// Shows the next picture. All of them are shown once per second.
void SceneTransitionCurtain::UpdateSprite() {
  if (loadingSprites.empty()) return;
  auto count = static_cast<int>(loadingSprites.size());
  loadingSprite->spriteName = loadingSprites[static_cast<std::size_t>(spriteIndex)];
  spriteIndex = (spriteIndex + 1) % count;
  nextSpriteTime = engine::Clock::Time() + 1.0 / count;
}

void SceneTransitionCurtain::UpdateText() {
  loadingText->text = message;
  ellipsisText->text = std::string(kEllipses[textIndex]);
  textIndex = (textIndex + 1) % static_cast<int>(std::size(kEllipses));
  // The text changes three times per second. The four steps, from no dots to three, repeat every
  // 4/3 seconds.
  nextTextTime = engine::Clock::Time() + 1.0 / 3;
}
