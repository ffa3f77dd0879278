#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "game/ui/framework/lists/IReuseCellData.h"
#include "game/ui/screens/lands/LandSlot.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <string_view>
#include <vector>

namespace engine {
class Label;
}
class TownSelectWidget;
class UIReuseGrid;
class URLTexture;

enum class TownSelectFilter : std::int32_t {
  All,
  Inferno,
  Aquarium,
  Green_Queen,
  Plasma,
  Gaia,
  Black_Stardust,
  Saint_Flare
};

struct TownSelectCellData final : IReuseCellData {
  bool Selected = false;  // whether the owner wants to work this land
  std::int32_t TownID = 0;
  std::shared_ptr<Kivra::TownLand> Land;
  TownSelectFilter Element = TownSelectFilter::All;  // All if the land's element is unknown
  engine::Ref<TownSelectWidget> widget;
};

// Lets the owner choose which lands to work. Their number is limited.
class TownSelectWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "TownSelectWidget";

  void OnClickFilter();
  void OnToggleFilter(engine::SceneObject* toggle);
  void OnClickFilterClose();
  // Returns the number of selected lands, including those that the filter hides.
  int GetSelectCount() const;
  void UpdateSelectedInfo();
  void OnClickSave();
  void OnClickClose();

  void Start() override;
  void OnSetupView() override;

  engine::Ref<engine::SceneObject> ElementFilter;
  engine::Ref<engine::Label> SelectedCount, CurrentFilter;
  engine::Ref<UIReuseGrid> Grid;
  int Limit = 0;

 private:
  void InitData();
  void SetCurrentFilterName();
  void SaveLandInfo();

  bool filterOpen = false;
  TownSelectFilter filter = TownSelectFilter::All;
  std::vector<std::shared_ptr<TownSelectCellData>> slots;  // in the order of the list, with those that the filter hides
};

class TownSelectSlot final : public LandSlot {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;
  void UpdateView();
  void OnClickSelect();

  engine::Ref<URLTexture> LoadingTexture;  // may be empty
  engine::Ref<engine::SceneObject> Selected;
  engine::Ref<engine::Label> NameLabel;

 private:
  std::string PictureUrl() const override;

  std::shared_ptr<TownSelectCellData> data;
};
