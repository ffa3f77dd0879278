#pragma once

#include "engine/scene/Component.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace engine {

class LoopbackPage;

// A page of the web that lies over the game's picture, for as long as its object is there. A phone lays its own browser
// there. A computer shows the page in its browser beside the game, takes it as loaded at once, and keeps what else it
// was asked; a test speaks for the page through the handlers.
class WebView final : public Component {
 public:
  using Handler = std::function<void(const std::string&)>;
  struct Handlers {
    Handler Message;  // scripts in the page send it with Game.call(text)
    Handler Error;
    Handler Loaded, Started;  // with the page's address
  };
  // Pixels at the edges that the page leaves free.
  struct Margins {
    int left = 0, top = 0, right = 0, bottom = 0;
    bool operator==(const Margins&) const = default;
  };

  // Without a user agent the page learns the browser's own.
  void Init(Handlers handlers, std::string userAgent = {});
  void SetMargins(const Margins& margins) { this->margins = margins; }
  void SetVisible(bool visible) { isVisible = visible; }
  void Load(const std::string& address);
  // Where the page leads in the end, an address on this device. A phone's own browser tells of it by itself; one beside
  // the game comes back there for as long as this is active. Throws std::runtime_error when another program is there.
  void ReturnTo(const std::string& address);
  // The browser has got to a page.
  void Reach(const std::string& address);
  void RunScript(std::string script) { scripts.push_back(std::move(script)); }
  // The files on the device, too.
  void ClearCache() { hasCache = false; }
  void ClearCookies() { hasCookies = false; }
  void ClearCustomHeader() { hasCustomHeader = false; }

  void OnDisable() override;

  Handlers handlers;
  std::string address, userAgent;
  Margins margins;
  bool isVisible = false;
  std::vector<std::string> scripts;
  bool hasCache = true, hasCookies = true, hasCustomHeader = true;

 private:
  std::shared_ptr<LoopbackPage> returnPage_;
};

}  // namespace engine
