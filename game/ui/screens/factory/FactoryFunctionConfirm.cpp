/*
 * Draws and answers a purchase pop-up for one factory skill or skin. SetConfirmInfo stores what is
 * being bought, and OnUpdateView then looks up its design, loads `materials` and `needCoin`, and
 * draws cost, buttons and texts from these two fields. The OK path checks the coins first, while
 * the crystal path buys the missing materials first, and both end in SendBuyPacket. That method
 * takes the FactoryFunction lock, sends the request and has FactoryFunctionWidget redraw itself if
 * it is open.
 */
#include "game/ui/screens/factory/FactoryFunctionConfirm.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/LockStorage.h"
#include "game/foundation/LockableBase.h"
#include "game/foundation/scene/WidgetExtensions.h"
#include "game/net/requests/FactoryRequests.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/views/TWidgetTitle.h"
#include "game/ui/screens/factory/FactoryFunctionWidget.h"
#include "game/ui/screens/factory/FactorySkills.h"
#include "schema/design/Factory.h"

using engine::Label;

// OnNavigateBack shares the handler of Cancel, so going back closes the pop-up without sending a
// purchase.
static const engine::Declares<FactoryFunctionConfirm, PopupBaseType1> declaredFactoryFunctionConfirm(
    "FactoryFunctionConfirm", [](auto& type) {
      type.Operation("OnClickOK", &FactoryFunctionConfirm::OnClickOK);
      type.Operation("OnClickCrystal", &FactoryFunctionConfirm::OnClickCrystal);
      type.Operation("OnClickCancel", &FactoryFunctionConfirm::OnClickCancel);
      type.Operation("OnNavigateBack", &FactoryFunctionConfirm::OnClickCancel);
    });

// A balance equal to the price is enough: 500 coins pay a price of 500, 499 do not. The marking of
// the price and OnClickOK both use this test, so they agree.
static bool CanPayCoins(std::int32_t coins) { return Me().Money->Coin() >= coins; }

// Stores the choice without looking it up. `refID` is an ID in the skill table or the skin table,
// depending on `type`; UpdateView resolves it when the pop-up is drawn.
void FactoryFunctionConfirm::SetConfirmInfo(FACTORY_FUNCTION_TYPE type, std::int32_t refID, bool period) {
  confirmType = type;
  blueRefID = refID;
  isPeriod = period;
}

void FactoryFunctionConfirm::Start() { SetupViewTransform(object->At("Child")); }

void FactoryFunctionConfirm::OnSetupView() {
  UseBackscreen(GetComponent<engine::Panel>(), [this] { Hide(); }, true);
}

// UpdateView has to run first, because it sets `materials` and `needCoin`, which the cost and the
// buttons are drawn from.
void FactoryFunctionConfirm::OnUpdateView() {
  UpdateView();
  UpdateMaterials();
  UpdateButtons();
  UpdateText();
}

void FactoryFunctionConfirm::UpdateView() {
  const auto& tables = Designs();
  auto* skillIcon = viewTransform->At<engine::TextureWidget>("View/SkillIcon");
  auto* skinIcon = viewTransform->At<engine::TextureWidget>("View/SkinIcon");
  skillIcon->object->SetActive(confirmType == FACTORY_FUNCTION_TYPE::Skill);
  skinIcon->object->SetActive(confirmType == FACTORY_FUNCTION_TYPE::Skin);
  // Clears the cost of the previous purchase, so that type None or an ID without a design leaves
  // no old materials or price behind.
  materials = {};
  needCoin = 0;
  // The type is tested along with the lookup because the ID alone does not tell the tables apart.
  // If ID 7 exists in both and the type is Skin, this branch fails and the next one loads the
  // skin.
  if (auto skill = tables.FactorySkill->Item(blueRefID); skill && confirmType == FACTORY_FUNCTION_TYPE::Skill) {
    skillIcon->texture = FactorySkills::Icon(*skill, true);
    materials = MaterialList::Of(*skill).WithoutGaps();
    needCoin = skill->Coin();
  } else if (auto skin = tables.FactorySkin->Item(blueRefID); skin && confirmType == FACTORY_FUNCTION_TYPE::Skin) {
    skinIcon->texture = ResourceHelper::GetFactoryIconTextureByName(skin->BundleNumber(), skin->Name());
    materials = MaterialList::Of(*skin).WithoutGaps();
    needCoin = skin->Coin();
  }
}

