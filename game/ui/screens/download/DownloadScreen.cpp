/*
 * Plays scenes in an endless loop while assets download, and shows how far the download is. Play()
 * starts a routine that lays out the stage and then runs the scenes one after another; a scene can
 * use the methods here to fade the background, slide in the two figures, change their looks and
 * let them talk. Most of these methods merely start tweens or routines and return at once, so the
 * scene has to do the waiting. DisplayProgress() is separate from the loop and shares with Play()
 * the set of bundles seen so far.
 */
#include "game/ui/screens/download/DownloadScreen.h"

#include "engine/math/Random.h"
#include "engine/platform/device/Screen.h"
#include "engine/platform/time/Clock.h"
#include "engine/render/materials/Material.h"
#include "engine/render/materials/Texture.h"
#include "engine/routine/Routine.h"
#include "engine/scene/Declare.h"
#include "engine/scene/Resources.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/Typewriter.h"
#include "engine/widgets/controls/ProgressBar.h"
#include "game/core/assets/AssetBundleLoader.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/WidgetManager.h"

#include <fmt/format.h>

using engine::EaseType;
using engine::SceneObject;
using engine::Vector3;
namespace Tweens = engine::Tweens;

static const engine::Declares<DownloadScreen> declaredDownloadScreen("DownloadScreen", [](auto& type) {
  type.Operation("OnClickLeftDialog", &DownloadScreen::OnClickLeftDialog);
  type.Operation("OnClickRightDialog", &DownloadScreen::OnClickRightDialog);
});
static const engine::Declares<DownloadScreenHQ> declaredHQ("DownloadScreenHQ", [](auto& type) {
  type.Field("videoPlayer", &DownloadScreenHQ::videoPlayer);
});

namespace {

constexpr float kBackgroundSeconds = 1.8f, kSlideSeconds = 1.5f, kChangeSeconds = 0.3f;

// The enum's value is the index, so the names must stay in the enum's order and the value must lie
// in 0 to 5. The names are those of the child objects to show.
std::string_view NameOf(FigurePoses pose) {
  constexpr std::string_view kNames[] = {"Base", "Angry", "HandUp", "Cheer", "Sigh", "Boast"};
  return kNames[static_cast<int>(pose)];
}

std::string_view NameOf(FigureFaces face) {
  constexpr std::string_view kNames[] = {"None", "Alarm", "Embarrass", "Smile", "Upset", "Boast"};
  return kNames[static_cast<int>(face)];
}

void SetOpacity(SceneObject* thing, float alpha) { thing->GetComponent<engine::Widget>()->SetAlpha(alpha); }

// The starting opacity is set at once and not by the tween, so it holds during any delay the
// caller adds.
engine::Tween Fade(SceneObject* thing, float from, float to, float seconds) {
  SetOpacity(thing, from);
  return Tweens::Alpha(thing, to, seconds);
}

engine::Tween FadeIn(SceneObject* thing, float seconds) {
  Tweens::Cancel(thing);  // an unfinished fade-out would switch the object off at its end
  thing->SetActive(true);
  return Fade(thing, 0, 1, seconds);
}

// Starts from full opacity and switches the object off at the end. CrossFade() and
// DialogDisappear() rely on that to tell what is on show.
engine::Tween FadeOut(SceneObject* thing, float seconds) {
  return Fade(thing, 1, 0, seconds).OnComplete([thing] { thing->SetActive(false); });
}

// The start is the target mirrored at zero, wherever the figure was: a target of 300 starts at
// -300. The height is kept.
void Slide(SceneObject* figure, float to, EaseType ease) {
  figure->SetLocalPosition({-to, figure->LocalPosition().y, 0});
  Tweens::MoveLocalX(figure, to, kSlideSeconds).Ease(ease);
}

void ShowOnly(SceneObject* choices, std::string_view name) {
  for (SceneObject* choice : choices->Children()) {
    choice->SetActive(choice->Name() == name);
    // An earlier fade-out may have left the opacity at 0, and the object would be active but
    // invisible. A name that no child has hides them all.
    if (choice->Name() == name) SetOpacity(choice, 1);
  }
}

void CrossFade(SceneObject* choices, std::string_view name) {
  SceneObject* current = nullptr;
  for (SceneObject* choice : choices->Children()) {
    if (choice->IsActiveSelf()) current = choice;
  }
  SceneObject* next = choices->Find(name);
  // Without this, asking for the look already shown would fade it out and in again.
  if (current == next) return;
  // A missing name simply fades out the current look with nothing in its place.
  if (current) FadeOut(current, kChangeSeconds);
  if (next) FadeIn(next, kChangeSeconds);
}

// With no start delay the mark is on from 0 to 0.4 seconds, off until 0.6, on until 1.0 and then
// off for good. The second pause of 0.2 seconds is the gap between the blinks.
engine::Routine BlinkTwice(engine::Ref<SceneObject> mark, float startDelay) {
  for (float pause : {startDelay, 0.2f}) {
    if (pause > 0) co_yield engine::WaitForSeconds(pause);
    mark->SetActive(true);
    co_yield engine::WaitForSeconds(0.4);
    mark->SetActive(false);
  }
}

// Plays an effect such as a drop of sweat: it appears, moves away, stays a moment and fades.
void Drift(SceneObject* effect, float startDelay, const Vector3& to, float seconds) {
  SceneObject* sprite = effect->At("Sprite");
  // The steps of an earlier run are dropped, or its end could switch the effect off in the middle
  // of this one.
  Tweens::Cancel(sprite);
  effect->SetActive(true);
  sprite->SetLocalPosition({});
  // Both callbacks run after this function has returned, so they capture by value.
  auto vanish = [=] {
    Tweens::Alpha(sprite, 0, kChangeSeconds).Delay(0.3).OnComplete([effect] { effect->SetActive(false); });
  };
  // The sprite is transparent from now on, so the effect stays unseen through the delay though it
  // is active. For sweat without delay the steps take 0.3 to appear, 0.6 to move, 0.3 to rest and
  // 0.3 to fade, 1.5 seconds in all.
  Fade(sprite, 0, 1, kChangeSeconds).Delay(startDelay).OnComplete([=] {
    Tweens::MoveLocal(sprite, to, seconds).OnComplete(vanish);
  });
}

}  // namespace

