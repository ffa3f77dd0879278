#pragma once

#include "game/ui/framework/WidgetBase.h"

#include <string>

// A frame around a web page that is shown over the game.
class WebViewWidget final : public WidgetBase {
 public:
  static constexpr std::string_view kID = "WebViewWidget";

  void OnClickClose();
  void OnNavigateBack() { OnClickClose(); }

  void Start() override;

  std::string url;  // address of the page

 private:
  void PlaceFrame(int shift, int pageWidth, int pageHeight);
};
