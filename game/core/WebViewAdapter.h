#pragma once

#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"

#include <functional>
#include <string>

namespace engine {
class WebView;
}

// Shows a web page over the game, such as news, help or events.
class WebViewAdapter final : public engine::Component {
 public:
  using OnStarted = std::function<void(const std::string& address)>;

  // Sets the margins, in points of the interface.
  void SetMargin(int left, int top, int right, int bottom);
  // Opens a web address, or the path of a page that came with the application. Such a page comes with a picture and a
  // script of the same name. `started` is called whenever a page begins to load.
  void Open(std::string url, OnStarted started = {});
  void Close();
  void ClearChacheData();

  std::string Url;
  engine::Ref<engine::WebView> webViewObject;
  int marginLeft = 0, marginTop = 0, marginRight = 0, marginBottom = 0;  // in pixels

 private:
  void LoadShippedPage();
};
