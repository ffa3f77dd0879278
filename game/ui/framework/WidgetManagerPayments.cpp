// Dialogs in which the player pays with crystals or gives up their last seeds.

#include "engine/widgets/Panel.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/dialogs/CropSeedConfirmWidget.h"
#include "game/ui/framework/dialogs/CrystalPaymentWidget.h"
#include "schema/wire/Common.h"

#include <utility>

using engine::SceneObject;

// Puts the dialog above the screen that asks, and above the panels inside that screen. `depth` is that of the screen's
// panel.
static void RaisePanel(const WidgetBase& widget, int depth) {
  constexpr int kDepthOverScreen = 50;
  auto* panel = widget.GetComponent<engine::Panel>();
  // A screen at depth 100 puts the dialog at 150. A depth of 0 or less leaves the dialog at the
  // depth it already has.
  if (panel && depth > 0) panel->depth = depth + kDepthOverScreen;
}

// Passes null on, so the methods below return null when Show gives no dialog.
static SceneObject* ObjectOf(const WidgetBase* widget) { return widget ? widget->object : nullptr; }

// A missing item becomes an empty list and not a list with a null pointer in it, so code that
// walks the goods meets no null from here.
static WidgetManager::Goods ListOf(std::shared_ptr<Kivra::MaterialItem> item) {
  return item ? WidgetManager::Goods{std::move(item)} : WidgetManager::Goods();
}

SceneObject* WidgetManager::CrystalPayment(std::shared_ptr<Kivra::MaterialItem> item, GOAction<>::Pointer okHandler,
                                           GOAction<>::Pointer cancelHandler, int depth) {
  return CrystalPayment(ListOf(std::move(item)), std::move(okHandler), std::move(cancelHandler), depth);
}

SceneObject* WidgetManager::CrystalPayment(Goods items, GOAction<>::Pointer okHandler,
                                           GOAction<>::Pointer cancelHandler, int depth) {
  return ShowCrystalPayment(std::move(items), 0, false, std::move(okHandler), std::move(cancelHandler), depth);
}

// Differs from CrystalPayment in two settings: the caller names the cost in crystals, and
// skipBuyMaterial is on.
SceneObject* WidgetManager::CrystalPaymentForCrop(std::shared_ptr<Kivra::MaterialItem> item, int crystalCosts,
                                                  GOAction<>::Pointer okHandler, GOAction<>::Pointer cancelHandler,
                                                  int depth) {
  return ShowCrystalPayment(ListOf(std::move(item)), crystalCosts, true, std::move(okHandler), std::move(cancelHandler),
                            depth);
}

// The three public payment methods all end here. The set-up captures the parameters by reference,
// so it relies on Show running it before returning; the handlers are copied into the dialog, which
// outlives this call.
SceneObject* WidgetManager::ShowCrystalPayment(Goods items, int crystalCosts, bool skipBuyMaterial,
                                               GOAction<>::Pointer okHandler, GOAction<>::Pointer cancelHandler,
                                               int depth) {
  return ObjectOf(Show<CrystalPaymentWidget>([&](CrystalPaymentWidget* dialog) {
    RaisePanel(*dialog, depth);
    dialog->skipBuyMaterial = skipBuyMaterial;
    dialog->overrideCrystalCost = crystalCosts;
    dialog->okHandler = okHandler;
    dialog->cancelHandler = cancelHandler;
    // The goods come last, so SetNeedGoods already finds the cost and the skip flag of this
    // payment in the dialog.
    dialog->SetNeedGoods(items);
  }));
}

// Takes plain numbers instead of material items and sets no cost, but raises the dialog and copies
// the handlers in the same way as ShowCrystalPayment.
SceneObject* WidgetManager::CropSeedConfirm(std::vector<std::int32_t> items, GOAction<>::Pointer okHandler,
                                            GOAction<>::Pointer cancelHandler, int depth) {
  return ObjectOf(Show<CropSeedConfirmWidget>([&](CropSeedConfirmWidget* dialog) {
    RaisePanel(*dialog, depth);
    dialog->okHandler = okHandler;
    dialog->cancelHandler = cancelHandler;
    dialog->items = items;
  }));
}
