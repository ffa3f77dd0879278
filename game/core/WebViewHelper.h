#pragma once

#include "engine/routine/Task.h"

#include <cstdint>
#include <functional>
#include <string>

namespace engine {
class SceneObject;
class WebView;
}  // namespace engine
enum class Language : std::int32_t;

// Opens the pages on which players sign in with their accounts of other services.
namespace WebViewHelper {

// OnStarted is called for each page that the view opens. The view does not wait for its task to end.
using OnStarted = std::function<engine::Task<>(std::string address)>;
using OnMessage = std::function<void(const std::string& message)>;

// OpenWebView() leaves the top of the screen free if `parent` is nullptr. Its caller has to destroy the view's object.
// If `customUserAgent` is empty, the browser uses its own.
engine::WebView* OpenWebView(engine::SceneObject* parent, const std::string& url, const std::string& customUserAgent,
                             bool showWebView, bool clearCookie, OnStarted started, Language language,
                             OnMessage onMessage);
void Init(engine::WebView& view, const std::string& customUserAgent, bool clearCookie, OnStarted started,
          Language language, OnMessage onMessage);
// Makes the page send a message that consists of "ua=" and the browser's user agent.
void AskUserAgent(engine::WebView& view);

}  // namespace WebViewHelper
