/*
 * Copies small pictures into one large texture and remembers where each lies. Find returns the
 * known place while the picture is unchanged; otherwise it has the packer choose a spot and copies
 * the pixels there. The returned pointer leads into places_ and holds only until the atlas starts
 * anew.
 */
#include "engine/render/interface/IconAtlas.h"

#include "engine/render/materials/Texture.h"

#include <algorithm>
#include <cstring>
#include <vector>

namespace engine {
namespace {

constexpr int kSide = 2048;
constexpr int kIconAtlasLargest = 160;  // pixels; larger pictures are often drawn small, which needs mipmaps
constexpr int kBorder = 1;              // repeats the outermost pixels, for smooth edges

}  // namespace

IconAtlas::IconAtlas() : shelves_(kSide) {}

const Rect* IconAtlas::Find(const std::shared_ptr<Texture>& picture) {
  bool fits = picture && picture->Width > 0 && picture->Width <= kIconAtlasLargest && picture->Height > 0 &&
              picture->Height <= kIconAtlasLargest && picture->PixelFormat() == Texture::Format::Color &&
              !picture->Pixels().empty() && picture->IsSmooth();
  if (!fits) return nullptr;
  Place& place = places_[picture.get()];
  // The key is only an address, which a new picture may get after an old one is gone, so the weak
  // pointer has to agree too.
  if (place.picture.lock() == picture && place.version == picture->Version()) return &place.place;

  if (!atlas_) atlas_ = std::make_shared<Texture>(kSide, kSide);
  auto corner = shelves_.Place(picture->Width + 2 * kBorder, picture->Height + 2 * kBorder);
  if (!corner) {
    // The atlas is full, so it starts anew; pictures that are still shown are added again.
    places_.clear();
    shelves_.Clear();
    version_++;
    // `place` is gone with the map, so the search begins again, now with an empty atlas.
    return Find(picture);
  }
  Copy(*picture, *corner);
  constexpr float kWhole = kSide;
  auto width = static_cast<float>(picture->Width), height = static_cast<float>(picture->Height);
  // Leaves out the border and turns y over, as texture coordinates start at the bottom: a picture
  // of height 32 in the corner at 0 gets y = 1 - 33 / 2048.
  place = {
      picture,
      picture->Version(),
      {(corner->x + kBorder) / kWhole, 1 - (corner->y + kBorder + height) / kWhole, width / kWhole, height / kWhole}};
  return &place.place;
}

void IconAtlas::Copy(const Texture& picture, Vector2 corner) {
  int width = picture.Width + 2 * kBorder, height = picture.Height + 2 * kBorder;
  std::vector<std::uint8_t> pixels(static_cast<std::size_t>(width) * height * 4);
  for (int y = 0; y < height; y++) {
    for (int x = 0; x < width; x++) {
      // In the border x - kBorder lies outside the picture, so -1 becomes 0.
      int fromX = std::clamp(x - kBorder, 0, picture.Width - 1), fromY = std::clamp(y - kBorder, 0, picture.Height - 1);
      std::memcpy(&pixels[(static_cast<std::size_t>(y) * width + x) * 4],
                  &picture.Pixels()[(static_cast<std::size_t>(fromY) * picture.Width + fromX) * 4], 4);
    }
  }
  atlas_->SetPart(static_cast<int>(corner.x), static_cast<int>(corner.y), width, height, pixels.data());
}

}  // namespace engine
