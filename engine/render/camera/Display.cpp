/*
 * Passes calls on to the painter, which draws the frames, and to the gl layer, which holds the
 * graphics context, and keeps no state of its own.
 */
#include "engine/render/camera/Display.h"

#include "engine/platform/files/Files.h"
#include "engine/render/gl/Context.h"
#include "engine/render/gl/RenderTarget.h"
#include "engine/render/materials/Texture.h"
#include "engine/render/painter/Painter.h"

#include <stdexcept>

namespace engine::Display {

bool OpenOffScreen() { return gl::OpenOffScreen(); }
bool IsOpen() { return gl::IsReady(); }
void Close() { gl::Close(); }
void UseWindow() { gl::UseCurrentContext(); }
void Show(int windowWidth, int windowHeight) {
  // Does nothing while the painter has no picture of the screen yet.
  if (auto picture = Painter::The().ScreenPicture()) gl::ShowPicture(*picture, windowWidth, windowHeight);
}

void SetSeen(bool isSeen) { Painter::The().IsSeen = isSeen; }
bool IsSeen() { return Painter::The().IsSeen; }

Image Picture() {
  constexpr float kWhole = Image::kMaxSide;
  return Picture({0, 0, kWhole, kWhole});
}

Image Picture(const Rect& part) {
  // An open context, even a window's, is kept: a new one is only made if there is none.
  if (!OpenOffScreen()) throw std::runtime_error("Nothing can be drawn on this machine");
  // Draws first, so that the pixels read below show the present scene.
  Painter::The().DrawFrame();
  return gl::ReadPicture(*Painter::The().ScreenPicture(), part);
}

void SetQuality(Quality quality) { Painter::The().SetQuality(quality); }

void SavePicture(const std::string& file) { Files::Write(file, Picture().EncodePng()); }

const Costs& LatestCosts() { return Painter::The().Costs(); }

}  // namespace engine::Display