void DownloadProgress::DisplayProgress(const std::string& bundleName, const AssetProgress& abProgress) {
  constexpr double kSecondsForHint = 10;
  double now = engine::Clock::Time();
  // A bundle is reported many times as it loads, but the set counts it once, and its size is the
  // number shown in the total.
  bool isNew = assetBundles.insert(bundleName).second;
  // A hint is picked for the first bundle, and after that when a new bundle begins more than ten
  // seconds after the last pick. It does not change in the middle of a bundle.
  if (isNew && (progressDescIndex == 0 || now - progressDescSelectedAt > kSecondsForHint)) {
    progressDescIndex = engine::RandomRange(1, 6);
    progressDescSelectedAt = now;
  }
  float part = abProgress.progress;
  auto write = [this](const char* label, const std::string& text) { object->At<engine::Label>(label)->text = text; };
  // At exactly 0 or 1 nothing is on its way, so the checksum text is shown instead of the download
  // text.
  write("Anchor/Progress/Offset/Total",
        StringUtil::GetAppUIString(part == 0 || part == 1 ? "ABProgress_CheckSum" : "ABProgress_DownloadSum",
                                   std::to_string(assetBundles.size()), std::to_string(abProgress.bundleCount)));
  // The percentage is cut and not rounded: 0.999 shows 99, and 100 appears when the part reaches
  // 1.
  write("Anchor/Progress/Offset/Current",
        StringUtil::GetAppUIString(fmt::format("ABProgress_Download{}", progressDescIndex),
                                   std::to_string(static_cast<int>(part * 100))));
  object->At<engine::ProgressBar>("Anchor/Progress")->SetValue(part);
}

void DownloadScreenHQ::Start() {
  if (videoPlayer) videoPlayer->SetActive(true);
}

// -- The scenes.

void DownloadScreen::Play(Scenes scenes) {
  // With no scene in any group, PlayLoop() would spin forever without yielding. Single empty
  // groups are fine, as the loop passes over them.
  if (std::ranges::all_of(scenes, [](auto& group) { return group.empty(); }))
    throw std::invalid_argument("There is no scene to play");
  assetBundles.clear();
  object->SetActive(true);
  StartRoutine(PlayLoop(std::move(scenes)));
}

// The scenes are taken by value, so the routine owns them for as long as it runs. Each scene is
// called afresh in every round.
engine::Routine DownloadScreen::PlayLoop(Scenes scenes) {
  LayOut();
  for (;;) {
    for (auto& group : scenes) {
      for (auto& scene : group) co_yield scene();
    }
  }
}

SceneObject* DownloadScreen::Figure(Side side) const {
  return object->At(side == Side::Left ? "FigureL/Base" : "FigureR/Base");
}

void DownloadScreen::LayOut() {
  // The screen's height in widget units. With a widget width of 720 on a screen of 1080 by 1920 it
  // is 720 / 1080 * 1920 = 1280.
  float height = static_cast<float>(WidgetManager::Instance().GetWidth()) /
                 static_cast<float>(engine::Screen::Width()) * static_cast<float>(engine::Screen::Height());
  float baseLine = object->At("Background/FenceHeight")->LocalPosition().y;
  // On a low screen the fence would lie below the edge, so the figures stand on the edge instead.
  // With a height of 1280, a base line of -700 becomes -640.
  if (height / 2 < std::abs(baseLine)) baseLine = -height / 2;
  object->At("Bottom")->SetLocalPosition({0, baseLine + 10, 0});
  for (Side side : {Side::Left, Side::Right}) {
    // These are the points from which AppearFigures() slides the figures in.
    Figure(side)->SetLocalPosition({side == Side::Left ? -FigureLOffsetX : FigureROffsetX, baseLine, 0});
    for (SceneObject* effect : Figure(side)->At("FX")->Children()) effect->SetActive(false);
    Figure(side)->At("Dialog")->SetActive(false);
  }
}

