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

  // Unless the player is busy with something else.
  static void Open();

  void UpdateView();
  void UpdateRes();
  void UpdateCachList();
  // Those that are paid for by watching adverts, also the ones that are not listed.
  const std::vector<std::shared_ptr<MyGacha>>& AdGachaList() const { return adGachaList; }
  // A bag's time has run out. The servers are asked once what comes next: a bag may stay although it is over.
  void AskWhatFollows(engine::DateTime endedAt);

  // With the button that is pressed, which then rests for a moment.
  void OnClickBuy(engine::SceneObject* button);
  void OnClickClose();

  void Start() override;
  void OnSetupView() override;

  engine::Ref<UIReuseGrid> slotGrid;
  engine::Ref<engine::SceneObject> emptyMark;  // in the place of an empty list

 private:
  std::vector<std::shared_ptr<MyGacha>> adGachaList;
  std::set<engine::DateTime> askedAfter_;
};
