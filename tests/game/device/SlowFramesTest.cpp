#include "engine/platform/device/Screen.h"
#include "engine/platform/device/Window.h"
#include "game/ui/screens/farm/CropSeedWidget.h"
#include "schema/design/Crop.h"
#include "tests/game/fields/PlayedFields.h"
#include "tests/support/MouseEvents.h"

#include <cstdlib>

namespace {

// The window brings in its events before anybody looks for touches, if it was opened before there was anything to
// touch.
struct WindowFirst {
  WindowFirst() {
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    Open();
    engine::Window::Close();
  }
  static void Open() { engine::Window::Open("Kivra", 1280, 720); }
};

// On a slow computer a frame holds a whole movement of the mouse.
class SlowFrames : protected WindowFirst, public PlayedFields {
 protected:
  static void Push(Uint32 type, engine::Vector2 point) {
    PushMouse(type, static_cast<int>(point.x), engine::Screen::Height() - static_cast<int>(point.y));
  }
};

TEST_F(SlowFrames, LetSeedsBeDraggedOutOfTheirMenu) {
  EnterAt({8.5f, 12.5f});
  Tap(Soil(11));
  Pass(1.5);
  engine::Vector2 seed = PointOf(WaitFor("Crop Seed Widget")->GetComponent<CropSeedWidget>()->GetButton(kCarrot));
  engine::Vector2 soil = GameManager::Scene->MainCamera()->WorldToScreen(Soil(11)->Position()).XY();
  Open();
  Push(SDL_MOUSEBUTTONDOWN, seed);
  Push(SDL_MOUSEMOTION, seed + engine::Vector2(0, -70));
  Push(SDL_MOUSEMOTION, soil);
  Push(SDL_MOUSEBUTTONUP, soil);
  Pass(0.5);
  engine::Window::Close();
  WaitForAnswer("FarmCropAddReq");
  EXPECT_EQ(Plot(11)->Data->CropRef->ID(), kCarrot);
}

}  // namespace
