/*
 * Holds the rows of two contest lists. The first kind shows one place with its player, catches,
 * reward and crown, or an empty place. The second kind shows another town's contest with a
 * countdown and a way to travel there. Both are filled by a setup call, and the second must be set
 * up before Start, which reads the closing time from its item.
 */
#include "game/ui/screens/fishing/PondFishingSlots.h"

#include "engine/render/materials/Texture.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/SceneTransitions.h"
#include "game/data/DataManager.h"
#include "game/data/events/PondFishingData.h"
#include "game/data/town/TownData.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/screens/fishing/PondWeight.h"
#include "game/ui/screens/shared/Countdown.h"
#include "game/ui/screens/shared/Crowns.h"
#include "game/ui/screens/shared/ProfilePicture.h"
#include "schema/wire/PondFishing.h"

#include <fmt/format.h>

using engine::Label;

static const engine::Declares<PondFishingRankSlot> declaredPondFishingRankSlot("PondFishingRankSlot");
static const engine::Declares<PondFishingSlot> declaredPondFishingSlot("PondFishingSlot", [](auto& type) {
  type.Operation("OnClickInfo", &PondFishingSlot::OnClickInfo);
  type.Operation("OnVisit", &PondFishingSlot::OnVisit);
});

// -- A place in the contest.

void PondFishingRankSlot::ShowPart(const char* part, bool isShown) const { object->At(part)->SetActive(isShown); }

void PondFishingRankSlot::SetupEmptySlot(int position) {
  // Touches the same parts as SetupSlot with the opposite visibility, so a slot can change from
  // taken to empty.
  for (const char* part : {"Profile", "Rank", "Record", "Reward"}) ShowPart(part, false);
  for (const char* part : {"NoProfile", "NoReward"}) ShowPart(part, true);
  SetRank(position);
}

void PondFishingRankSlot::SetupSlot(const PondFishingPlayerData& player, int position) {
  for (const char* part : {"Profile", "Rank", "Record"}) ShowPart(part, true);
  ShowPart("NoProfile", false);
  object->At<Label>("Profile/Name")->text = player.Nickname.Value();
  ShowPicture(player.PlayerID.Value());
  ShowRecord(player);
  std::int32_t fame = player.RewardFame.Value();
  // Exactly one of the two reward parts is visible. The quantity is written even for 0, but its
  // part is hidden then.
  ShowPart("Reward", fame != 0);
  ShowPart("NoReward", fame == 0);
  object->At<Label>("Reward/Qty")->text = ToNumberString(fame);
  SetRank(position);
}

void PondFishingRankSlot::ShowPicture(std::int64_t playerID) const {
  auto* picture = object->At<engine::TextureWidget>("Profile/Pic");
  bool isMe = playerID == DataManager::Instance().MyAvatarID;
  // The player's own picture is requested with 0 in place of the id, and is then replaced by the
  // live avatar texture if there is one.
  ShowProfilePicture(picture, isMe ? 0 : playerID);
  if (isMe && UIManager::Instance().myAvatarRT) picture->texture = UIManager::Instance().myAvatarRT;
}

void PondFishingRankSlot::ShowRecord(const PondFishingPlayerData& player) const {
  constexpr std::size_t kCounted = 3;
  std::int32_t total = 0;
  for (std::size_t i = 0; i < kCounted; i++) {
    // Takes the first three entries as they stand, without sorting. With 900, 700, 500 and 300 the
    // total is 2100, and the fourth is left out. Missing catches count as 0.
    std::int32_t size = i < player.FishSizeList.size() ? player.FishSizeList[i] : 0;
    object->At<Label>(fmt::format("Record/Grid/{}/Value", i))->text = GetCatchWeight(size);
    total += std::max(size, 0);
  }
  object->At<Label>("Record/Size")->text = StringUtil::GetUIString("PondFishing_TotalWeight", GetCatchWeight(total));
  // A player without a catch gets a dash, whatever rank the record holds.
  object->At<Label>("Rank")->text = total > 0 ? ToNumberString(player.Rank.Value()) : "-";
}

void PondFishingRankSlot::SetRank(int position) {
  // The crown follows the position handed in by the caller, while the rank label shows the rank
  // from the player's record.
  rank = position;
  ShowCrown(*object->At<engine::TextureWidget>("Crown"), rank);
}

// -- Another town's contest.

void PondFishingSlot::Setup(std::shared_ptr<Kivra::PondFishingPaperItem> item) {
  pondFishingPaperItem = std::move(item);
  object->At<Label>("Profile/Name")->text = pondFishingPaperItem->Nickname();
  object->At("Profile/User/Joined")->SetActive(false);
  ShowProfilePicture(object->At<engine::TextureWidget>("Profile/User/Icon"), pondFishingPaperItem->TownId());
  UpdateVisit();
}

void PondFishingSlot::UpdateVisit() const {
  // The player cannot travel to the current town, nor leave while fishing at the pond. The button
  // shows the situation at the time of this call, so OnVisit tests both again.
  bool isElsewhere = pondFishingPaperItem->TownId() != DataManager::Instance().Town->ID;
  object->At<TButtonEnabler>("Visit")->enableButton =
      isElsewhere && UIManager::Instance().GetCurrentState() != UIState::PondFishing;
}

void PondFishingSlot::Start() {
  auto* label = object->At<Label>("Profile/Time");
  // Runs when the contest closes: the time gives way to a dash and the button is evaluated anew.
  auto end = [this, label] {
    label->text = "-";
    UpdateVisit();
  };
  Countdown(
      pondFishingPaperItem->WillCloseAt(), 1,
      [label](engine::TimeSpan left) { label->text = StringUtil::GetShortTimeSpanString(left); }, end)
      .EndWith(this);
}

void PondFishingSlot::OnClickInfo() {
  UIManager& ui = UIManager::Instance();
  if (ui.GetCurrentState() != UIState::PondFishing) ui.ShowAvatarInfo(pondFishingPaperItem->TownId());
}

void PondFishingSlot::OnVisit() {
  if (UIManager::Instance().GetCurrentState() == UIState::PondFishing) return;
  std::int64_t town = pondFishingPaperItem->TownId();
  // A visit to the town where the player already is ends in a notice with the name from the item,
  // and not in a journey.
  if (town != DataManager::Instance().Town->ID) return SceneHelper::LeaveTown(town, false);
  WidgetManager::Instance().AlertWithString(
      AlertMessageType::Info, StringUtil::GetUIString("Alert_Cannot_LeaveTown", pondFishingPaperItem->Nickname()));
}
