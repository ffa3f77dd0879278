#pragma once

#include "game/interaction/states/UIStateScreenView.h"

#include <string>

// Shows a web page over the town.
class UIStateWebView final : public UIStateScreenView {
 public:
  explicit UIStateWebView(std::string url) : UIStateScreenView(UIState::WebView), url(std::move(url)) {}

  void Enter() override;
  void Leave() override;

 private:
  std::string url;
};
