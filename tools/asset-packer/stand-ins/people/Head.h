#pragma once

#include "engine/platform/formats/Image.h"
#include "tools/asset-packer/stand-ins/craft/Clay.h"

#include <string_view>

namespace standins::people {

inline constexpr Vector3 kHeadMiddle(0, 1.18f, 0);

// How eyes and mouths lie in a face's texture, in points from its upper left corner. The cells are counted down the
// columns, and the game shifts the first one to the one that it wants.
struct FaceAtlas {
  static constexpr int kEyeWidth = 102, kEyeHeight = 64, kMouthWidth = 52, kMouthHeight = 32;
  int side;
  int mouthsLeft;  // where the columns of eyes end
};
// A face's own drawing, and the emotions that all faces share.
inline constexpr FaceAtlas kOwnAtlas{256, 204}, kEmotionAtlas{512, 408};

// White, with ears and a nose; it shows the first eyes and the first mouth of such an atlas.
Clay MakeHead(const FaceAtlas& atlas);
// Clear wherever the skin shows. The words of the face's name decide its style.
engine::Image PaintFace(std::string_view name, const FaceAtlas& atlas);

}  // namespace standins::people
