#pragma once

#include "engine/reactive/Subscription.h"
#include "engine/routine/Routine.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <string_view>
#include <vector>

namespace engine {
class Template;
}
class AdPageSlot;
class TPageOrganizer;
class TPageView;

// A ware in the advert paper.
struct AdProductInfo {
  std::shared_ptr<Kivra::RoadShopAdvertPaperItem> adProduct;
};

// The advert paper in the post box. It shows what others sell at their stalls, on sheets that the player turns. At home
// the player can get a new paper from time to time, or at once for crystals.
class AdPaperWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "AdPaper Widget";
  static constexpr int slotsPerPage = 4, slotsPerDualPage = 8;
  static constexpr float AutoTurnDelay = 1;

  static void Open();

  void StartAdPaperWidget(std::shared_ptr<Kivra::RoadShopAdvertPaper> paper);
  // Shows the same paper again, open at the same page, but without the video.
  void ReloadView();
  void TurnPage(bool next);

  void OnClickArrowLeft() { TurnPage(false); }
  void OnClickArrowRight() { TurnPage(true); }
  void OnClickSkipCache();
  void OnClickRefreshButton() { SendPaperRequest(); }
  void OnClickClose() { CloseView(); }
  void OnClickCover() {}

  void Start() override;
  void OnSetupView() override;
  void OnUpdateView() override;
  void OnEndExpand() override;
  void OnBeginShrink() override;

  std::shared_ptr<engine::Template> pageSlotTemplate;
  engine::Ref<TPageOrganizer> pageOrganizer;

 private:
  void PrepagePages(bool autoTurn);
  void FillPages();
  engine::Routine OpenByItself();
  void UpdateArrowEnable(const TPageView& page) const;
  void UpdateRefreshTime();
  void ShowRefresh(std::string_view part, bool shown) const;
  void FadeRefresh(float alpha, float seconds, float delay) const;
  static void SendPaperRequest();

  std::vector<engine::Ref<AdPageSlot>> pages;
  std::vector<std::shared_ptr<AdProductInfo>> adProdctInfoList;
  int totalPaperCount = 0, totalContentPageCount = 0;
  bool videoAdReady = false, specialItemAdReady = false;
  double widgetBeginAt = 0;  // when the screen was created, in real time
  engine::RoutineHandle opening;
  engine::Subscription renewal;
};
