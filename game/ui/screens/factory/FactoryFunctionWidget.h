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

// Sells skills, which last for a time, and skins for each kind of factory. Opens with the kind and the tab that were
// shown last, unless SetExternalFactory() has set another kind.
class FactoryFunctionWidget final : public PopupBaseType1 {
 public:
  using Skill = std::shared_ptr<Kivra::Blueprint::FactorySkill>;
  using Skin = std::shared_ptr<Kivra::Blueprint::FactorySkin>;

  static constexpr std::string_view kID = "Factory Function Widget";
  static constexpr int skillTab = 0, skinTab = 1;

  // Returns nullptr if the screen is not open.
  static FactoryFunctionWidget* Find();
  // Returns the skin of the player's factories of this kind, or the skin that a new one would get. nullptr if there is
  // no such skin.
  static Skin FindViewSkinRef(std::int32_t factoryRefID);
  static bool OwnsFactory(std::int32_t factoryRefID);
  // Shows the materials in the slots "0" to "2" of the view, and the coins in "Money".
  static void ShowCost(engine::SceneObject* view, const MaterialList& materials, std::int32_t coins);

  // Sets the kind of factory with which the screen opens next.
  void SetExternalFactory(std::int32_t factoryRefID) { externalFactoryRefID = factoryRefID; }
  // Shows the current tab anew. `buySkinID` is the skin that has just been bought, or 0.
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
  engine::Ref<engine::TextureWidget> maskObject3D;  // shows the turning model of the skin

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

  // Calls `send` once the player has the materials, and offers to buy missing ones. Without enough coins it opens the
  // coin shop instead.
  void Buy(const MaterialList& materials, std::int32_t coins, std::function<void()> send);
  void SendSkillAdd(std::int32_t skillID);
  void SendSkinBuy(std::int32_t skinID);

  int currentSelectIndex = 0, currentTabIndex = skillTab;
  std::int32_t selectSkinRefID = 0, externalFactoryRefID = 0;
  engine::SubscriptionSet disposables;  // update the cost of the skin
};
