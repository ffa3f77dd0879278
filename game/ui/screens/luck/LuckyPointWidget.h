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

// How lucky the next harvest of something will be, and what has made it so.
class LuckyPointWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Lucky Point Widget";

  // What it is about; for an opener's initializer.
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

  engine::Ref<engine::SceneObject> HelpPoint;  // the line of who has helped: only stars have it
  engine::Ref<engine::Label> TotalCount, RankCount, PowderCount, HelpCount, VipCount;
  bool showHelpPoint = false;
  std::int32_t rankPoint = 0, powderPoint = 0, helpPoint = 0, vipPoint = 0;
  std::shared_ptr<FarmData> needSendFarmData;  // screens that are opened from here lead back to it

 private:
  void SetPowder(std::int32_t points);
};
