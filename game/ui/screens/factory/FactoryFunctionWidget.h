#pragma once

#include "engine/routine/Routine.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "schema/design/Forward.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <string_view>

namespace engine {
class Grid;
class Template;
class TextureWidget;
}  // namespace engine
class MaterialList;
class PropStoreLookView;
class UIReuseGrid;

// What can be bought for each kind of factory: skills that last for a time, and other looks. It opens again on the kind
// and the tab where it was left.
class FactoryFunctionWidget final : public PopupBaseType1 {
 public:
  using Skill = std::shared_ptr<Kivra::Blueprint::FactorySkill>;
  using Skin = std::shared_ptr<Kivra::Blueprint::FactorySkin>;

  static constexpr std::string_view kID = "Factory Function Widget";
  static constexpr int skillTab = 0, skinTab = 1;

  // Nothing while it is not open.
  static FactoryFunctionWidget* Find();
  // What the player's factories of a kind look like, or would; nothing when the player has no look for them.
  static Skin FindViewSkinRef(std::int32_t factoryRefID);
  static bool OwnsFactory(std::int32_t factoryRefID);
  // Fills the slots "0" to "2" and "Money" of the view.
  static void ShowCost(engine::SceneObject* view, const MaterialList& materials, std::int32_t coins);

  // The kind on which it opens next.
  void SetExternalFactory(std::int32_t factoryRefID) { externalFactoryRefID = factoryRefID; }
  // With the skin that has just been bought, or 0.
  void ChangeLayout(std::int32_t buySkinID);

  void OnClickTab(engine::SceneObject* tab);
  void OnClickFactorySlot(int slotIndex);
  void OnClickSkillBuy(const Skill& skill);
  void ShowSkillTolltip(bool active, const Skill& skill = nullptr, engine::SceneObject* icon = nullptr);
  void OnClickSkinSlot(const Skin& skin);
  void OnClickMateralSlot(engine::SceneObject* slot);
  void OnClickSkinBuy();
  void OnClickSkinChange();
  void OnClickClose();

  void Start() override;
  void OnUpdateView() override;
  void OnBeginShrink() override;

  std::shared_ptr<engine::Template> skillSlot, skinSlot;
  engine::Ref<engine::Grid> skillGrid, skinGrid;
  engine::Ref<UIReuseGrid> factoryGrid;
  engine::Ref<engine::TextureWidget> maskObject3D;  // shows the skin as it turns

 private:
  void ResetLayout();
  void MoveActiveFactoryView(int slotIndex);
  std::shared_ptr<Kivra::Blueprint::Factory> SelectedFactory() const;
  void SelectFactorySlot(std::int32_t buySkinID);
  void ResetLayoutSkill(std::int32_t factoryRefID);
  void ResetLayoutSkin(std::int32_t factoryRefID, std::int32_t buySkinID);
  engine::Routine MoveActiveSkinView(int focusIndex);
  Skin SelectedSkin() const;
  PropStoreLookView& LookView() const;
  void Update3DLook(const Skin& skin);
  void Hide3DLook();
  void UpdateSkinButtons(std::int32_t factoryRefID);

  // Sends as soon as the coins and the materials are there.
  void Buy(const MaterialList& materials, std::int32_t coins, std::function<void()> send);
  void SendSkillAdd(std::int32_t skillID);
  void SendSkinBuy(std::int32_t skinID);

  int currentSelectIndex = 0, currentTabIndex = skillTab;
  std::int32_t selectSkinRefID = 0, externalFactoryRefID = 0;
  engine::SubscriptionSet disposables;  // keep the skin's cost current
};
