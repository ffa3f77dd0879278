#pragma once

#include "engine/scene/Component.h"
#include "schema/wire/Forward.h"

#include <cstdint>

// A blocked player in the settings, with the button that lifts the block.
class BannedSlot final : public engine::Component {
 public:
  void SetData(const Kivra::BlockAvatar& player);
  void OnClickRemove();

 private:
  std::int64_t avatarID = 0;
  bool isWaiting_ = false;  // whether the request to lift the block waits for its answer
};
