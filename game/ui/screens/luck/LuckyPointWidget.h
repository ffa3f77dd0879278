#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>

namespace engine {
class Label;
}
class FarmData;
class LivestockData;
class TreeData;

// Shows the lucky points of a harvest or product, and where they come from.
class LuckyPointWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Lucky Point Widget";

  // Sets the thing whose points are shown. Call one of these before the screen starts.
  void SetInfo(const std::shared_ptr<FarmData>& farm);
  void SetInfo(const std::shared_ptr<TreeData>& tree);
  void SetInfo(const std::shared_ptr<Kivra::FactoryProduct>& product);
  void SetInfo(const std::shared_ptr<LivestockData>& animal);
  void UpdateRankView();

  void OnClickGotoBuyGift();
  void OnClickGotoRank();
  void OnClickGotoVip();
  void OnClickGotoUsePowder() { Hide(); }
  void OnClickHelp();
  void OnClickClose() { Hide(); }

  void Awake() override;
  void Start() override;
  void OnSetupView() override;
  void OnUpdateView() override;

  engine::Ref<engine::SceneObject> HelpPoint;  // row with the points from helpers; only shown for star crops
  engine::Ref<engine::Label> TotalCount, RankCount, PowderCount, HelpCount, VipCount;
  bool showHelpPoint = false;
  std::int32_t rankPoint = 0, powderPoint = 0, helpPoint = 0, vipPoint = 0;
  std::shared_ptr<FarmData> needSendFarmData;  // field to which the screens opened from here lead back; may be nullptr

 private:
  void SetPowder(std::int32_t points);
};
