/*
 * Shows a small tooltip with an equipment's name, prosperity and socket tags beside a touched
 * object, and lets the player sell a piece or make one from chips. The base class places the
 * tooltip, reveals it and closes it, and leaves the contents to UpdateView, which the two derived
 * tooltips fill in through Describe. Whoever opens a tooltip sets its target and its design id or
 * data, because with no target it hides at once. Selling and composing send requests that can
 * outlast the tooltip, so their callbacks hold no pointer to it.
 */
#include "game/ui/screens/avatar/EquipmentInfoWidget.h"

#include "engine/render/camera/Camera.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorgeEquipmentData.h"
#include "game/design/BlueprintExtensions.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/scene/WidgetExtensions.h"
#include "game/net/requests/EquipmentRequests.h"
#include "game/text/FillIn.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/framework/dialogs/AskPlayer.h"
#include "game/ui/screens/avatar/EquipmentSlots.h"
#include "schema/design/Clothing.h"
#include "schema/text/Item.h"
#include "schema/wire/Equipment.h"

#include <fmt/format.h>

static const engine::Declares<EquipmentTooltip, PopupBaseTooltip> declaredEquipmentTooltip(
    "EquipmentTooltip", [](auto& type) {
      type.Field("Name", &EquipmentTooltip::Name);
      type.Field("AddCount", &EquipmentTooltip::AddCount);
      type.Field("SocketTagRoot", &EquipmentTooltip::SocketTagRoot);
    });
static const engine::Declares<EquipmentInfoWidget, EquipmentTooltip> declaredEquipmentInfoWidget("EquipmentInfoWidget");
static const engine::Declares<EquipmentChipInfoWidget, EquipmentTooltip> declaredEquipmentChipInfoWidget(
    "EquipmentChipInfoWidget", [](auto& type) {
      type.Field("BtnSell", &EquipmentChipInfoWidget::BtnSell);
      type.Field("SellIcon", &EquipmentChipInfoWidget::SellIcon);
      type.Field("SellCount", &EquipmentChipInfoWidget::SellCount);
      type.Field("BtnCompose", &EquipmentChipInfoWidget::BtnCompose);
      type.Field("CostIcon", &EquipmentChipInfoWidget::CostIcon);
      type.Field("CostCount", &EquipmentChipInfoWidget::CostCount);
      type.Field("Tips", &EquipmentChipInfoWidget::Tips);
      type.Operation("OnClickSell", &EquipmentChipInfoWidget::OnClickSell);
      type.Operation("OnClickCompose", &EquipmentChipInfoWidget::OnClickCompose);
    });

void EquipmentTooltip::Start() { SetupViewTransform(object->At("Child")); }

// Runs afresh for each target. Routines from an earlier showing are stopped first; otherwise the
// old timer could hide the new tooltip too early.
void EquipmentTooltip::OnUpdateView() {
  appearing.Stop();
  hiding.Stop();
  GetComponent<engine::Panel>()->alpha = 0.01f;
  if (!target) return Hide();
  engine::Vector2 size = viewTransform->At<engine::Sprite>("Frame")->Size();
  object->SetPosition(
      engine::Vector3(GUIUtil::GetOptimalPosition(target.Get(), static_cast<int>(size.x), static_cast<int>(size.y))));
  // Recorded before the state updates compare against it, so that the tooltip closes on later
  // movement and not on where the target happened to be for an earlier showing.
  targetPos = FindTargetPos();
  appearing = StartRoutine(Appear());
  hiding = StartRoutine(HideInTime());
  UpdateView();
}

// Makes the tooltip visible a frame later, when all its parts are placed.
engine::Routine EquipmentTooltip::Appear() {
  co_yield nullptr;
  GetComponent<engine::Panel>()->alpha = 1;
}

engine::Routine EquipmentTooltip::HideInTime() {
  constexpr float calcTimer = 0.3f;
  // The counter starts at one step, so the waits are made at 0.3, 0.6, 0.9, 1.2, 1.5 and 1.8. That
  // is six waits, and the tooltip hides after about 1.8 seconds.
  for (float deltaTimer = calcTimer; deltaTimer < 2; deltaTimer += calcTimer)
    co_yield engine::WaitForSeconds(calcTimer);
  Hide();
}

engine::Vector3 EquipmentTooltip::FindTargetPos() const {
  return WidgetManager::Instance().GetCamera()->WorldToScreen(target->Position());
}

// Closes the tooltip when its target is gone or has moved more than 10 pixels on the screen, for
// example because the list under it was scrolled. Smaller shifts are tolerated.
void EquipmentTooltip::OnUpdateState() {
  constexpr float kPixels = 10;
  if (target && Distance(FindTargetPos(), targetPos) <= kPixels) return;
  target = nullptr;
  Hide();
}

