#pragma once

#include "game/ui/framework/WidgetBase.h"

#include <string>

// Frames a page of the web that lies over the game.
class WebViewWidget final : public WidgetBase {
 public:
  static constexpr std::string_view kID = "WebViewWidget";

  void OnClickClose();
  void OnNavigateBack() { OnClickClose(); }

  void Start() override;

  std::string url;  // of the page to open

 private:
  void PlaceFrame(int shift, int pageWidth, int pageHeight);
};
