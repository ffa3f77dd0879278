/*
 * Opens a page in the window if the view is visible, and tells the handlers about it at once.
 */
#include "engine/platform/WebView.h"

#include "engine/platform/Window.h"
#include "engine/scene/Declare.h"

#include <utility>

namespace engine {

static const Declares<WebView> declaredWebView("WebView");

void WebView::Init(Handlers newHandlers, std::string newUserAgent) {
  handlers = std::move(newHandlers);
  userAgent = std::move(newUserAgent);
}

void WebView::Load(const std::string& newAddress) {
  address = newAddress;
  if (isVisible) Window::OpenPage(address);
  // Either may destroy the view.
  Ref<WebView> self = this;
  // The copy stays alive while its handlers run, even if Started destroys the view.
  Handlers told = handlers;
  if (told.Started) told.Started(newAddress);
  if (self && told.Loaded) told.Loaded(newAddress);
}

}  // namespace engine
