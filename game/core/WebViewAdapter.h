#pragma once

#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"

#include <functional>
#include <string>

namespace engine {
class WebView;
}

// Shows a page of the web over the game: news, help, events. It is one of the in-game tools.
class WebViewAdapter final : public engine::Component {
 public:
  using OnStarted = std::function<void(const std::string& address)>;

  // In the interface's points.
  void SetMargin(int left, int top, int right, int bottom);
  // The address of a page, or the path of one that came with the application, whose picture and script have the same
  // name. Hears of each page that the player gets to from there.
  void Open(std::string url, OnStarted started = {});
  void Close();
  void ClearChacheData();

  std::string Url;
  engine::Ref<engine::WebView> webViewObject;
  int marginLeft = 0, marginTop = 0, marginRight = 0, marginBottom = 0;  // in pixels

 private:
  void LoadShippedPage();
};
