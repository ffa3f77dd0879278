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

  std::shared_ptr<Kivra::Blueprint::LandRelation> TownRef;  // nullptr for the home land and the last card
  std::int32_t TownID;
};

// A card for a land, from which the player can travel there. The last card tells where to get more
// lands.
class TownSlot final : public LandSlot {
 public:
  // Returns an empty string if the land has no such entry.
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
  double deafUntil_ = 0;  // Clicks are ignored until this time, so that a second tap does not start a second journey.
};
