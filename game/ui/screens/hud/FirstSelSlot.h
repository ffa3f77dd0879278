#pragma once

#include "game/ui/framework/lists/IReuseCellData.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"

#include <string>
#include <utility>

// An entry of FirstOrdSelecWidget: its picture, and the key of its title.
struct FirstMenuCellData final : IReuseCellData {
  FirstMenuCellData(int index, std::string imgSrc, std::string titleTxt)
      : ImgSrc(std::move(imgSrc)), TitleTxt(std::move(titleTxt)) {
    Index = index;
  }

  std::string ImgSrc, TitleTxt;
};

// Shows an entry of FirstOrdSelecWidget.
class FirstSelSlot final : public UIReuseScrollViewCell {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;
  void OnClick();

 private:
  std::shared_ptr<FirstMenuCellData> data;
};
