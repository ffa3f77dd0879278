/*
 * Checks the chat buffers, the word filter, the tab conversions, the guild's member list and the
 * event log. The chats hold a limited number of lines and remember the time of the newest one,
 * which must not run backwards. The guild keeps a member count beside its member list, and adding
 * or removing somebody has to change both together. The event log gathers keys and numbered item
 * sets and writes them as JSON in the order they were added.
 */
#include "engine/platform/time/Clock.h"
#include "game/data/DataHelper.h"
#include "game/data/TabConversions.h"
#include "game/data/chat/ChatFilter.h"
#include "game/data/chat/GlobalChatData.h"
#include "game/data/chat/TownChatData.h"
#include "game/data/log/EventLog.h"
#include "game/data/social/AssoicationData.h"
#include "game/foundation/ServerTime.h"
#include "game/net/NetworkManager.h"
#include "schema/design/Artifact.h"
#include "schema/design/Clothing.h"
#include "schema/design/Furniture.h"
#include "schema/wire/Association.h"
#include "schema/wire/AssociationMember.h"
#include "schema/wire/Avatar.h"
#include "tests/support/EngineTest.h"
#include "tests/support/game/Records.h"

namespace {

class ChatTest : public engine::EngineTest {};

TEST_F(ChatTest, KeepsTheNewestLines) {
  GlobalChatData chat;
  // The loop runs one time more than the limit: 131 lines with the senders 0 to 130 are added, and
  // the line of sender 0 is pushed out. Peek() then gives the newest, 130, and Peek(129) the
  // oldest, 1.
  for (int i = 0; i <= GameConfig::UI::GlobalChatMaxCount; ++i) {
    chat.Add(i, "Ada", "hello", 5, ChatType::GLOBAL, {}, {});
  }
  EXPECT_EQ(chat.Buffer.GetCount(), 130);
  EXPECT_EQ(chat.Buffer.Peek()->senderID, 130);
  EXPECT_EQ(chat.Buffer.Peek(129)->senderID, 1);
  chat.Clear();
  EXPECT_EQ(chat.Buffer.GetCount(), 0);
  EXPECT_EQ(chat.UpdatedAt.Value(), engine::DateTime::MinValue());
}

// All chats use the same clock. Otherwise a message in one of them could hide newer messages in the others.
TEST_F(ChatTest, AllChatsGoByTheSameClock) {
  // Server time is moved ten minutes back so that it differs from the local clock; with equal
  // clocks the check could not tell which one the chat used. NetworkManager is shared, so the end
  // of the test sets the time again.
  NetworkManager::Instance().UpdateServerTime(engine::Clock::UtcNow().AddMinutes(-10));
  GlobalChatData world;
  world.Add(1, "Ada", "hello", 5, ChatType::GLOBAL, {}, {});
  EXPECT_EQ(world.UpdatedAt.Value(), ServerNow());
  NetworkManager::Instance().UpdateServerTime(engine::Clock::UtcNow());
}

TEST_F(ChatTest, AnOldLineDoesNotTurnTheTimeBack) {
  TownChatData chat;
  auto now = engine::Clock::LocalNow();
  chat.Add(1, "Ada", "hello", 5, ChatType::GROUP, now, {}, {});
  // The line is a minute older than the one before, and UpdatedAt keeps the later of the two
  // times.
  chat.Add(1, "Ada", "hello", 5, ChatType::GROUP, now.AddMinutes(-1), {}, {});
  EXPECT_EQ(chat.UpdatedAt.Value(), now);
}

TEST_F(ChatTest, BadWordsAreFoundWithinOthers) {
  // The empty word must match nothing, or no name could pass. Matching ignores case, for accented
  // letters as well, and finds words inside others: "Badger" contains "bad".
  std::vector<std::string> words{"", "bad", "ÉTÉ"};
  EXPECT_FALSE(DataHelper::CanUseName("Badger", words));
  EXPECT_FALSE(DataHelper::CanUseName("l'été", words));
  EXPECT_TRUE(DataHelper::CanUseName("Ada", words));
  EXPECT_TRUE(DataHelper::CanUseName("Badger", {}));
  // The ends are trimmed and each match becomes one star whatever its length, so "badbad" turns
  // into two.
  EXPECT_EQ(DataHelper::ApplyFilter("  so BAD, badbad  ", words), "so *, **");
  EXPECT_EQ(DataHelper::ApplyFilter(" mon été à moi", words), "mon * à moi");
  EXPECT_EQ(DataHelper::ApplyFilter("   ", words), "");
  EXPECT_EQ(DataHelper::ApplyFilter("[b]so[/b] bad", words), "[b]so[/b] *");
  // Tags are skipped while matching, so "b[b]a[-]d" is read as "bad" and is replaced together with
  // the tags inside it. Tags around harmless text stay, as in the check before.
  EXPECT_EQ(DataHelper::ApplyFilter("so b[b]a[-]d", words), "so *") << "readers see no markup";
}

TEST_F(ChatTest, TabsAndTheirKindsBelongTogether) {
  using namespace Kivra::Blueprint;
  for (int tab = 1; tab <= 3; ++tab) {
    EXPECT_EQ(DataHelper::ConvertClothSocketToNum(DataHelper::ConvertNumToClothSocket(tab)), tab);
  }
  EXPECT_EQ(DataHelper::ConvertNumToClothSocket(0), Socket::Undefined);
  EXPECT_EQ(DataHelper::ConvertNumToClothSocket(4), Socket::Undefined);
  EXPECT_EQ(DataHelper::ConvertNumToFurnitureType(2), FurnitureFillterType::WallFurniture);
  EXPECT_EQ(DataHelper::ConvertArtifactTypeToNum(ArtifactType::Waterway), 0);
  EXPECT_EQ(DataHelper::ConvertNumToArtifactIconName(7), "BtBg_06_LockBg002_9ic");
  EXPECT_EQ(DataHelper::ConvertPetIconType(5), "");
  // Despite the name, the text is read as a decimal number. Spaces around it are allowed, but a
  // stray letter, a second sign or empty text gives -1.
  for (auto [text, id] : {std::pair{"1234567", 1234567}, {" -5 ", -5}, {"12a", -1}, {"+-5", -1}, {"", -1}}) {
    EXPECT_EQ(DataHelper::ChangeBase32ToLong(text), id) << text;
  }
}

TEST_F(ChatTest, AGuildCountsItsMembers) {
  AssoicationData guild;
  guild.MyPermissions = {Kivra::AssociationPermission::Apply};
  // IsPermission also requires a guild, whereas ISHaveRoot looks only at the granted permissions.
  EXPECT_FALSE(guild.IsPermission(Kivra::AssociationPermission::Apply)) << "in no guild";
  EXPECT_TRUE(guild.ISHaveRoot(Kivra::AssociationPermission::Apply));

  guild.MyAssociationInfo = RecordOf<Kivra::AssociationInfo>(R"({"AssociationId": 5, "MemberCount": 2})");
  guild.MyAssociationMemberInfo =
      RecordOf<Kivra::AssociationMemberInfo>(R"({"AssociationMembers": [{"AvatarId": 1}, {"AvatarId": 2}]})");
  EXPECT_TRUE(guild.IsPermission(Kivra::AssociationPermission::Apply));
  // Avatar 2 is in the list already, so adding it leaves the count at 2 but takes over the new
  // grade, which makes HasCoChairman true.
  auto newcomer = RecordOf<Kivra::CommonAvatar>(R"({"AvatarId": 2, "Grade": "CoChairman"})");
  guild.AddNewPeopleToGuild(newcomer);
  EXPECT_EQ(guild.MyAssociationInfo->MemberCount(), 2) << "was in it already";
  EXPECT_TRUE(guild.HasCoChairman());
  guild.RemoveNewPeopleToGuild(newcomer);
  // The second removal finds nobody, so the count drops from 2 to 1 once and not to 0.
  guild.RemoveNewPeopleToGuild(newcomer);
  EXPECT_EQ(guild.MyAssociationInfo->MemberCount(), 1);
  EXPECT_EQ(guild.MyAssociationMemberInfo->AssociationMembers().size(), 1u);
}

TEST(EventLog, IsALineOfJson) {
  EventLog log(12, EventSources::SiloChanged);
  log.AddFrom(EventLog::WithData(EventKeys::SourceRef, std::string("a\"/")));
  log.AddData(EventKeys::SourceRef, EventSources::FarmCropCollect);
  // The new set gets index 0, so the Delta added to index 0 next lands in the same item.
  log.AddData(log.GetNewSetIndex(), EventKeys::StuffRef, 101);
  log.AddData(0, EventKeys::Delta, std::int64_t{-5});
  log.AddData(1, EventKeys::Weight, 1.5f);
  // Index 1 opened a second item, but index 3 would leave a gap after the two that exist, so this
  // value is dropped and is absent from the JSON.
  log.AddData(3, EventKeys::Total, 30);
  // A key added twice is written twice, and both quotes and slashes are escaped.
  EXPECT_EQ(log.ToJson(), R"({"Seq":12,"Source":"SiloChanged","SourceRef":"a\"\/","SourceRef":"FarmCropCollect",)"
                          R"("Items":[{"StuffRef":101,"Delta":-5},{"Weight":1.5}]})");
  // A source without a name is written as its number, so the entry is not lost.
  EXPECT_EQ(EventLog(1, static_cast<EventSources>(1999)).ToJson(), R"({"Seq":1,"Source":"1999"})");
  EXPECT_EQ(ToString(EventSources::InteriorPointSnapshot), "InteriorPointSnapshot");
  EXPECT_EQ(ToString(EventSources::ServerException), "ServerException");
  EXPECT_EQ(ToString(EventKeys::WillowOrderRef), "WillowOrderRef");
}

}  // namespace
