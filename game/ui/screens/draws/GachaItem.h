#pragma once

#include "engine/scene/Component.h"
#include "schema/design/Forward.h"

#include <memory>

// The picture of a prize that was drawn. Explains the prize while a finger lies on it.
class GachaItem final : public engine::Component {
 public:
  void SetItem(std::shared_ptr<Kivra::Blueprint::CardBagContent> content);
  void ShowClickTooltip();
  void HideTooltip();

  std::shared_ptr<Kivra::Blueprint::CardBagContent> data;
  bool isShowShortCut = false;  // whether the tooltip leads to where goods are made
};
