/*
 * Converts between screen pixels, town positions and interface points, places pop-ups, and offers
 * small helpers for pictures, input text, lists and tabs. Interface points have their origin in
 * the middle of the screen and are scaled so that the screen is manualWidth points wide.
 * ScreenPointToUIScreen() and UIScreenPointToScreen() are the two directions on which the other
 * conversions build. Town positions go through the main camera, interface positions through the
 * camera of their layer.
 */
#include "game/ui/framework/GUIUtil.h"

#include "engine/platform/device/Screen.h"
#include "engine/render/camera/Camera.h"
#include "engine/render/materials/Texture.h"
#include "engine/routine/Routine.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/InterfaceRoot.h"
#include "engine/widgets/SpriteAnimation.h"
#include "engine/widgets/WidgetBounds.h"
#include "game/core/GameManager.h"
#include "game/foundation/Debug.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/world/CachedSceneObjects.h"

#include <algorithm>
#include <charconv>
#include <cmath>

namespace GUIUtil {

using engine::Rect;

namespace {

engine::Camera& TownCamera() { return *engine::Ref(GameManager::Scene->MainCamera()); }

// Returns the camera that shows this layer.
engine::Camera& InterfaceCamera(int layer) {
  auto root = WidgetManager::Instance().GetUIRoot(layer);
  return *(root ? root->camera : engine::Ref<engine::Camera>());
}

Vector2 MiddleOfScreen() {
  return {static_cast<float>(engine::Screen::Width() / 2), static_cast<float>(engine::Screen::Height() / 2)};
}

// A screen 1080 pixels wide with a manualWidth of 720 gives 1.5. The same factor serves both axes.
float PixelsPerPoint(int manualWidth) {
  return static_cast<float>(engine::Screen::Width()) / static_cast<float>(manualWidth);
}

}  // namespace

// Returns the whole screen, so the offsets that GetPixelOffsetOfSafeArea() derives from it are
// zero.
Rect GetSafeArea() {
  return {0, 0, static_cast<float>(engine::Screen::Width()), static_cast<float>(engine::Screen::Height())};
}

// On a screen of 1080 x 1920 with a manualWidth of 720, the pixel (1080, 960) becomes (540, 0) /
// 1.5 = (360, 0).
Vector2 ScreenPointToUIScreen(int manualWidth, Vector2 screen) {
  return (screen - MiddleOfScreen()) / PixelsPerPoint(manualWidth);
}

Vector2 UIScreenPointToScreen(int manualWidth, Vector2 point) {
  return point * PixelsPerPoint(manualWidth) + MiddleOfScreen();
}

engine::Ray UIScreenPointToRay(int manualWidth, Vector2 point) {
  return TownCamera().ScreenRay(UIScreenPointToScreen(manualWidth, point));
}

Vector2 UIWorldToUIScreenPoint(const Vector3& position, int layer) {
  return ScreenPointToUIScreen(WidgetManager::Instance().GetWidth(),
                               InterfaceCamera(layer).WorldToScreen(position).XY());
}

Vector2 TownWorldToUIScreenPoint(int manualWidth, const Vector3& position) {
  Vector3 screen = TownCamera().WorldToScreen(position);
  Vector2 point = ScreenPointToUIScreen(manualWidth, screen.XY());
  if (screen.z >= 0) return point;
  // Behind the camera, positions are mirrored at the middle of the screen. So the point is turned round and moved out
  // of the screen.
  float length = point.Length(), outside = static_cast<float>(manualWidth) * 2;
  // With a manualWidth of 720, outside is 1440: a mirrored point (100, 0) becomes (-1440, 0),
  // while one that is farther away than 1440 is only turned round. A point at the middle has no
  // direction and would divide by zero, so it goes straight down.
  return length < 1e-3f ? Vector2(0, -outside) : -point * std::max(outside / length, 1.f);
}

Vector2 TownWorldToUIScreenPoint(const Vector3& position) {
  return TownWorldToUIScreenPoint(WidgetManager::Instance().GetWidth(), position);
}

bool IsInScreen(int manualWidth, int activeHeight, const Vector3& position) {
  auto width = static_cast<float>(manualWidth), height = static_cast<float>(activeHeight);
  // The rectangle is centred, as interface points are. Points behind the camera come back at least
  // two widths away, which is outside on screens of usual proportions.
  return Rect{-width / 2, -height / 2, width, height}.Contains(TownWorldToUIScreenPoint(manualWidth, position));
}

float GetUIScreenHalfWidth() { return static_cast<float>(WidgetManager::Instance().GetWidth() / 2); }

float GetUIScreenHalfHeight() {
  // Multiplies before it divides, so that whole numbers keep the proportions: 720 * 1920 / 1080 /
  // 2 = 640.
  return static_cast<float>(WidgetManager::Instance().GetWidth() * engine::Screen::Height() / engine::Screen::Width() /
                            2);
}

Vector2 GetPixelOffsetOfSafeArea(const SceneObject* object, TAnchor::Side side) {
  const auto* root = engine::InterfaceRoot::Of(*object);
  return GetPixelOffsetOfSafeArea(GetSafeArea(), root ? root->ActiveHeight() : WidgetManager::Instance().GetHeight(),
                                  side);
}

Vector2 GetPixelOffsetOfSafeArea(const Rect& safeArea, int activeHeight, TAnchor::Side side) {
  // Edge of the screen for each TAnchor::Side: x is -1 at the left and 1 at the right, y is -1 at the bottom and 1 at
  // the top.
  constexpr struct {
    int x, y;
  } kEdges[] = {{-1, -1}, {-1, 0}, {-1, 1}, {0, 1}, {1, 1}, {1, 0}, {1, -1}, {0, -1}, {0, 0}};
  // The side is used as an index, so the table has to keep the order of TAnchor::Side.
  auto [x, y] = kEdges[static_cast<int>(side)];
  Vector2 screen(static_cast<float>(engine::Screen::Width()), static_cast<float>(engine::Screen::Height()));
  auto inwards = [](int edge, float low, float high) { return edge < 0 ? low : edge > 0 ? high : 0; };
  // Offsets point inwards. If the safe area ends at 1820 of 1920 pixels, the top gets -100, which
  // an activeHeight of 1280 turns into about -67 points.
  Vector2 pixels(inwards(x, safeArea.x, safeArea.Max().x - screen.x),
                 inwards(y, safeArea.y, safeArea.Max().y - screen.y));
  return pixels * (static_cast<float>(activeHeight) / screen.y);
}

Vector2 GetOptimalPosition(const SceneObject* target, int width, int height) {
  engine::Camera& camera = InterfaceCamera(target->Layer());
  engine::Bounds bounds = engine::WidgetBounds(*target);
  Vector2 low = camera.WorldToScreen(target->PointToWorld(bounds.Min())).XY();
  Vector2 high = camera.WorldToScreen(target->PointToWorld(bounds.Max())).XY();
  Vector2 middle = (low + high) * 0.5f;
  Vector2 size = Vector2(static_cast<float>(width), static_cast<float>(height)) *
                 PixelsPerPoint(WidgetManager::Instance().GetWidth());
  // Half of both sizes lets the edges touch: a target 100 pixels high and a pop-up of 300 have
  // their middles 200 apart.
  Vector2 distance = (high - low + size) * 0.5f;

  auto fits = [&](Vector2 place) {
    Vector2 lower = place - size * 0.5f, upper = place + size * 0.5f;
    return lower.x >= 0 && lower.y >= 0 && upper.x <= static_cast<float>(engine::Screen::Width()) &&
           upper.y <= static_cast<float>(engine::Screen::Height());
  };
  Vector2 above(middle.x, middle.y + distance.y), left(middle.x - distance.x, middle.y);
  Vector2 right(middle.x + distance.x, middle.y);
  // The right side is taken even if it does not fit, so keep() has to correct the place
  // afterwards.
  Vector2 place = fits(above) ? above : fits(left) ? left : right;
  // Keeps the pop-up on the screen, even if it then covers a part of its target.
  auto keep = [](float middle, float length, int screen) {
    // On a screen of 1080 pixels, the middle of a pop-up of 400 stays between 200 and 880. If the
    // pop-up is larger than the screen, the upper limit wins and its right or top edge stays
    // visible.
    return std::min(std::max(middle, length / 2), static_cast<float>(screen) - length / 2);
  };
  return camera
      .ScreenToWorld({keep(place.x, size.x, engine::Screen::Width()), keep(place.y, size.y, engine::Screen::Height())})
      .XY();
}

static engine::Color BlendedPixel(const engine::Texture& texture, float x, float y) {
  int left = static_cast<int>(x), low = static_cast<int>(y);
  // In the last column and row, the pixel is blended with itself instead of reading past the
  // border.
  int right = std::min(left + 1, texture.Width - 1), high = std::min(low + 1, texture.Height - 1);
  float partX = x - static_cast<float>(left), partY = y - static_cast<float>(low);
  return Lerp(Lerp(texture.PixelAt(left, low), texture.PixelAt(right, low), partX),
              Lerp(texture.PixelAt(left, high), texture.PixelAt(right, high), partX), partY);
}

std::shared_ptr<engine::Texture> ResizeAndCrop(const engine::Texture& source, int width, int height) {
  // Finds the largest part of the source that has the proportions of the new size.
  auto sourceWidth = static_cast<float>(source.Width), sourceHeight = static_cast<float>(source.Height);
  // The smaller ratio keeps the cut inside the source. For 800 x 600 to 100 x 100, scale is min(8,
  // 6) = 6 and left is (800 - 600) / 2 = 100.
  float scale = std::min(sourceWidth / static_cast<float>(width), sourceHeight / static_cast<float>(height));
  float left = (sourceWidth - scale * static_cast<float>(width)) / 2;
  float low = (sourceHeight - scale * static_cast<float>(height)) / 2;

  engine::Image image{width, height, {}};
  image.Pixels.reserve(static_cast<std::size_t>(width) * static_cast<std::size_t>(height) * 4);
  for (int y = height - 1; y >= 0; y--) {
    for (int x = 0; x < width; x++) {
      engine::Color color =
          BlendedPixel(source, left + scale * static_cast<float>(x), low + scale * static_cast<float>(y));
      for (float part : {color.r, color.g, color.b, color.a}) {
        image.Pixels.push_back(static_cast<std::uint8_t>(std::lround(part * 255)));
      }
    }
  }
  return std::make_shared<engine::Texture>(std::move(image));
}

std::string ReplaceEnterKeyString(std::string_view text, int maxLineCount) {
  std::string limited;
  int breaks = 0;
  for (char letter : text) {
    // Keeps at most maxLineCount - 1 breaks and joins the lines after them: with 2, "a\nb\nc"
    // becomes "a\nbc".
    if (letter != '\n' || ++breaks < maxLineCount) limited += letter;
  }
  return limited;
}

int CheckReturnKeyType(engine::InputField* input, int maxLineCount) {
  using ReturnKey = engine::InputField::ReturnKey;
  auto breaks = static_cast<int>(std::ranges::count(input->text, '\n'));
  // With a maxLineCount of 3, the key still adds a line at 0 or 1 breaks and submits from 2 on.
  input->onReturnKey = breaks < maxLineCount - 1 ? ReturnKey::NewLine : ReturnKey::Submit;
  return breaks;
}

std::vector<SceneObject*> CreateItem(SceneObject* root, int count, bool enabled) {
  std::vector<SceneObject*> items;
  if (root->ChildCount() == 0) {
    DCon::LogError("node:{} has no child?", root->Name());
    return items;
  }
  // Existing children are reused, and those beyond count are switched off and left out of the
  // result. Copies are made only after this loop, from the first child, whose active state is set
  // by then. They get no SetActive() of their own.
  for (SceneObject* child : root->Children()) {
    bool isWanted = static_cast<int>(items.size()) < count;
    if (isWanted) items.push_back(child);
    child->SetActive(isWanted && enabled);
  }
  while (static_cast<int>(items.size()) < count) items.push_back(SceneObject::Instantiate(*items.front(), root));
  return items;
}

int NumberOf(const SceneObject& part, int otherwise) {
  const std::string& name = part.Name();
  // On failure or overflow, from_chars leaves otherwise as it was, so the fallback comes back.
  // Digits at the start are enough: "12b" gives 12, but "b12" gives the fallback.
  std::from_chars(name.data(), name.data() + name.size(), otherwise);
  return otherwise;
}

void MarkChosen(const SceneObject& tabs, int chosen) {
  for (SceneObject* tab : tabs.Children()) {
    // Compares text, so a tab named "03" does not match 3. Without a match, each tab shows "Off".
    bool isChosen = tab->Name() == std::to_string(chosen);
    tab->At("On")->SetActive(isChosen);
    tab->At("Off")->SetActive(!isChosen);
  }
}

// The object may be destroyed between two frames, so the Ref is tested again after each wait.
engine::Routine PlaySpriteAnimation(engine::Ref<engine::SpriteAnimation> animation) {
  animation->Play();
  while (animation && animation->IsPlaying()) co_yield nullptr;
  if (animation) animation->object->SetActive(false);
}

}  // namespace GUIUtil
