#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <memory>
#include <set>
#include <string_view>
#include <vector>

class MyGacha;
class UIReuseGrid;

// The card bags that are on offer, with what a draw from each costs.
class GachaWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Gacha/GachaWidget";

  // Opens the screen, unless the player is busy with something else.
  static void Open();

  void UpdateView();
  void UpdateRes();
  void UpdateCachList();
  // Returns the bags whose draws are paid for by watching adverts, also those that the screen does not list.
  const std::vector<std::shared_ptr<MyGacha>>& AdGachaList() const { return adGachaList; }
  // Called when a countdown of a bag has ended. Asks the servers for the present bags, but only once for each
  // `endedAt`: a bag may stay although its time is over.
  void AskWhatFollows(engine::DateTime endedAt);

  // `button` is the pressed button, which is disabled for half a second.
  void OnClickBuy(engine::SceneObject* button);
  void OnClickClose() { CloseView(); }

  void Start() override;
  void OnSetupView() override;

  engine::Ref<UIReuseGrid> slotGrid;
  engine::Ref<engine::SceneObject> emptyMark;  // shown instead of an empty list

 private:
  std::vector<std::shared_ptr<MyGacha>> adGachaList;
  std::set<engine::DateTime> askedAfter_;
};
