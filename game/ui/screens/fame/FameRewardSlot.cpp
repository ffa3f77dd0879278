/*
 * Fills one row with a tier's icon, name and rewards, and explains a reward on touch. UpdateView
 * names each reward's object after its number, and ShowToolTip later reads that name back, so the
 * two must agree on it. No other record of the rewards is kept.
 */
#include "game/ui/screens/fame/FameRewardSlot.h"

#include "engine/render/materials/Texture.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/scroll/DragScrollView.h"
#include "engine/widgets/scroll/ScrollView.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/ParseNumber.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/views/tooltips/TooltipMessage.h"
#include "game/ui/screens/fame/FameRewards.h"
#include "schema/design/Ranking.h"
#include "schema/design/Ticket.h"
#include "schema/text/Item.h"

#include <fmt/format.h>

static const engine::Declares<FameRewardSlot> declaredFameRewardSlot("FameRewardSlot", [](auto& type) {
  type.Field("rewardTable", &FameRewardSlot::rewardTable);
  type.Operation("ShowToolTip", &FameRewardSlot::ShowToolTip);
  type.Operation("HideToolTip", &FameRewardSlot::HideToolTip);
});

void FameRewardSlot::UpdateView(const Kivra::Blueprint::Fame& tier, engine::ScrollView* scrollView) {
  constexpr engine::Color kBonusTint{1, 0.8f, 0.68f, 1};
  for (auto* drag : object->GetComponentsInChildren<engine::DragScrollView>(true)) drag->scrollView = scrollView;
  engine::SceneObject* view = object->At("Child");
  view->At<engine::TextureWidget>("FameIcon")->texture = ResourceHelper::GetItemIconTextureByName(tier.FameIcon());
  auto texts = Designs().L10N.Fame->Item(tier.ID());
  view->At<engine::Label>("Label")->text = texts ? texts->ExtName() : std::string();

  auto show = [](engine::SceneObject* child, int name, std::shared_ptr<engine::Texture> picture, std::string amount) {
    child->SetName(std::to_string(name));
    child->At<engine::TextureWidget>("Texture")->texture = std::move(picture);
    child->At<engine::Label>("Label")->text = std::move(amount);
  };
  int shown = FameRewards(tier).ShowIn(
      *rewardTable->object,
      [&](auto* child, const TItem& ticket) {
        show(child, ticket.itemRef, ticket.Picture(), ToNumberString(ticket.count));
      },
      [&](auto* child, int percent) {
        show(child, percent, FameRewards::BonusPicture(), fmt::format("{}%", percent));
        // The child is a generic parameter here, so the template keyword is required. Only the
        // bonus is tinted; tickets keep the colour of their object.
        child->template GetComponent<engine::Sprite>()->color = kBonusTint;
      });
  // A tier without rewards hides the whole table.
  rewardTable->object->SetActive(shown > 0);
  rewardTable->Reposition();
}

void FameRewardSlot::ShowToolTip(engine::SceneObject* reward) {
  constexpr float kSeconds = 2;
  // An earlier tip goes first, so a tip for another reward does not linger.
  HideToolTip();
  const std::string& name = reward->Name();
  std::int32_t number = 0;
  TryParseNumber(name, number);
  const auto& tables = Designs();
  // A name that is no known ticket number is taken for a bonus: if "15" finds no ticket, the text
  // for the bonus is fetched with "15" passed along. This needs percentages that are not ticket
  // numbers too.
  auto texts = tables.Ticket->Item(number) ? tables.L10N.Ticket->Item(number) : nullptr;
  std::string text = texts ? texts->Desc() : StringUtil::GetUIString("FameReward_Payment_Desc", name);
  auto* tip = WidgetManager::Instance().Show<TooltipMessage>();
  // Show may give no tip, and then the touch has no effect.
  if (tip) tip->UpdateViewByText(text, reward, kSeconds);
}

void FameRewardSlot::HideToolTip() { WidgetManager::Instance().Hide(TooltipMessage::kID); }
