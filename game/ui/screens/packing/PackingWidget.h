#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "game/ui/framework/lists/ListPages.h"

#include <memory>
#include <string_view>

namespace engine {
class Button;
class Label;
}  // namespace engine
class PackingBoxItemData;
class TButtonEnabler;
class TPressGuard;
class UIReuseGrid;
struct PackingItemData;

// The tokens in the player's wallet, one kind at a time, and what can be done with the one that is chosen
// (PackingWidgetInfo.cpp).
class PackingWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Packing Widget";

  // -- The list. A tab is the number of a Kivra::ItemType.
  void OnClickTab(engine::SceneObject* tab);
  void RefreshTabView(std::string_view tabName);
  // Asks for the tab's first page, or for the next one.
  void OnViewDataTopUpdate(int tab);
  void OnViewDataNextUpdate() { pages_.AskNext(); }
  void OnClickRefresh();
  // Shows what is known of the tab's tokens.
  void RefreshView(int tab, bool reposition);
  // Nothing for none.
  void OnClickItem(std::shared_ptr<PackingItemData> cell);
  void WaitingStart();
  void WaitingEnd();

  // -- The chosen one.
  void RefreshInfoView(std::shared_ptr<PackingBoxItemData> token);
  void OnClickInfoBtn();
  void OnClickUnPacking();
  void OnClickSell();
  void OnClickUnSell();
  void OnClickStarFramSell();
  void OnClickStopWorking();

  // -- Whatever is chosen.
  void OnClickOpenPacking();
  void OnClickWallet();
  void OnClickTrade();
  void OnClickClose();

  void Start() override;
  void OnUpdateView() override;
  void OnUpdateState() override;

  engine::Ref<engine::SceneObject> infoView, tabViewTrans, noneNTFTips;
  engine::Ref<UIReuseGrid> itemGrid;
  engine::Ref<TPressGuard> OpenPackingButton, UnPackingButton, PackingInfoButton;
  engine::Ref<engine::Button> closeButton;
  engine::Ref<engine::Label> walletAddressLabel;

  std::shared_ptr<PackingBoxItemData> curInfoData;
  int curTabIndex = 0;
  // For the lesson about packing: the player is linking a wallet just now, and has done so.
  bool IsLinkingAccountInTutorial = false, IsAccountLinkedComplete = false;

 private:
  enum class Choice { First, Kept };
  void Fetch(int tab, Choice choice);
  void AskForPage(int tab, int page, Choice choice);
  void ShowPage(int tab, int page, Choice choice);
  void ShowTab(int tab);
  bool FitsThePlayer(const PackingBoxItemData& token) const;
  void ShowState(const PackingBoxItemData& token);
  void LinkWallet();

  ListPages pages_;
  int askedTab_ = 0;  // whose tokens are on their way, or have come
  std::shared_ptr<PackingItemData> curSelectItem;
  engine::DateTime curRefreshTime;
};
