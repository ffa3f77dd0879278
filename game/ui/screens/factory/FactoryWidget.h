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

// The screen of one factory. Above is a strip of what it can make; a recipe that is dragged down from there joins the
// queue, whose first product is in work. What is finished waits between the two until a finger sweeps over it.
// Each opening has a screen of its own. Its parts are in FactoryWidget*.cpp.
class FactoryWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Factory Widget";
  static constexpr std::int32_t LightningTicketRef = 3002;
  static constexpr int MinCountForArrow = 7;    // recipes on a page of the strip
  static constexpr float AutoDragX = 1030;      // and its width
  static constexpr int MaxProductCapacity = 6;  // one in work, five waiting

  static void Open(std::int64_t factoryID);
  // Nothing while it is not open.
  static FactoryWidget* Find();

  void SetFactoryWidgetData(std::int64_t factoryID);
  // Those of any factory: it reads its own again.
  void OnProductsChanged();
  void ResetProductData();
  void ResetProductLayout();
  void ResetCompleteLayout();
  // That product's slot stands out when it is next laid out.
  void SetEfftTargetID(std::int64_t productNo) { effectProductId = productNo; }

  // For tutorials: a recipe in the strip, and where to drop it.
  engine::SceneObject* GetButton(std::int32_t recipeID) const;
  engine::SceneObject* GetSlot(int index) const;
  engine::SceneObject* GetLeftFirst() const;

  void OnClickClose();
  void OnClickLeftArrow() { SetRecipePosition(false); }
  void OnClickRightArrow() { SetRecipePosition(true); }
  void OnClickElementExplainButton();
  void OnClickExpandSlot();
  void FinishNow();
  void OnClickLightning();
  void OnClickLightningQuick();
  void OnClickGoTicketShop();

  // -- A recipe is dragged; its tooltip goes along. Over the products, its picture shows where it would be made.
  void ShowTooltipView(FactoryRecipeSlot* slot);
  void HideTooltipView();
  bool IsRecipeDragging() const { return isRecipeDragging; }
  void OnDragStartFactorySlot();
  void UpdateTooltipPos(engine::SceneObject* target);
  void ShowPossibleSlot(engine::SceneObject* recipe);
  void HidePossibleSlot();
  void OnDragReleaseFactorySlot();
  // Makes it, if the factory can take it.
  void OnMakeStart(FactoryRecipeSlot* slot);

  // -- With the skill for it, the queue can be edited. A product is dragged to another place by where it is in the
  // world.
  void ChangeProductOrderMode(bool active);
  void OnDragFactoryProductSlot(std::int64_t productID);
  void OnMoveFactoryProductSlot(float x, std::int64_t productID);
  void OnReleaseFactoryProductSlot(std::int64_t productID);
  // The first sends the new order; the second forgets it.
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

  // A product in the order that is being edited.
  struct ReOrderProduct {
    std::int64_t ProductID = 0;
    Product ProductData;
    std::int32_t PosX = 0;  // of its slot in the world, in thousandths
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

  // 0 is the one in work. Nothing for a place that has not been laid out.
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
  // A screen that closes cannot wait for the factory's lock.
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
  // What the open question is about.
  std::int64_t removeProductID_ = 0;
  std::int32_t removeItemRef_ = 0;

  // Swept up and flying, but not sent yet: how many items each product is.
  std::map<std::int64_t, std::int32_t> collectProducts;
  std::shared_ptr<AssetBasketData> assetBasket;

  engine::Subscription workingTimer_;
  engine::SubscriptionSet skillTimers_;
  engine::Ref<engine::SceneObject> workingPowderEffect;
};
