/*
 * Fills a row of the contest ranking with a guild's place, crown, name, chairman and score, and
 * frames the row of the player's own guild. A list hands its data to UpdateData, which passes the
 * rank on to Show; both Show and IsOwn also work on a bare rank, without a list.
 */
#include "game/ui/screens/guild/contests/ActivityRankSlot.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/TextureWidget.h"
#include "game/data/DataManager.h"
#include "game/data/social/AssoicationData.h"
#include "game/ui/screens/guild/GuildScreens.h"
#include "game/ui/screens/shared/Crowns.h"
#include "schema/wire/Activity.h"

static const engine::Declares<ActivityRankSlot, UIReuseScrollViewCell> declaredActivityRankSlot("ActivityRankSlot");

bool ActivityRankSlot::IsOwn(const Kivra::AllianceActivityRank& rank) {
  return rank.AssociationId() == Guild().AssociationId();
}

void ActivityRankSlot::UpdateData(const std::shared_ptr<IReuseCellData>& cellData) {
  // Data of another type leaves the row unchanged. Rank must be set, because it is dereferenced
  // unchecked.
  if (auto data = std::dynamic_pointer_cast<ActivityRankSlotData>(cellData)) Show(*data->Rank);
}

void ActivityRankSlot::Show(const Kivra::AllianceActivityRank& rank) const {
  // Set in both directions, since a reused row may still carry the frame of the guild it showed
  // before.
  object->At("Child/SelfFrame")->SetActive(IsOwn(rank));
  ShowCrown(*object->At<engine::TextureWidget>("Child/RankBG"), rank.Rank());
  GuildScreens::Write(object, "Child/Rank", std::to_string(rank.Rank()));
  GuildScreens::Write(object, "Child/Association", rank.AssociationName());
  GuildScreens::Write(object, "Child/President", rank.ChairmanName());
  GuildScreens::Write(object, "Child/Point", std::to_string(rank.TotalScore()));
}
