/*
 * Separates what a list of icons contains from the few cells that show it. The data holds the item
 * and its callbacks and knows how to draw itself on an icon, while a cell holds the icon and takes
 * on one data object after another. New kinds of items need only another data type, not another
 * cell.
 */
#pragma once

#include "game/ui/framework/lists/IReuseCellData.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"
#include "game/ui/screens/shared/CommonItemIcon.h"

#include <cstdint>
#include <memory>

// An item in a long list of icons, with the callbacks for touches on it.
struct CommonItemIconListData : IReuseCellData {
  // Called by the cell each time it takes on this data. The icon may still show another item, so
  // set everything that can differ.
  virtual void UpdateDisplay(CommonItemIcon& icon) const = 0;

  std::int32_t Count = 0, ItemRef = 0;
  std::shared_ptr<engine::Texture> Texture;
  // These are read when the touch happens, but set them before the cell takes on the data: a touch
  // whose callback is empty then may not be listened for.
  Core::Action<> OnClickIcon, OnReleaseIcon;
  Core::Action<engine::SceneObject*> OnPressIcon;
};

// Shows the item's own picture, and its count unless that is 0:
//
//   grid->AddItem(NormalItemIconListData::Create().WithItem(ItemIconType::Stuff, wheat, 3).Build(), false);
struct NormalItemIconListData final : CommonItemIconListData {
  // Every With function changes the same data object and returns the builder, so the calls can be
  // chained.
  class NormalItemIconListDataBuilder {
   public:
    NormalItemIconListDataBuilder& WithItem(ItemIconType type, std::int32_t itemRef, std::int32_t count);
    NormalItemIconListDataBuilder& WithItemRef(std::int32_t itemRef);
    NormalItemIconListDataBuilder& WithTexture(std::shared_ptr<engine::Texture> texture);
    NormalItemIconListDataBuilder& WithCallbacks(Core::Action<> onClick, Core::Action<engine::SceneObject*> onPress,
                                                 Core::Action<> onRelease);
    // Returns the shared object itself and not a copy. Calling With functions on the builder
    // afterwards changes data that is already in a list, so start each item with Create().
    std::shared_ptr<NormalItemIconListData> Build() const { return data_; }

   private:
    // Create() needs this to reach the private constructor.
    friend NormalItemIconListData;
    explicit NormalItemIconListDataBuilder(std::shared_ptr<NormalItemIconListData> data) : data_(std::move(data)) {}

    std::shared_ptr<NormalItemIconListData> data_;
  };

  static NormalItemIconListDataBuilder Create();
  void SetItem(ItemIconType type, std::int32_t itemRef, std::int32_t count);
  void UpdateDisplay(CommonItemIcon& icon) const override;

  ItemIconType currentItemType = ItemIconType::None;
};

// A cell in a list of icons. Its template is UI/Slots/CommonItemIconListSlot.
class CommonItemIconListSlot final : public UIReuseScrollViewCell {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;
  void UpdateSlot();

  engine::Ref<CommonItemIcon> itemIcon;

 private:
  // The body is in the .cpp file, so this can be called only from there.
  template <class... Arguments>
  void Forward(Core::Action<Arguments...> CommonItemIconListData::* callback, Core::Action<Arguments...>& ofIcon);

  // Shared with the list's data, and nullptr until the cell gets data of the right kind.
  std::shared_ptr<CommonItemIconListData> itemData;
};
