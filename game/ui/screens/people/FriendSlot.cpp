/*
 * Draws one cell of the friend list, which is reused for different players. UpdateData takes the
 * cell's data and shows one of three views: the town of a game character, a blocked player or an
 * ordinary player. An ordinary cell is filled either from a friend's record or from the record of
 * a player who needs help, and some marks exist for only one of these. Clicks go to the handlers
 * stored in the data.
 */
#include "game/ui/screens/people/FriendSlot.h"

#include "engine/platform/formats/Unicode.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/town/TownData.h"
#include "game/design/BlueprintExtensions.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/Contents.h"
#include "game/text/NumberExtensions.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/framework/components/buttons/TButtonScale.h"
#include "game/ui/screens/people/FriendWidget.h"
#include "game/ui/screens/people/Friendship.h"
#include "game/ui/screens/shared/HelpMarks.h"
#include "game/ui/screens/shared/ProfilePicture.h"
#include "schema/design/Npc.h"
#include "schema/design/Ranking.h"
#include "schema/text/World.h"
#include "schema/wire/Friend.h"

#include <cstdlib>

using Kivra::FriendState;

static const engine::Declares<FriendSlot> declaredFriendSlot("FriendSlot", [](auto& type) {
  type.Field("friendView", &FriendSlot::friendView);
  type.Field("npcTown", &FriendSlot::npcTown);
  type.Field("blockView", &FriendSlot::blockView);
  type.Field("userTexture", &FriendSlot::userTexture);
  type.Field("userNameLabel", &FriendSlot::userNameLabel);
  type.Field("userLevelLabel", &FriendSlot::userLevelLabel);
  type.Field("fameIcons", &FriendSlot::fameIcons);
  type.Operation("OnClickInfo", &FriendSlot::OnClickInfo);
  type.Operation("OnClickVisit", &FriendSlot::OnClickVisit);
});

static std::string Shortened(const std::string& nickname) {
  constexpr std::size_t kLongest = 8;
  // The name is cut by decoded characters, as cutting bytes could split one in the middle. Eight
  // characters stay as they are, while "Alexandra" with nine becomes "Alexandr...".
  std::u32string letters = engine::Unicode::Decode(nickname);
  return letters.size() <= kLongest ? nickname : engine::Unicode::Encode(letters.substr(0, kLongest)) + "...";
}

void FriendSlot::UpdateData(const std::shared_ptr<IReuseCellData>& data) {
  // Data of another type gives null here. The cell then keeps its old look, but its clicks do
  // nothing.
  cellData = std::dynamic_pointer_cast<FriendCellData>(data);
  if (!cellData) return;
  std::int64_t id = cellData->AvatarId();
  const auto& one = cellData->FreindData;
  const auto& needy = cellData->helpData;
  // At least one of the two records must be present, because the second is read without a test
  // when the first is null.
  const std::string& nickname = one ? one->Nickname() : needy->Nickname();
  // A sleeping friend's cell is drawn as an ordinary player even if that player is blocked.
  bool isBlocked = Friendship::IsBlocked(id) && !cellData->DormantSign;
  // The three conditions exclude each other, so exactly one view is active. All three are set each
  // time because a reused cell may still show another view.
  npcTown->SetActive(id == GameConfig::Contents::NpcTownID);
  blockView->SetActive(id != GameConfig::Contents::NpcTownID && isBlocked);
  friendView->SetActive(id != GameConfig::Contents::NpcTownID && !isBlocked);
  if (id == GameConfig::Contents::NpcTownID) return ShowNpcTown();
  if (isBlocked) return ShowBlocked(nickname);
  one ? ShowPlayer(nickname, one->State(), one->FameRef()) : ShowPlayer(nickname, needy->State(), needy->FameRef());
}

void FriendSlot::EnableVisit(engine::SceneObject& view, bool enable) const {
  view.At<TButtonEnabler>("Button")->enableButton = enable;
  // The button and its scaling are switched together, so that a disabled button does not react to
  // a press either.
  view.At<TButtonScale>("Button")->SetEnabled(enable);
}

