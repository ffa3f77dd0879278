#pragma once

#include "game/design/Contents.h"
#include "game/ui/framework/lists/IReuseCellData.h"
#include "game/ui/screens/lands/LandSlot.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <utility>

class URLTexture;

struct TownCellData final : IReuseCellData {
  static constexpr std::int32_t kHome = GameConfig::Contents::TownRefID_Default, kMoreLand = -1;

  TownCellData(int index, std::shared_ptr<Kivra::Blueprint::LandRelation> townRef, std::int32_t townRefID)
      : TownRef(std::move(townRef)), TownID(townRefID) {
    Index = index;
  }

  std::shared_ptr<Kivra::Blueprint::LandRelation> TownRef;  // only a land has one
  std::int32_t TownID;
};

// A place that the player can go to: the home town or a land. The last card tells where to get more.
class TownSlot final : public LandSlot {
 public:
  // Empty when the land does not say.
  static std::string GetDicVal(const std::shared_ptr<Kivra::TownLand>& land, const std::string& key);

  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;
  void UpdateView();
  void OnClickSwitch();
  void OnClickHelp();
  void OnPressViewTexture() { OnPressTexture(); }

  engine::Ref<::URLTexture> URLTexture;

 private:
  std::string PictureUrl() const override;
  std::string MetaData(const std::string& key) const;
  void ShowHome();
  void ShowLand();
  void ShowTexts(std::string title, std::string reserved);
  void ShowSwitch();

  std::shared_ptr<TownCellData> data;
  double deafUntil_ = 0;  // a second tap must not start a second journey
};
