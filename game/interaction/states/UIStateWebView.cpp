/*
 * Opens a web page between fixed margins and closes it when the state is left. The page component
 * is looked up anew each time, so both ends also work without it; the widgets around it are then
 * still switched.
 */
#include "game/interaction/states/UIStateWebView.h"

#include "game/core/GameManager.h"
#include "game/core/InGameTools.h"
#include "game/core/ScreenInfo.h"
#include "game/core/WebViewAdapter.h"
#include "game/data/log/EventLogNames.h"
#include "game/services/log/EventLogManager.h"
#include "game/ui/framework/WidgetManager.h"

namespace {

constexpr int kPageSideMargin = 150, kPageEndMargin = 50;

WebViewAdapter* FindWebPage() {
  return GameManager::Tools ? GameManager::Tools->GetComponent<WebViewAdapter>() : nullptr;
}

}  // namespace

void UIStateWebView::Enter() {
  UIStateBase::Enter();
  EventLogManager::Instance().SetSceneData(EventKeys::GUIView, std::string_view("WebView"));
  WidgetManager& widgets = WidgetManager::Instance();
  ShrinkMainHUD();
  widgets.Hide("Dialog Widget");
  widgets.Show("Exit Mode Button");
  ShowBackscreen(true, false);

  if (WebViewAdapter* page = FindWebPage()) {
    int pixels = ScreenInfo::Width();
    // Scales the safe area's left inset from screen width to widget width. An inset of 100 on a
    // screen 2000 wide, with widgets 1000 wide, gives 100 * 1000 / 2000 = 50, so both side margins
    // become 200. A width of 0 would divide by zero and counts as no inset.
    int notch =
        pixels > 0 ? static_cast<int>(ScreenInfo::SafeArea().x * static_cast<float>(widgets.GetWidth())) / pixels : 0;
    page->SetMargin(notch + kPageSideMargin, kPageEndMargin, notch + kPageSideMargin, kPageEndMargin);
    page->Open(url);
  }
  AnnounceOpened();
}

void UIStateWebView::Leave() {
  UIStateBase::Leave();
  if (WebViewAdapter* page = FindWebPage()) page->Close();
  HideBackscreen();
  WidgetManager::Instance().Hide("Exit Mode Button");
  AnnounceClosed();
}
