/*
 * Paints the town's cells into square pictures, one pixel for each cell, and shows them as
 * textures. The occupant picture stays in occupantPixels_, so that single cells can be repainted
 * there and shown together later by UpdateOccupantTexture(). The element picture is built when it
 * is opened and is not kept.
 */
#include "engine/render/materials/Texture.h"
#include "game/world/grid/GridSystem.h"

#include <utility>

namespace {

constexpr int kOverlaySide = 256;

engine::Image BlankOverlay() {
  return {kOverlaySide, kOverlaySide, std::vector<std::uint8_t>(kOverlaySide * kOverlaySide * 4, 255)};
}

// Cell (0, 0) is in the middle of the picture. Cells outside the picture are left out.
void PaintOverlay(engine::Image& image, int x, int y, const engine::Color& color) {
  // Rows count downwards but y counts upwards, so y is subtracted: cell (0, 0) goes to column 128,
  // row 127, and cell (-128, 127) to the first pixel.
  int column = x + kOverlaySide / 2, row = kOverlaySide / 2 - 1 - y;
  if (column < 0 || column >= image.Width || row < 0 || row >= image.Height) return;
  std::uint8_t* pixel = &image.Pixels[static_cast<std::size_t>(row * image.Width + column) * 4];
  // A part must be from 0 to 1 to fit into a byte; 0.5 becomes 128.
  for (float part : {color.r, color.g, color.b, color.a}) *pixel++ = static_cast<std::uint8_t>(std::lround(part * 255));
}

void ShowOverlay(std::shared_ptr<engine::Texture>& texture, engine::Image image) {
  if (!texture) {
    texture = std::make_shared<engine::Texture>();
    texture->SetSmooth(false);
  }
  texture->SetPicture(std::move(image));
}

}  // namespace

void GridSystem::OpenOccupantTexture() {
  occupantPixels_ = BlankOverlay();
  for (const Grid& cell : outdoor_.grids) SetOccupantValueToTexture(cell.x, cell.y, cell.HasOccupant());
  // Passes a copy, because later repainting needs the buffer.
  ShowOverlay(occupantTexture, occupantPixels_);
}

void GridSystem::SetOccupantValueToTexture(int x, int y, bool value) {
  PaintOverlay(occupantPixels_, x, y, value ? engine::Color{0.5f, 0.5f, 0.5f, 0.7f} : engine::Color::White());
}

void GridSystem::UpdateOccupantTexture() {
  // Without a texture the flag is not read, so it stays set until one is open.
  if (occupantTexture && std::exchange(occupantDirty_, false)) occupantTexture->SetPicture(occupantPixels_);
}

void GridSystem::CloseOccupantTexture() {
  occupantTexture = nullptr;
  occupantPixels_ = {};
}

void GridSystem::OpenElementTexture() {
  engine::Image pixels = BlankOverlay();
  for (const Grid& cell : outdoor_.grids) PaintOverlay(pixels, cell.x, cell.y, cell.GetElementColor());
  ShowOverlay(elementTexture, std::move(pixels));
}
