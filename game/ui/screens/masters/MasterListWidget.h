#pragma once

#include "game/ui/framework/layouts/PopupBaseSlideV.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <string_view>
#include <vector>

class MasterAttrGroup;
class MasterInfo;
class UIReuseGrid;
struct MasterCellDataBase;

// Lists the player's masters in a row along the lower edge of the screen.
class MasterListWidget : public PopupBaseSlideV {
 public:
  using Masters = std::vector<std::shared_ptr<MasterInfo>>;
  static constexpr std::string_view kID = "Master/MasterListWidget";

  void UpdateView();
  void OnClickSelectedAttr(Kivra::MasterElementType attr);
  void OnClickCollect();
  virtual void OnClickClose();

  void Start() override;
  void OnSetupViewTransform() override;
  void OnSetupView() override;
  void OnUpdateView() override;
  void OnBeginShrink() override;
  void OnEndShrink() override;

  engine::Ref<UIReuseGrid> masterGrid;
  engine::Ref<MasterAttrGroup> attrGroup;
  engine::Ref<engine::SceneObject> noneTips;
  Kivra::MasterElementType curAttrFilter{};
  Masters masters;  // filtered and sorted

 protected:
  virtual Masters GetMasters() const;
  virtual std::shared_ptr<MasterCellDataBase> MakeCell(std::shared_ptr<MasterInfo> master);
  // Called when the player's list of masters may have changed.
  virtual void OnListChanged();
  void UpdateFilter();
  void UpdateSort();
  void UpdateList();
};
