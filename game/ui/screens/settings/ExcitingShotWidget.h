#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <cstdint>
#include <memory>
#include <string>

class MyAvatarData;

// Shows a special moment in a frame, with the player's name and face. The player can save and share it as a picture.
class ExcitingShotWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "ExcitingShot Widget";

  enum class ExcitingShotType : std::int32_t {
    None = -1,
    PondFishing = 0,
    HouseUpgrade = 1,
    GranaryUpgrade = 2,
    BarnUpgrade = 3
  };

  // `upgradeSize` is the new size of a storage.
  static void Open(ExcitingShotType type, std::int32_t upgradeSize = 0);

  void OnStartCaptureAndShare();
  void OnClickClose() { CloseView(); }

  void Start() override;
  void OnUpdateView() override;

  ExcitingShotType excitingType = ExcitingShotType::None;
  std::string saveFilePath;
  std::shared_ptr<MyAvatarData> myAvatarData;
  engine::Ref<engine::SceneObject> targetView;
  std::int32_t upgradeSize = 0;

 private:
  void UpdateBG();
  void ShowMoment();
  void Share();
};
