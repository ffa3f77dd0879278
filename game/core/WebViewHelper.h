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

// Opens the pages on which players sign in with their accounts elsewhere.
namespace WebViewHelper {

// Hears of each page that the view gets to. It may take its time; the view does not wait for it.
using OnStarted = std::function<engine::Task<>(std::string address)>;
using OnMessage = std::function<void(const std::string& message)>;

// The caller destroys the view's object. Without a parent, the view leaves the top of the screen free. An empty user
// agent is the browser's own.
engine::WebView* OpenWebView(engine::SceneObject* parent, const std::string& url, const std::string& customUserAgent,
                             bool showWebView, bool clearCookie, OnStarted started, Language language,
                             OnMessage onMessage);
void Init(engine::WebView& view, const std::string& customUserAgent, bool clearCookie, OnStarted started,
          Language language, OnMessage onMessage);
// The page answers with a message: "ua=" and how the browser introduces itself.
void AskUserAgent(engine::WebView& view);

}  // namespace WebViewHelper
