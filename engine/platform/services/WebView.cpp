/*
 * Load and the page served for ReturnTo both end in Reach, which stores the address and then calls
 * Started and Loaded. A hidden view opens no browser page, but still reports the address as
 * loaded.
 */
#include "engine/platform/services/WebView.h"

#include "engine/platform/device/Window.h"
#include "engine/platform/net/LoopbackPage.h"
#include "engine/scene/Declare.h"

#include <utility>

namespace engine {

static const Declares<WebView> declaredWebView("WebView");

void WebView::Init(Handlers newHandlers, std::string newUserAgent) {
  handlers = std::move(newHandlers);
  userAgent = std::move(newUserAgent);
}

void WebView::Load(const std::string& newAddress) {
  if (isVisible) Window::OpenPage(newAddress);
  Reach(newAddress);
}

void WebView::ReturnTo(const std::string& returnAddress) {
  // Lets go of the old page before the new one is made, as both may need the same address.
  returnPage_ = nullptr;
  returnPage_ = std::make_shared<LoopbackPage>(returnAddress,
                                               Guarded(this, [this](const std::string& reached) { Reach(reached); }));
}

void WebView::OnDisable() { returnPage_ = nullptr; }

void WebView::Reach(const std::string& newAddress) {
  address = newAddress;
  // Each of the handlers may destroy the view.
  Ref<WebView> self = this;
  // The copy outlives the view if Started destroys it; `self` is then empty and Loaded is skipped.
  Handlers told = handlers;
  if (told.Started) told.Started(newAddress);
  if (self && told.Loaded) told.Loaded(newAddress);
}

}  // namespace engine
