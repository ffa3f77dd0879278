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

// Lists the tokens in the player's wallet, one kind at a time. PackingWidgetInfo.cpp has what the player can do with
// the selected token.
class PackingWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Packing Widget";

  // -- The list. A tab is the number of a Kivra::ItemType.
  void OnClickTab(engine::SceneObject* tab);
  void RefreshTabView(std::string_view tabName);
  // OnViewDataTopUpdate() requests the first page of a tab's tokens, OnViewDataNextUpdate() the next page.
  void OnViewDataTopUpdate(int tab);
  void OnViewDataNextUpdate() { pages_.AskNext(); }
  void OnClickRefresh();
  // Fills the list with the tokens of this tab that have been loaded.
  void RefreshView(int tab, bool reposition);
  // Selects a token. nullptr selects none.
  void OnClickItem(std::shared_ptr<PackingItemData> cell);
  void WaitingStart();
  void WaitingEnd();

  // -- The selected token.
  void RefreshInfoView(std::shared_ptr<PackingBoxItemData> token);
  void OnClickInfoBtn();
  void OnClickUnPacking();
  void OnClickSell();
  void OnClickUnSell();
  void OnClickStarFramSell();
  void OnClickStopWorking();

  // -- Buttons that need no selected token.
  void OnClickOpenPacking();
  void OnClickWallet();
  void OnClickTrade();
  void OnClickClose() { CloseView(); }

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
  // Read by the lesson about packing: whether the player is linking a wallet at the moment, and whether they have
  // linked one during the lesson.
  bool IsLinkingAccountInTutorial = false, IsAccountLinkedComplete = false;

 private:
  enum class Choice { First, Kept };
  void Fetch(int tab, Choice choice);
  void AskForPage(int tab, int page, Choice choice);
  void ShowPage(int tab, int page, Choice choice);
  bool FitsThePlayer(const PackingBoxItemData& token) const;
  void ShowState(const PackingBoxItemData& token);
  void LinkWallet();

  ListPages pages_;
  int askedTab_ = 0;  // tab whose tokens were requested last
  std::shared_ptr<PackingItemData> curSelectItem;
  engine::DateTime curRefreshTime;
};
