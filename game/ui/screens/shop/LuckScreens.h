/*
 * Opens the popup that previews a bag of cards and hands it the bag's number, a title and a way
 * back.
 */
#pragma once

#include "engine/platform/Log.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/UnbuiltWidgets.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"

// What can be drawn from a bag of cards, and how likely. (The beginning of it.)
class RoulettePerviewWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Roulette/RoulettePerViewWidget";

  static void Open(std::int32_t cardID, const std::string& title, Core::Action<> backToBaseView = {}) {
    // Nothing happens, and backToBaseView is not called, if the widget is not built.
    if (!IsWidgetBuilt(kID)) return;
    // The lambda captures by value, so the title and the callback remain valid even if the view is
    // filled in after Open has returned.
    UIManager::Instance().ChangeToGUIView<RoulettePerviewWidget>(kID, GUIViewOption::Default,
                                                                 [=](RoulettePerviewWidget& view) {
                                                                   view.cardId = cardID;
                                                                   view.BackToBaseView = backToBaseView;
                                                                   view.SetTitleText(title);
                                                                 });
  }
  void SetTitleText(const std::string&) { engine::Pending("RoulettePerviewWidget.SetTitleText"); }

  std::int32_t cardId = 0;
  Core::Action<> BackToBaseView;
};
