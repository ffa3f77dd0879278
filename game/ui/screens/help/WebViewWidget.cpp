/*
 * Opens a web page over the game and puts a frame around it. Start derives margins from the safe
 * area of the screen, places the frame by them and passes the same margins to the WebViewAdapter.
 * The url must be set before Start, the only place that reads it.
 */
#include "game/ui/screens/help/WebViewWidget.h"

#include "engine/platform/log/Log.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Atlas.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "game/core/GameManager.h"
#include "game/core/InGameTools.h"
#include "game/core/ScreenInfo.h"
#include "game/core/WebViewAdapter.h"
#include "game/ui/framework/ObservableTriggerExtensions.h"
#include "game/ui/framework/WidgetManager.h"

static const engine::Declares<WebViewWidget, WidgetBase> declaredWebViewWidget("WebViewWidget", [](auto& type) {
  type.Field("url", &WebViewWidget::url);
  type.Operation("OnClickClose", &WebViewWidget::OnClickClose);
  type.Operation("OnNavigateBack", &WebViewWidget::OnNavigateBack);
});

constexpr int kMargin = 50, kRightMargin = 150;  // the close button is on the right

// Null if there are no tools or no adapter below them. Callers check for this, so the frame can
// then be shown and hidden without a page.
static WebViewAdapter* Adapter() {
  return GameManager::Tools ? GameManager::Tools->object->GetComponentInChildren<WebViewAdapter>(true) : nullptr;
}

void WebViewWidget::Start() {
  auto& widgets = WidgetManager::Instance();
  auto* panel = GetComponent<engine::Panel>();
  using namespace ObservableTriggerExtensions;
  OnShowAsObservable(this).Subscribe([=, &widgets] { widgets.ShowOverlayBackscreen(panel, {}, true); }).EndWith(this);
  OnHideAsObservable(this).Subscribe([=, &widgets] { widgets.HideOverlayBackscreen(panel); }).EndWith(this);

  int width = widgets.GetWidth(), height = widgets.GetHeight();
  engine::Rect safeArea = ScreenInfo::DeviceSafeArea();
  auto deviceWidth = static_cast<float>(ScreenInfo::Width());
  // Converts device pixels to the units of the UI. If the UI is 1280 wide on a device of 2560
  // pixels, a notch of 100 pixels on the left takes 50 units, and `left` becomes 50 + 50 = 100.
  auto inPoints = [&](float pixels) { return static_cast<int>(pixels * static_cast<float>(width) / deviceWidth); };
  int left = inPoints(safeArea.x) + kMargin;
  int right = inPoints(deviceWidth - safeArea.x - safeArea.width) + kRightMargin;
  int pageWidth = width - left - right, pageHeight = height - 2 * kMargin;
  engine::Log("left={}, right={}, top={}, bottom={}", left, right, kMargin, kMargin);
  engine::Log("width={}, height={}", pageWidth, pageHeight);

  // The difference of the margins is twice the distance from the middle of the screen to the
  // middle of the page. Margins of 100 and 150 give -50, so the page is centred 25 to the left.
  PlaceFrame(left - right, pageWidth, pageHeight);
  if (WebViewAdapter* adapter = Adapter()) {
    adapter->SetMargin(left, kMargin, right, kMargin);
    adapter->Open(url, {});
  }
}

// Places the frame so that its inner edge surrounds the page.
void WebViewWidget::PlaceFrame(int shift, int pageWidth, int pageHeight) {
  auto* frame = object->At<engine::Sprite>("webview");
  const engine::Atlas::Sprite* picture = frame->Entry();
  // The widths of the borders come from the atlas entry. Without one the frame keeps its place and
  // size, and Start goes on to open the page.
  if (!picture) return;
  int left = static_cast<int>(picture->left), right = static_cast<int>(picture->right);
  int top = static_cast<int>(picture->top), bottom = static_cast<int>(picture->bottom);
  // Borders of unequal width move the middle of the frame away from that of the page. With a shift
  // of -50 and borders of 10 on the left and 30 on the right, x is (-50 - 10 + 30) / 2 = -15.
  int x = (shift - left + right) / 2, y = (bottom - top) / 2;
  engine::Log("viewX={}, viewY={}", x, y);
  engine::Log("border:left={}, right={}, top={}, bottom={}", left, right, top, bottom);
  frame->object->SetLocalPosition({static_cast<float>(x), static_cast<float>(y), 0});
  frame->SetSize({static_cast<float>(left + pageWidth + right), static_cast<float>(top + pageHeight + bottom)});
}

void WebViewWidget::OnClickClose() {
  // The page belongs to the adapter and not to this widget, so it is closed separately.
  if (WebViewAdapter* adapter = Adapter()) adapter->Close();
  Hide();
}