void FriendSlot::ShowNpcTown() {
  auto guide = Designs().Npc->Item(GameConfig::Contents::NpcTownOwnerRefID);
  if (guide) {
    npcTown->At<engine::TextureWidget>("Icon")->texture = ResourceHelper::GetNpcIconTexture(guide->Name());
    npcTown->At<engine::Label>("UserName")->text = BlueprintExtensions::L10N(guide)->ExtName();
  }
  npcTown->At<engine::Label>("Star/Label")->text = std::to_string(GameConfig::Contents::NpcTownOwnerLevel);
  // The button is disabled while the player is already in this town.
  EnableVisit(*npcTown, DataManager::Instance().Town->ID != GameConfig::Contents::NpcTownID);
}

void FriendSlot::ShowBlocked(const std::string& nickname) {
  blockView->At<engine::Label>("Star/Label")->text = std::to_string(cellData->Level());
  blockView->At<engine::Label>("UserName")->text = nickname;
}

void FriendSlot::ShowPlayer(const std::string& nickname, FriendState state, std::int32_t fameRef) {
  const auto& one = cellData->FreindData;
  userNameLabel->text = Shortened(nickname);
  userLevelLabel->text = ToNumberString(std::int64_t{cellData->Level()});
  ShowFame(fameRef);
  ShowHelpMarks(*friendView->At("Help"), state);

  // Only a friend's record tells whether the player is online, so a cell that was filled from a
  // request for help is never drawn asleep.
  bool isAsleep = one && cellData->DormantSign && !one->IsOnline();
  friendView->At("Zzz")->SetActive(isAsleep);
  friendView->At("TrBox")->SetActive(one && one->IsTreasureBox());
  auto* grade = friendView->At("SpGrade");
  // The state is a set of flags. The test looks at a single bit, so the others may be set as well.
  bool wantsHand = (static_cast<int>(state) & static_cast<int>(FriendState::SpecialtyMakerHand)) != 0;
  grade->SetActive(cellData->helpData && wantsHand);
  for (engine::SceneObject* star : grade->Children()) {
    // The record is tested first because it is null in a friend's cell. With a grade of 2, the
    // stars numbered 1 and 2 are shown.
    star->SetActive(cellData->helpData && GUIUtil::NumberOf(*star) <= cellData->helpData->SpecialtyGrade());
  }

  ShowProfilePicture(userTexture.Get(), cellData->AvatarId());
  auto* plate = userTexture->object->At<engine::Sprite>("BG");
  plate->spriteName = cellData->DormantSign ? "Frame_AvatarBaseplate_01" : "Frame_AvatarBaseplate_03";
  engine::Color tint = isAsleep ? engine::Color::Black() : engine::Color::White();
  // Only the colour is replaced. The present alpha is kept, so a widget that is partly faded stays
  // so.
  userTexture->color = tint.WithAlpha(userTexture->color->a);
  plate->color = tint.WithAlpha(plate->color->a);
  EnableVisit(*friendView, cellData->AvatarId() != DataManager::Instance().Town->ID);
}

void FriendSlot::ShowFame(std::int32_t fameRef) const {
  auto fame = Designs().Fame->Item(fameRef);
  fameIcons->SetActive(fame != nullptr);
  // Without a design for this fame there is neither a count nor an icon name, so the whole group
  // stays hidden.
  if (!fame) return;
  // The count is stored as text. Text that does not start with a number gives 0, which hides each
  // icon.
  int count = std::atoi(fame->IconCount().c_str()), place = 0;
  for (engine::SceneObject* icon : fameIcons->Children()) {
    // Places count from 0, so a count of 2 shows the first two icons and hides the rest.
    icon->SetActive(place++ < count);
    icon->GetComponent<engine::Sprite>()->spriteName = fame->FameIcon() + "_30";
  }
}

void FriendSlot::OnClickInfo() {
  // The local copy keeps the data and its handler alive during the call, even if the handler
  // causes this cell to receive other data.
  if (auto data = cellData; data && data->OnClickInfo) data->OnClickInfo(object);
}

void FriendSlot::OnClickVisit() {
  if (auto data = cellData; data && data->OnClickVisit) data->OnClickVisit(object);
}
