#pragma once

#include "engine/routine/Routine.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <map>
#include <memory>
#include <string_view>
#include <vector>

namespace engine {
class Grid;
class Label;
class ScrollView;
class Template;
class TextureWidget;
}  // namespace engine
class AssetBasketData;
class FactoryData;
class FactoryProductSlot;
class FactoryRecipeSlot;
class FactoryTooltipWidget;

// The screen of one factory. The strip at the top has its recipes. A recipe that is dragged down joins the queue, whose
// first product is in work. Finished products lie in between until the player sweeps a finger over them. Each opening
// creates a new screen. The class is implemented in FactoryWidget*.cpp.
class FactoryWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Factory Widget";
  static constexpr std::int32_t LightningTicketRef = 3002;
  static constexpr int MinCountForArrow = 7;    // recipes on a page of the strip
  static constexpr float AutoDragX = 1030;      // width of such a page
  static constexpr int MaxProductCapacity = 6;  // one in work, five waiting

  static void Open(std::int64_t factoryID);
  // Returns nullptr if the screen is not open.
  static FactoryWidget* Find();

  void SetFactoryWidgetData(std::int64_t factoryID);
  // Called when products of this factory have changed: reads and shows them again.
  void OnProductsChanged();
  void ResetProductData();
  void ResetProductLayout();
  void ResetCompleteLayout();
  // Highlights the slot of this product when the slots are next laid out.
  void SetEfftTargetID(std::int64_t productNo) { effectProductId = productNo; }

  // For tutorials: the slot of a recipe in the strip, and the slots of the queue to drop it on.
  engine::SceneObject* GetButton(std::int32_t recipeID) const;
  engine::SceneObject* GetSlot(int index) const;
  engine::SceneObject* GetLeftFirst() const;

  void OnClickClose() { CloseView(); }
  void OnClickLeftArrow() { SetRecipePosition(false); }
  void OnClickRightArrow() { SetRecipePosition(true); }
  void OnClickElementExplainButton();
  void OnClickExpandSlot();
  void FinishNow();
  void OnClickLightning();
  void OnClickLightningQuick();
  void OnClickGoTicketShop();

  // -- Dragging a recipe.
  // The tooltip moves along. Over the queue, the recipe's picture appears in the first free slot.
  void ShowTooltipView(FactoryRecipeSlot* slot);
  void HideTooltipView();
  bool IsRecipeDragging() const { return isRecipeDragging; }
  void OnDragStartFactorySlot();
  void UpdateTooltipPos(engine::SceneObject* target);
  void ShowPossibleSlot(engine::SceneObject* recipe);
  void HidePossibleSlot();
  void OnDragReleaseFactorySlot();
  // Starts the production if the queue has room.
  void OnMakeStart(FactoryRecipeSlot* slot);

  // -- Editing the queue.
  // The player needs a skill for this. `x` is the position of the dragged product in the world.
  void ChangeProductOrderMode(bool active);
  void OnDragFactoryProductSlot(std::int64_t productID);
  void OnMoveFactoryProductSlot(float x, std::int64_t productID);
  void OnReleaseFactoryProductSlot(std::int64_t productID);
  // OnClickProductOrderModeExit() sends the new order, AbandonProductOrder() discards it.
  void OnClickProductOrderModeExit();
  void AbandonProductOrder();
  void RemoveProductSlot(std::int64_t productID, std::int32_t itemRef);
  void OnClickRemoveConfirm();
  void HideRemoveProductMsg();
  void OnToggleNeverShow();

  // -- Skills and lucky powder.
  void OnClickSkillIcon(engine::SceneObject* button);
  void OnClickEmpty();
  void OnClickSkillShortCut();
  void UpdateLuckyPowderView();
  void UpdateWorkingPowderEffect();
  void OnClickLuckyPowderUse();
  void OnClickLuckyPowderInfo();

  void Start() override;
  void OnSetupView() override;
  void OnBeginExpand() override;
  void OnUpdateState() override;
  void OnBeginShrink() override;
  void OnEndShrink() override;
  void OnDestroy() override { SendCollectedProducts(true); }

  engine::Ref<engine::Grid> recipesGrid, productGrid, completeGrid;
  engine::Ref<engine::SceneObject> productView, bottomView, WaitingFrame, LuckyPowderView, WorkingPowderEffectView;
  engine::Ref<FactoryTooltipWidget> tooltipView;
  engine::Ref<engine::Label> lightningEffect, curLightningCount;
  std::shared_ptr<engine::Template> recipeSlot, productSlot, completeSlot;

 private:
  using Product = std::shared_ptr<Kivra::FactoryProduct>;
  using Skill = Kivra::Blueprint::FactorySkill;

  // A product of the queue while the order is edited.
  struct ReOrderProduct {
    std::int64_t ProductID = 0;
    Product ProductData;
    std::int32_t PosX = 0;  // x position of its slot in the world, in thousandths
  };

  std::int32_t DesignID() const;
  void ChangeFactoryStatus();
  void UpdateFrame();

  void ResetRecipeData();
  void SetRecipeView();
  engine::ScrollView* RecipeStrip() const;
  void UpdatePos();
  void SetRecipePosition(bool toTheRight);
  float LastPageOffset() const;
  void EnableArrow();
  engine::TextureWidget* FirstFreeIcon() const;
  bool IsQueueFull() const;
  void MakeStart(FactoryRecipeSlot& slot);
  void SendMakeStart(std::int32_t recipeID);

  // Place 0 is the product in work. Returns nullptr if the place has no slot yet.
  FactoryProductSlot* SlotAt(std::size_t place) const;
  void ShowProduct(FactoryProductSlot& slot, std::size_t place);
  std::int32_t CalcCapacityUpgrade() const;
  void ShowWorkingInfo();
  void UpdateTimeView();
  void UpdateTicket();
  void UpdateTicketQuick();
  void OnProductHastened(std::int64_t productNo);

  void MakeReOrderData();
  void UpdateReOrderData();
  void ResetTempProductLayout(std::int64_t productID, bool moving);
  void CheckProductOrder();
  void InterruptProductOrder(std::string_view alertID);
  void RemoveProduct(std::int64_t productID, std::int32_t itemRef);

  engine::Routine FirstCompleteSlotEffect();
  void Sweep();
  void CollectProduct(engine::SceneObject* icon);
  // Asks the servers for the products that were swept up. Does nothing while the factory is locked, unless the screen
  // is closing.
  void SendCollectedProducts(bool isClosing);

  void SetSkillView();
  void SetActiveSkill(const Skill& skill, engine::SceneObject* icon);
  void ShowSkillTooltip(bool active, const Skill* skill, engine::SceneObject* button);

  std::shared_ptr<FactoryData> factoryData;
  std::vector<std::shared_ptr<Kivra::Blueprint::FactoryRecipe>> recipeList;
  std::vector<Product> productList, completeList;
  std::int64_t workingProductID = 0, effectProductId = 0;
  int tweenPosID = 0, tweenClipID = 0;
  bool isRecipeDragging = false, showMakePossible = false;

  std::vector<ReOrderProduct> reOrderList;
  bool orderChangeMode = false, isProductDragging = false;
  std::int64_t draggedProductID_ = 0;
  // The product that the player is asked about before it is removed.
  std::int64_t removeProductID_ = 0;
  std::int32_t removeItemRef_ = 0;

  // Products that were swept up but not sent yet: their item counts by product number.
  std::map<std::int64_t, std::int32_t> collectProducts;
  std::shared_ptr<AssetBasketData> assetBasket;

  engine::Subscription workingTimer_;
  engine::SubscriptionSet skillTimers_;
  engine::Ref<engine::SceneObject> workingPowderEffect;
};