// Fills the parts that both tooltips share. The name is passed separately from the design because
// chips show a formatted name, while the colour, number and tags come from the design of the whole
// piece.
void EquipmentTooltip::Describe(const Kivra::Blueprint::Equipment& design, const std::string& name) {
  Name->text = GUIUtil::ConvertQualityColorName(name, static_cast<int>(design.Rarity()));
  AddCount->text = std::to_string(design.Prosperity());
  const auto& sockets = design.Sockets();
  // One tag is requested for each socket of the design, so the loop can use the same index for
  // tags and sockets. The grid is laid out again afterwards because the number of tags differs
  // between designs.
  auto tags = GUIUtil::CreateItem<engine::Sprite>(SocketTagRoot.Get(), static_cast<int>(sockets.size()), true);
  for (std::size_t i = 0; i < tags.size(); i++) {
    tags[i]->spriteName = GUIUtil::GetEquipmentSocketSpriteName1(EquipmentExtensionMethods::ToSocket(sockets[i]));
  }
  SocketTagRoot->GetComponent<engine::Grid>()->Reposition();
}

void EquipmentInfoWidget::UpdateView() {
  auto equipmentRef = Designs().Equipment->Item(equipmentRefId);
  if (equipmentRef) Describe(*equipmentRef, BlueprintExtensions::L10N(equipmentRef)->ExtName());
}

// Switches between the two modes: a piece can be sold, chips can be composed. The buttons are set
// before ShowChips, which may hide the compose button again.
void EquipmentChipInfoWidget::UpdateView() {
  if (!data) return Hide();
  BtnSell->SetActive(!data->IsChip);
  BtnCompose->object->SetActive(data->IsChip);
  // Cleared in both modes, since ShowChips writes a tip only when chips are lacking and an earlier
  // one would otherwise remain.
  Tips->text = "";
  if (data->IsChip) return ShowChips();
  const auto& design = data->EquipmentData->EquipmentRef;
  Describe(*design, BlueprintExtensions::L10N(design)->ExtName());
  SellCount->text = std::to_string(design->SellPrice());
}

// Expects data to hold chips. The name, colour and tags are those of the piece the chips make,
// while the price and the number needed come from the chips' own design.
void EquipmentChipInfoWidget::ShowChips() {
  const EquipmentChipData& chips = *data->EquipmentChipData;
  const auto& design = chips.TargetEquipmentRef;
  Describe(*design,
           FillIn(StringUtil::GetUIString("Equipment_ChipFormat"), {BlueprintExtensions::L10N(design)->ExtName()}));

  int price = chips.EquipmentChipRef->CompPrice();
  bool canPay = Me().Money->Coin() >= price;
  // With a price of 500 and 300 coins, the price is shown in red and canPay is false; with exactly
  // 500 coins it is shown plainly.
  CostCount->text = canPay ? std::to_string(price) : fmt::format("[c][FF0000]{}[/c]", price);
  WidgetExtensions::SetFulfilled(CostCount.Get(), canPay);
  int held = chips.Data->Count(), needed = chips.EquipmentChipRef->CompNum();
  // Too few chips hide the button and explain why: with 3 held and 10 needed, the tip gets both
  // numbers. With 10 of 10 the button stays visible, and only the coins decide whether it is
  // enabled.
  if (held < needed) {
    Tips->text = FillIn(StringUtil::GetUIString("Equipment_ChipComposeCostNotEnough"),
                        {std::to_string(held), std::to_string(needed)});
    BtnCompose->object->SetActive(false);
  } else {
    BtnCompose->enableButton = canPay;
  }
}

// Sells the piece unless someone wears it. Common pieces go at once, rarer ones only after the
// player agrees.
void EquipmentChipInfoWidget::OnClickSell() {
  constexpr int kRarestSoldUnasked = 4;
  if (!data || data->IsChip) return;
  const EquipmentData& piece = *data->EquipmentData;
  WidgetManager& widgets = WidgetManager::Instance();
  if (piece.Data->Owner() != Kivra::EquipOwner::None) {
    return widgets.AlertWithString(AlertMessageType::Info, StringUtil::GetUIString("Equipment_SellButEquipedTips"));
  }
  // Captures no `this`, because the question stays open longer than the tooltip.
  engine::Vector2 coinsFrom = target ? GUIUtil::UIWorldToUIScreenPoint(target->Position()) : engine::Vector2();
  auto sell = [id = piece.ID(), coinsFrom] {
    // Looked up again by id at the moment of sending, because the piece may have left the player's
    // equipment while the question was open.
    if (Me().Equipment->FindEquipment(id)) NetworkHelper::SendEquipSellReq({id}, coinsFrom);
  };
  // Rarity 4 and below is sold without asking; from 5 on the player has to confirm.
  if (static_cast<int>(piece.EquipmentRef->Rarity()) <= kRarestSoldUnasked) return sell();

  AskPlayer::YesOrNo(StringUtil::GetUIString("Equipment_SellTips"), sell);
}

void EquipmentChipInfoWidget::OnClickCompose() {
  if (!data || !data->IsChip) return;
  NetworkHelper::SendEquipFragmentSynthesisReq(data->EquipmentChipData->RefID(), 1)->OnSuccess([] {
    WidgetManager::Instance().AlertWithString(AlertMessageType::Info,
                                              StringUtil::GetUIString("Equipment_ChipComposeSucceed"));
  });
}
