/*
 * Puts a browser view over the game and gives it either a web address or a page that came with the
 * application. SetMargin() only stores pixels that Open() later hands to the view, so it has to be
 * called first. Open() creates an object for the view, connects the callbacks and then chooses the
 * source by the beginning of the address. Close() destroys that object.
 */
#include "game/core/WebViewAdapter.h"

#include "engine/platform/files/Files.h"
#include "engine/platform/log/Log.h"
#include "engine/platform/services/WebView.h"
#include "engine/scene/Declare.h"
#include "engine/scene/SceneObject.h"
#include "game/core/GameManager.h"
#include "game/core/ScreenInfo.h"
#include "game/core/WebViewHelper.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/WidgetManager.h"

static const engine::Declares<WebViewAdapter> declaredWebViewAdapter("WebViewAdapter");

constexpr std::string_view kPageExtension = ".html";

static std::string WithoutSpaces(std::string address) {
  // The search goes on from the replaced place, where no space is left, so it ends. "a b" becomes
  // "a%20b"; other characters stay as they are, so escapes already present are not escaped twice.
  for (std::size_t at = 0; (at = address.find(' ', at)) != std::string::npos;) address.replace(at, 1, "%20");
  return address;
}

void WebViewAdapter::SetMargin(int left, int top, int right, int bottom) {
  WidgetManager& interface = WidgetManager::Instance();
  // Multiplies before it divides, because whole numbers would lose the fraction: 100 points on
  // 1920 pixels and an interface of 1280 give 150, not 100. A size of zero gives no margin instead
  // of a division by zero.
  auto scale = [](int points, int pixels, int size) { return size == 0 ? 0 : points * pixels / size; };
  int width = interface.GetWidth(), height = interface.GetHeight();
  marginLeft = scale(left, GameManager::Screen->DeviceWidth, width);
  marginRight = scale(right, GameManager::Screen->DeviceWidth, width);
  marginTop = scale(top, GameManager::Screen->DeviceHeight, height);
  marginBottom = scale(bottom, GameManager::Screen->DeviceHeight, height);
}

void WebViewAdapter::Open(std::string url, OnStarted started) {
  Url = std::move(url);
  webViewObject = engine::SceneObject::New("WebViewObject")->AddComponent<engine::WebView>();
  // The handler below captures this reference and not `this`, and tests it before use, because a
  // page may finish loading after the view is gone.
  engine::Ref<engine::WebView> view = webViewObject;
  engine::WebView::Handlers handlers;
  handlers.Message = [](const std::string& message) { engine::Log("CallFromJS[{}]", message); };
  handlers.Error = [](const std::string& message) { engine::Log("CallOnError[{}]", message); };
  handlers.Loaded = [view](const std::string& address) {
    engine::Log("CallOnLoaded[{}]", address);
    if (view) WebViewHelper::AskUserAgent(*view);
  };
  handlers.Started = [started = std::move(started)](const std::string& address) {
    engine::Log("CallOnStarted[{}]", address);
    if (started) started(address);
  };
  // The handlers go in before anything is loaded, so that they hear of the first page too.
  view->Init(std::move(handlers));
  view->SetMargins({marginLeft, marginTop, marginRight, marginBottom});
  view->SetVisible(true);
  Url.starts_with("http") ? view->Load(WithoutSpaces(Url)) : LoadShippedPage();
}

// Copies the page and its files to the data folder, because the browser cannot read them inside the application.
void WebViewAdapter::LoadShippedPage() {
  if (!Url.ends_with(kPageExtension)) return engine::LogError("{} is no page", Url);
  std::string name = Url.substr(0, Url.size() - kPageExtension.size()), page;
  // The page comes last for two reasons: its picture and script are in place before it is opened,
  // and `page` ends up as its path. If the page itself is missing, `page` holds another file or
  // nothing, and the test after the loop prevents loading it.
  for (std::string_view extension : {std::string_view(".jpg"), std::string_view(".js"), kPageExtension}) {
    std::string file = name;
    file += extension;
    auto bytes = engine::Files::Read(engine::Files::Join(engine::Files::AssetFolder(), file));
    if (!bytes) {
      engine::LogError("The application has no {}", file);
      continue;
    }
    page = engine::Files::Join(engine::Files::DataFolder(), file);
    engine::Files::Write(page, *bytes);
  }
  if (page.ends_with(kPageExtension)) webViewObject->Load("file://" + WithoutSpaces(page));
}

void WebViewAdapter::Close() {
  if (webViewObject) webViewObject->object->Destroy();
  webViewObject = nullptr;
}

void WebViewAdapter::ClearChacheData() {
  if (!webViewObject) return;
  webViewObject->ClearCache();
  webViewObject->ClearCookies();
  webViewObject->ClearCustomHeader();
}
