#pragma once

#include "engine/scene/SceneObject.h"
#include "game/data/player/AssetArgs.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"

// Shows what a pet has fetched. The player gets it when the screen closes, for whatever reason.
class PetItemCollectResultWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Pet Item Collect Result Widget";

  void SetResultAck(AssetArgs assets) { asset = std::move(assets); }

  void Start() override { SetupViewTransform(object->At("Child")); }
  void OnUpdateView() override;
  void OnBeginShrink() override { GiveAssets(); }
  void OnDisable() override;
  void OnClose() { CloseView(); }

  std::int32_t selectRefID = 0;

 private:
  void GiveAssets();

  AssetArgs asset;
};