void FactoryFunctionConfirm::UpdateMaterials() {
  engine::SceneObject* cost = viewTransform->At("View/Mat");
  // Set before ShowCost, which ends by laying out the grid, so the coin entry already has its
  // final visibility by then.
  cost->At("Money")->SetActive(needCoin > 0);
  FactoryFunctionWidget::ShowCost(cost, materials, needCoin);
  WidgetExtensions::SetFulfilled(cost->At<Label>("Money/Count"), CanPayCoins(needCoin));
}

void FactoryFunctionConfirm::UpdateButtons() {
  // Yes and Crystal exclude each other: Yes appears when the materials are held, Crystal with the
  // price of the materials when they are not. Missing coins do not change the buttons; OnClickOK
  // deals with them.
  viewTransform->At("Buttons/Yes")->SetActive(materials.IsHeld());
  viewTransform->At("Buttons/Crystal")->SetActive(!materials.IsHeld());
  viewTransform->At<Label>("Buttons/Crystal/Label")->text = ToNumberString(materials.Price());
}

void FactoryFunctionConfirm::UpdateText() {
  auto show = [this](const char* titleID, const char* messageID) {
    viewTransform->At<TWidgetTitle>("Title")->StringID = titleID;
    viewTransform->At<Label>("Msg")->text = StringUtil::GetUIString(messageID);
  };
  // The order of the cases matters: `isPeriod` is looked at for skills alone, so a skin gets the
  // skin texts whatever its value.
  if (confirmType == FACTORY_FUNCTION_TYPE::None) {
    viewTransform->At<Label>("Title/Label")->text = "";
    viewTransform->At<Label>("Msg")->text = "";
  } else if (confirmType == FACTORY_FUNCTION_TYPE::Skin) {
    show("Factory_Function_Skin_Buy_Title", "Factory_Function_Skin_Buy_Desc");
  } else if (isPeriod) {
    show("Factory_Period_Extension_Title", "Factory_Period_Extension_Desc");
  } else {
    show("Factory_Function_Skill_Buy_Title", "Factory_Function_Skill_Buy_Desc");
  }
}

// Without enough coins no request is sent and the coin shop opens instead. The pop-up closes
// either way.
void FactoryFunctionConfirm::OnClickOK() {
  CanPayCoins(needCoin) ? SendBuyPacket() : UIManager::Instance().ShowCoinShopWidget();
  Hide();
}

void FactoryFunctionConfirm::OnClickCrystal() {
  // The purchase request follows once the crystal payment has succeeded; otherwise this callback
  // does not run and the pop-up is not hidden here. SendBuyPacket takes the same lock that is
  // passed on here, so the lock must be free again by then, or the purchase is dropped.
  materials.BuyShortfall(LockStorage::FactoryFunction, MaterialList::Missing::All)->OnSuccess(object, [this] {
    SendBuyPacket();
    Hide();
  });
}

void FactoryFunctionConfirm::SendBuyPacket() const {
  // None is tested first, so an empty choice never takes the lock. If the lock is already held,
  // the call returns without sending anything.
  if (confirmType == FACTORY_FUNCTION_TYPE::None || !LockStorage::FactoryFunction->TryLock()) return;
  bool isSkin = confirmType == FACTORY_FUNCTION_TYPE::Skin;
  auto request = isSkin ? NetworkHelper::SendFactorySkinBuy(blueRefID) : NetworkHelper::SendFactorySkillAdd(blueRefID);
  // `skinID` is captured by value, so the callback does not need this pop-up, which is hidden
  // right after sending. For a skill it is 0, which tells ChangeLayout that no skin has been
  // bought.
  request->Unlock(LockStorage::FactoryFunction)->Then([skinID = isSkin ? blueRefID : 0](auto) {
    if (auto* screen = FactoryFunctionWidget::Find()) screen->ChangeLayout(skinID);
  });
}
