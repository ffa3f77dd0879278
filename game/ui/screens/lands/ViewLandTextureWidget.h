/*
 * Declares a popup for a single picture, whose URL the caller hands over through LoadTexture.
 */
#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <string_view>

class URLTexture;

// Shows a land's picture at full size.
class ViewLandTextureWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "ViewLandTextureWidget";

  void LoadTexture(std::string_view url);
  void OnClickClose() { Hide(); }

  void Start() override;

  engine::Ref<URLTexture> texture;
};
