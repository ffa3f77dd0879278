/*
 * Creates browser views for signing in and connects their callbacks. OpenWebView() makes the
 * object, has Init() install the handlers and clear old data if asked, and loads the address only
 * after that. Init() also serves views that a caller has made itself.
 */
#include "game/core/WebViewHelper.h"

#include "engine/platform/log/Log.h"
#include "engine/platform/services/WebView.h"
#include "engine/scene/SceneObject.h"
#include "game/core/ScreenInfo.h"

engine::WebView* WebViewHelper::OpenWebView(engine::SceneObject* parent, const std::string& url,
                                            const std::string& customUserAgent, bool showWebView, bool clearCookie,
                                            OnStarted started, Language language, OnMessage onMessage) {
  auto* view = engine::SceneObject::New("WebViewObject", parent)->AddComponent<engine::WebView>();
  Init(*view, customUserAgent, clearCookie, std::move(started), language, std::move(onMessage));
  engine::Log("loadurl:{}", url);
  // Leaves a tenth of the height free: 108 pixels of 1080.
  if (!parent) view->SetMargins({.top = ScreenInfo::Height() / 10});
  view->SetVisible(showWebView);
  view->Load(url);
  return view;
}

void WebViewHelper::Init(engine::WebView& view, const std::string& customUserAgent, bool clearCookie, OnStarted started,
                         Language, OnMessage onMessage) {
  engine::WebView::Handlers handlers;
  handlers.Message = std::move(onMessage);
  handlers.Started = [started = std::move(started)](const std::string& address) {
    // An empty callback is skipped, because calling it would throw. Forget() lets the returned
    // task run on without anybody waiting for it.
    if (started) started(address).Forget();
  };
  view.Init(std::move(handlers), customUserAgent);
  if (!customUserAgent.empty()) AskUserAgent(view);
  if (!clearCookie) return;
  // Happens before OpenWebView() loads the page, so that the page does not find the cookies of an
  // earlier sign-in.
  view.ClearCookies();
  view.ClearCache();
}

void WebViewHelper::AskUserAgent(engine::WebView& view) { view.RunScript("Game.call('ua=' + navigator.userAgent)"); }
