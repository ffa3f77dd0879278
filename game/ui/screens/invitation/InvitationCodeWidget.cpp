/*
 * Runs the popup in which a code is typed and sent, and lists the reward for it. Start empties the
 * field and fills the reward grid; StandardizeInput then keeps the text and the submit buttons in
 * step, and SubmitInvitationCode hands the text to InvitationCodeLogic. CanInvite is the shared
 * rule that the HUD button asks as well.
 */
#include "game/ui/screens/invitation/InvitationCodeWidget.h"

#include "engine/platform/formats/Unicode.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/Panel.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/ServerTime.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/screens/invitation/AwardItemSlot.h"
#include "game/ui/screens/invitation/InvitationCodeButton.h"
#include "game/ui/screens/invitation/InvitationCodeLogic.h"
#include "schema/design/Mail.h"
#include "schema/wire/Common.h"

#include <utility>

static const engine::Declares<InvitationCodeWidget, PopupBaseType1> declaredInvitationCodeWidget(
    "InvitationCodeWidget", [](auto& type) {
      type.Field("uiInput", &InvitationCodeWidget::uiInput);
      type.Field("submitOnBtnGo", &InvitationCodeWidget::submitOnBtnGo);
      type.Field("submitOffBtnGo", &InvitationCodeWidget::submitOffBtnGo);
      type.Field("uiReuseGrid", &InvitationCodeWidget::uiReuseGrid);
      type.Operation("StandardizeInput", &InvitationCodeWidget::StandardizeInput);
      type.Operation("SubmitInvitationCode", &InvitationCodeWidget::SubmitInvitationCode);
      type.Operation("Close", &InvitationCodeWidget::Close);
    });

// The row of the InvitationReward table that is shown and requested.
static constexpr std::int32_t kInvitationReward = 10001;

// Builds the cells in a fixed order, amounts first and then item lists. With 500 coins, 0 crystals
// and 2 hearts, the list begins with two cells, both with id 0, since zero amounts are dropped. A
// missing table row gives an empty list.
static std::vector<UIReuseGrid::Item> ListInvitationRewards() {
  std::vector<UIReuseGrid::Item> cells;
  auto reward = Designs().InvitationReward->Item(kInvitationReward);
  if (!reward) return cells;
  auto add = [&cells](RewardCategory type, std::int32_t id, std::int32_t count) {
    cells.push_back(std::make_shared<AwardCellData>(type, id, count));
  };
  const std::pair<RewardCategory, std::int32_t> amounts[] = {{RewardCategory::Coin, reward->Coin()},
                                                             {RewardCategory::Crystal, reward->Crystal()},
                                                             {RewardCategory::Heart, reward->Heart()}};
  for (auto [type, amount] : amounts) {
    if (amount > 0) add(type, 0, amount);
  }
  // The element type is taken from Stuff(), so any list added here must convert to that type.
  const std::pair<RewardCategory, decltype(reward->Stuff())> things[] = {
      {RewardCategory::Stuff, reward->Stuff()},         {RewardCategory::Equipment, reward->Equipment()},
      {RewardCategory::Furniture, reward->Furniture()}, {RewardCategory::Artifact, reward->Artifact()},
      {RewardCategory::Ticket, reward->Ticket()},       {RewardCategory::Specialty, reward->Specialty()}};
  for (const auto& [type, items] : things) {
    for (const auto& item : items) add(type, item->ItemRef(), item->Count());
  }
  return cells;
}

bool InvitationCodeWidget::CanInvite() {
  const MyAvatarData& me = Me();
  if (me.Level < LevelLimit || !me.CanBandInvitationCode) return false;
  // The limit is inclusive and uses the servers' clock: 71 hours after the start a code is
  // accepted, after 73 it is not.
  return (ServerNow() - InvitationCodeLogic::ActivityStartTime).TotalHours() <= InvitationCodeButton::DurationInHours;
}

void InvitationCodeWidget::Start() {
  SetupViewTransform(object->At("Child"));
  UseBackscreen(GetComponent<engine::Panel>(), {}, true);
  uiInput->text.clear();
  // Called for its effect on the buttons: with the field just cleared, it shows the inactive
  // submit button.
  StandardizeInput();
  uiReuseGrid->InitData();
  uiReuseGrid->ChangeItem(ListInvitationRewards());
  uiReuseGrid->UpdateAll();
}

void InvitationCodeWidget::StandardizeInput() {
  // Decoding first lets each letter be judged whole, even if it takes several bytes. "ab-1_ c"
  // becomes "ab1_c", for example.
  std::u32string code = engine::Unicode::Decode(uiInput->text);
  std::erase_if(code, [](char32_t letter) { return letter != '_' && !engine::Unicode::IsLetterOrDigit(letter); });
  uiInput->text = engine::Unicode::Encode(code);
  // Exactly one of the two buttons is active, so an empty code meets the inactive one.
  submitOnBtnGo->SetActive(!code.empty());
  submitOffBtnGo->SetActive(code.empty());
}

void InvitationCodeWidget::SubmitInvitationCode() {
  // The text is sent as it stands in the field, so it relies on StandardizeInput having run after
  // the last edit.
  InvitationCodeLogic::SendInvitationBindReq(uiInput->text, kInvitationReward);
}

void InvitationCodeWidget::Close() { UIManager::Instance().ChangeToBasicState(); }