void DownloadScreen::FadeInBackground(std::string_view bgResName) {
  constexpr float kBlur = 0.0019042969f;
  auto* picture = object->At<engine::TextureWidget>("Background/BG");
  picture->texture = engine::Resources::Load<engine::Texture>("Textures/" + std::string(bgResName));
  auto setDistance = [material = picture->material.Value()](float distance) { material->Set("_Distance", distance); };
  // Takes away the blur left by an earlier round before the new picture shows.
  setDistance(0);
  picture->Redraw();
  FadeIn(picture->object, kBackgroundSeconds).Ease(EaseType::easeOutExpo);
  // Must start after FadeIn(), which cancels the tweens of this same object. The blur begins after
  // 2 seconds, when the fade of 1.8 is over, and opaqueBackground is set at its end, about 3.8
  // seconds after the call.
  Tweens::Value(picture->object, 0, kBlur, kBackgroundSeconds, setDistance)
      .Delay(2)
      .Ease(EaseType::easeOutExpo)
      .OnComplete([this] { opaqueBackground = true; });
}

void DownloadScreen::FadeOutBackground() {
  FadeOut(object->At("Background/BG"), kBackgroundSeconds).Ease(EaseType::easeOutExpo);
}

void DownloadScreen::AppearFigures() {
  Slide(Figure(Side::Left), FigureLOffsetX, EaseType::easeInOutBack);
  Slide(Figure(Side::Right), -FigureROffsetX, EaseType::easeInOutBack);
}

// The same slides with the signs turned round, so each figure goes back to where LayOut() put it.
void DownloadScreen::DisappearFigures() {
  Slide(Figure(Side::Left), -FigureLOffsetX, EaseType::easeInBack);
  Slide(Figure(Side::Right), FigureROffsetX, EaseType::easeInBack);
}

// Everything starts together. The balloons belong to the figures and move along with them while
// they fade, which takes 0.3 seconds against 1.5 for the slide.
void DownloadScreen::DisappearAll() {
  DialogDisappear(Side::Left);
  DialogDisappear(Side::Right);
  DisappearFigures();
}

// Switches without fading, and gives the mouth the name of the face. FigureChange() fades and lets
// the mouth differ from the face.
void DownloadScreen::FigureSet(Side side, FigurePoses pose, FigureFaces face) {
  ShowOnly(Figure(side)->At("Pose"), NameOf(pose));
  ShowOnly(Figure(side)->At("Face"), NameOf(face));
  ShowOnly(Figure(side)->At("Mouth"), NameOf(face));
}

void DownloadScreen::FigureChange(Side side, FigurePoses pose, FigureFaces face, FigureMouths mouth) {
  CrossFade(Figure(side)->At("Pose"), NameOf(pose));
  CrossFade(Figure(side)->At("Face"), NameOf(face));
  CrossFade(Figure(side)->At("Mouth"), NameOf(mouth));
}

void DownloadScreen::FigureFX(Side side, FigureFXs fx, float startDelay) {
  // The effect objects are named from 1, so the enum's value 0 is the child "1". A figure without
  // that effect skips it.
  SceneObject* effect = Figure(side)->At("FX")->Find(std::to_string(static_cast<int>(fx) + 1));
  if (!effect) return;
  switch (fx) {
    case FigureFXs::Emphasize:
      StartRoutine(BlinkTwice(effect, startDelay));
      break;
    case FigureFXs::Sweat:
      Drift(effect, startDelay, {0, -50, 0}, 0.6f);
      break;
    case FigureFXs::Sigh:
      // Only the direction of Dir counts, and the way is 20 units long: a Dir at (30, 40, 0) gives
      // a move of (12, 16, 0).
      Drift(effect, startDelay, effect->At("Dir")->LocalPosition().Normalized() * 20, 0.2f);
  }
}

void DownloadScreen::DialogAppear(Side side) {
  SceneObject* balloon = Figure(side)->At("Dialog");
  // Otherwise the last line would show again while the balloon fades in, before FigureTalk() sets
  // the new one.
  balloon->At<engine::Label>("Message")->text = "";
  FadeIn(balloon, 0.5f).Ease(EaseType::easeOutExpo);
}

void DownloadScreen::DialogDisappear(Side side) {
  SceneObject* balloon = Figure(side)->At("Dialog");
  // FadeOut() begins at full opacity, so it is kept for balloons that are on show. This lets
  // DisappearAll() call it for both sides.
  if (balloon->IsActiveSelf()) FadeOut(balloon, kChangeSeconds).Ease(EaseType::easeOutExpo);
}

void DownloadScreen::FigureTalk(Side side, std::string_view stringID) {
  auto* line = Figure(side)->At<engine::Label>("Dialog/Message");
  line->text = StringUtil::GetAppUIString(stringID);
  // Restarted after the text is set, so that the new line is typed from its first letter.
  line->GetComponent<engine::Typewriter>()->ResetToBeginning();
  dialogMessageBeginAt = engine::Clock::Time();
}

// Counts from the start of the latest line of either figure, since both share one start time.
bool DownloadScreen::DialogIsRead() const { return engine::Clock::Time() - dialogMessageBeginAt > DialogReadTimeOut; }
