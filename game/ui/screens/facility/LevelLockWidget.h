#pragma once

#include "game/ui/framework/layouts/PopupBaseType0.h"

#include <string_view>

// Shows the level from which something can be used or enlarged.
class LevelLockWidget final : public PopupBaseType0 {
 public:
  static constexpr std::string_view kID = "LevelLock Widget";

  void SetUseLevelLimit(int levelLimit, std::string_view name);
  void SetExpandLevelLimit(int levelLimit, std::string_view name);
  // Says that the thing is coming soon, instead of a level.
  void SetComingSoon();
  void OnNavigateBack();

  void Awake() override;

 private:
  void SetLevelLimit(std::string_view stringID, int levelLimit, std::string_view name);
  void Write(std::string_view path, std::string_view text);
};
