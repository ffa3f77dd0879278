#pragma once

#include <cstdint>

// The pictures of characters and things that screens show: portraits, and models that turn and move. (The beginning of
// it.)
class LookViews {
 public:
  // Fetches the picture that a player has uploaded, for the screens that show it.
  void DownloadResidentPicture(std::int64_t avatarID);

 protected:
  // The town's resident is no longer the one of the portrait; and nobody is.
  void ForgetResidentPicture() {}
  void ForgetPictures() {}
};
