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

// Shows how much the members' lands of the highest rarity (LR) help the guild's fields, and lists these lands.
class LRBuffWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Association/LRBuffWidget";

  struct LRData {
    std::vector<std::shared_ptr<Kivra::LrLandInfo>> lrLandInfos;  // all lands that were received
    int currPage = 0, maxPage = 0;
  };

  static void Open();

  void SetList(bool isAddition);
  // Requests the next page, if there is one.
  void UpdateDate();
  void OnClickClose();

  void Awake() override;
  void Start() override;
  void OnUpdateView() override;

  engine::Ref<engine::Label> AdditionLabel, AdditionLabel2;  // bonus on crops; time saved
  engine::Ref<engine::SceneObject> Empty, Slots;
  int pages = 12;  // lands per page
  LRData lrData;

 private:
  void TakePage(const Kivra::AssociationLrLandQueryNoti& page);

  std::vector<std::shared_ptr<LRItemData>> rows_;  // one for each land
};

struct LRItemData final : IReuseCellData {
  std::string Image, Name, LRName;
  bool IsEnd = false;  // whether this is the last land that was received; showing it requests the next page
};

class LRSlot final : public UIReuseScrollViewCell {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;
  void UpdateView();

  std::shared_ptr<LRItemData> data;
  engine::Ref<URLTexture> texture;
};
