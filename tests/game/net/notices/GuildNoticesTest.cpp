/*
 * Plays in a town, sends guild notices and a refused answer, and checks that the guild's data lets
 * go of what no longer holds: a running search, a panel waiting to open, and the rights of a
 * member who was removed.
 */
#include "game/data/DataManager.h"
#include "game/data/social/AssoicationData.h"
#include "game/net/requests/AssociationRequests.h"
#include "schema/wire/Association.h"
#include "schema/wire/AssociationMember.h"
#include "tests/support/game/PlayedTown.h"
#include "tests/support/game/Records.h"

namespace {

using GuildNews = PlayedTown;

TEST_F(GuildNews, ARefusedSearchCanBeRepeatedAndRightsEndWithTheMembership) {
  situation = "Village";
  Enter(R"({"Operators": {"Visitors": 0}})");
  AssoicationData& guild = Guild();
  servers->Misbehave("AssociationQueryReq",
                     {.Instead = RecordOf<Kivra::AssociationAck>(R"({"Result": "AssociationPermissionDenied"})")});
  NetworkHelper::AssociationQuery("Otters", 1, 10);
  // Set as soon as the search is asked for. The refusal must clear it too, not only a proper
  // result.
  EXPECT_TRUE(guild.SearchIng);
  WaitUntil([&] { return !guild.SearchIng; });

  // If the guild's panel could not be opened, it does not open by itself later.
  guild.IsOpenGuildPanel = true;
  servers->Notify(*RecordOf<Kivra::AssociationDetailNoti>(R"({"Result": "AssociationDetailError"})"));
  WaitUntil([&] { return !guild.IsOpenGuildPanel; });

  guild.PermissionDic[Kivra::AssociationGrade::Chairman] = std::make_shared<Kivra::AssociationPermissionChange>();
  guild.AssociationBag->SetAssociationGrade(Kivra::AssociationGrade::Chairman);
  // Without this state the wait below would end at once and prove nothing.
  ASSERT_TRUE(guild.IsJoinAssoiac() && guild.IsChaitmenOrCoChairman());
  servers->Notify(Kivra::AssociationMemberKickNoti());
  WaitUntil([&] { return !guild.IsJoinAssoiac(); });
  // Only the membership is waited for, so the permissions must be gone by the same moment.
  EXPECT_TRUE(guild.PermissionDic.empty());
  EXPECT_FALSE(guild.IsChaitmenOrCoChairman());
}

}  // namespace
