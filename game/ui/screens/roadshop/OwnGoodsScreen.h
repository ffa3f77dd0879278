#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "schema/design/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

class LongKeyTarget;
class LongKeyTrigger;
class StorageStuffItemData;
class UIReuseGrid;
struct IReuseCellData;

// Base of the screens on which the player chooses goods to sell, trade or pack. They have a tab for the silo and one
// for the barn, the list of goods, and the chosen goods beside it.
class OwnGoodsScreen : public PopupBaseType1 {
 public:
  static constexpr int TabIndexSeed = 0, TabIndexStuff = 1;

  void OnClickTab(engine::SceneObject* tab);
  virtual void OnClickItemSlot(engine::SceneObject* row) = 0;
  virtual void OnPressItemSlot(engine::SceneObject* row) = 0;
  virtual void OnReleaseItemSlot() {}

  // Subclasses that override these functions have to call them, too.
  void Start() override;
  void OnUpdateView() override;

  engine::Ref<UIReuseGrid> uiGrid;
  engine::Ref<engine::SceneObject> tabs, rightChildView;

 protected:
  using Rows = std::vector<std::shared_ptr<IReuseCellData>>;

  // Returns the goods that can be chosen on the open tab.
  virtual Rows GoodsOfTab() = 0;
  // Whether to show the text that says that the store is empty.
  virtual bool IsEmpty(const Rows& rows) const = 0;
  virtual void OnTabChanged() {}
  // Whether these goods count for the number on the silo's tab.
  virtual bool CountsAsSeed(const Kivra::Blueprint::Stuff& stuff) const;

  void ResetLayout();
  void AddRow(Rows& rows, std::shared_ptr<StorageStuffItemData> goods);
  static void ShowTooltip(engine::SceneObject* row, bool showsCount);
  void RememberTab() const;
  // Lets both buttons count between `least` and `most` while they are held.
  static void SetRange(engine::SceneObject* minus, engine::SceneObject* plus, std::int64_t least, std::int64_t most,
                       const Core::Action<>& onStep);

  int currentTabIndex = TabIndexSeed;

 private:
  void ShowUsage() const;
};
