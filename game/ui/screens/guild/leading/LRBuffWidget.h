#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "game/ui/framework/lists/IReuseCellData.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Kivra {
class AssociationLrLandQueryNoti;
}
namespace engine {
class Label;
}
class URLTexture;
struct LRItemData;

// How much the members' rarest lands help the guild's fields, and which lands these are.
class LRBuffWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Association/LRBuffWidget";

  struct LRData {
    std::vector<std::shared_ptr<Kivra::LrLandInfo>> lrLandInfos;  // all that have come
    int currPage = 0, maxPage = 0;
  };

  static void Open();

  void SetList(bool isAddition);
  // The next page, if there is one.
  void UpdateDate();
  void OnClickClose();

  void Awake() override;
  void Start() override;
  void OnUpdateView() override;

  engine::Ref<engine::Label> AdditionLabel, AdditionLabel2;  // more crops, and sooner
  engine::Ref<engine::SceneObject> Empty, Slots;
  int pages = 12;  // lands a page
  LRData lrData;

 private:
  void TakePage(const Kivra::AssociationLrLandQueryNoti& page);

  std::vector<std::shared_ptr<LRItemData>> rows_;  // of the lands
};

struct LRItemData final : IReuseCellData {
  std::string Image, Name, LRName;
  bool IsEnd = false;  // the last one that has come so far
};

class LRSlot final : public UIReuseScrollViewCell {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;
  void UpdateView();

  std::shared_ptr<LRItemData> data;
  engine::Ref<URLTexture> texture;
};
