#pragma once

#include "engine/scene/Component.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace engine {

class LoopbackPage;

// A web page over the game's picture. A phone shows it there. A computer opens it in the browser beside the game,
// treats it as loaded at once, and only stores its margins and other settings; tests call the handlers themselves.
class WebView final : public Component {
 public:
  using Handler = std::function<void(const std::string&)>;
  struct Handlers {
    Handler Message;  // called when a script in the page calls Game.call(text)
    Handler Error;
    Handler Loaded, Started;  // called with the page's address
  };
  // Pixels at the edges that the page leaves free.
  struct Margins {
    int left = 0, top = 0, right = 0, bottom = 0;
    bool operator==(const Margins&) const = default;
  };

  // If `userAgent` is empty, the page gets the browser's own.
  void Init(Handlers handlers, std::string userAgent = {});
  void SetMargins(const Margins& margins) { this->margins = margins; }
  void SetVisible(bool visible) { isVisible = visible; }
  void Load(const std::string& address);
  // Sets the address on this device to which the page leads at the end, for example after a sign-in. A phone's own
  // browser reports when it gets there; for a browser beside the game, the address is served while this component is
  // active. Throws std::runtime_error if another program uses the address.
  void ReturnTo(const std::string& address);
  // Called when the browser has opened a page.
  void Reach(const std::string& address);
  void RunScript(std::string script) { scripts.push_back(std::move(script)); }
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
