#pragma once

#include "engine/reactive/Subscription.h"
#include "engine/routine/Routine.h"
#include "game/ui/framework/lists/IReuseCellData.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"
#include "schema/design/Forward.h"

#include <memory>
#include <string_view>

namespace engine {
class ScrollView;
class TextureWidget;
}  // namespace engine
class FactorySkillData;

// The slots of the three lists in FactoryFunctionWidget.

struct FactoryItemData final : IReuseCellData {
  std::shared_ptr<Kivra::Blueprint::Factory> FactoryRef;
  bool Selected = false;
};

// A kind of factory, in the skin that the player has chosen for it.
class FactoryFunctionSlot final : public UIReuseScrollViewCell {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;

  void OnClickSlot();
  void OnPresslot();
  void OnReleaseSlot();

  engine::Ref<engine::TextureWidget> iconTexture;

 private:
  void UpdateView();
  bool IsLocked() const;

  std::shared_ptr<FactoryItemData> itemData;
};

// A skin of a factory. If `skin` is nullptr, the slot says that more are to come.
class FactoryFunctionSkinSlot final : public engine::Component {
 public:
  void UpdateView(engine::ScrollView* scrollView, std::shared_ptr<Kivra::Blueprint::FactorySkin> skin, bool select);
  void SelectSlot(bool active);
  void OnClickSlot();

  std::shared_ptr<Kivra::Blueprint::FactorySkin> skinRef;
};

// A skill with its cost, or with its remaining time while it runs. If `skill` is nullptr, the slot says that more are
// to come.
class FactoryFunctionSkillSlot final : public engine::Component {
 public:
  void UpdateView(engine::ScrollView* scrollView, std::shared_ptr<Kivra::Blueprint::FactorySkill> skill,
                  std::shared_ptr<FactorySkillData> match);

  void OnPressIconSlot(engine::SceneObject* icon);
  void OnReleaseIconSlot();
  void OnClickMateralSlot(engine::SceneObject* slot);
  void OnClickSkillBuy(engine::SceneObject* button);

 private:
  void UpdateViewState();
  engine::SceneObject* ShowView(std::string_view name);
  void ShowRenewalView();
  void ShowBuyView();
  engine::Routine OpenBuyBtn(engine::Ref<engine::SceneObject> button);

  std::shared_ptr<Kivra::Blueprint::FactorySkill> skillRef;
  std::shared_ptr<FactorySkillData> matchSkill;  // nullptr if the player has never bought the skill
  engine::SubscriptionSet disposables;
};
