#pragma once

#include "engine/platform/formats/Image.h"
#include "tools/asset-packer/stand-ins/craft/Clay.h"

#include <string_view>

namespace standins::people {

inline constexpr Vector3 kHeadMiddle(0, 1.18f, 0);

// Where the eyes and mouths lie in a face's texture, in points. Each drawing has a cell, and the cells are counted down
// the columns. A head shows the first eyes and the first mouth; the game shifts the texture to show others.
struct FaceAtlas {
  static constexpr int kEyeWidth = 102, kEyeHeight = 64, kMouthWidth = 52, kMouthHeight = 32;
  int side;
  int mouthsLeft;  // where the eyes' columns end and the mouths begin
};
// The atlas with a face's own drawing, and the one with the emotions that all faces share.
inline constexpr FaceAtlas kOwnAtlas{256, 204}, kEmotionAtlas{512, 408};

// A white head with ears and a nose, which shows the first eyes and the first mouth of the atlas.
Clay MakeHead(const FaceAtlas& atlas);
// Paints the eyes and the mouths of a face. The picture is transparent wherever the skin shows. The words of the face's
// name decide its style.
engine::Image PaintFace(std::string_view name, const FaceAtlas& atlas);

}  // namespace standins::people
