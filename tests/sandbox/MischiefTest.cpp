/*
 * Plays a client against the sandbox servers through their ports, in two suites: the first orders
 * a misbehaviour for a named request or web file and checks that the client meets it, the second
 * sends wrong requests and checks both the answer and the text kept in Complaints(). Each test has
 * a sandbox of its own, so the exact numbers of complaints hold. An order must come before the
 * request that meets it, and EnterAt() before the sign-ins that carry its session key.
 */
#include "engine/platform/time/Clock.h"
#include "schema/wire/FarmCrop.h"
#include "schema/wire/Town.h"
#include "tests/sandbox/SandboxTest.h"

#include <chrono>

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {
class SandboxMischief : public SandboxTest {};
class SandboxComplaints : public SandboxTest {};
}  // namespace

TEST_F(SandboxMischief, RefusesWithAnyResult) {
  // One EnterAt() uses up each order, so the next result needs no reset. A refused EnterAt()
  // leaves the session key as it was.
  for (int result : {1, 6, 16, 77}) {
    sandbox_->Misbehave("ESEntryPointReq", {.Result = result});
    EXPECT_EQ(EnterAt()->Result(), Kivra::ESEntryPointResult(result));
  }
  // This success also fetches the session key that the sign-ins below carry.
  EXPECT_EQ(EnterAt()->Result(), Kivra::ESEntryPointResult::Success) << "once is once";

  sandbox_->Misbehave("DSAccountAuthReq", {.Result = 1}, Sandbox::kAlways);
  for (int i = 0; i < 3; i++) {
    ScriptedClient dispatch(sandbox_->DispatchPort());
    auto ack = dispatch.Ask<Kivra::DSAccountAuthAck>(SignIn<Kivra::DSAccountAuthReq>());
    EXPECT_EQ(ack->Result(), Kivra::DSAccountAuthResult::UnderMaintenance);
  }
  EXPECT_THAT(sandbox_->Complaints(), IsEmpty());
}

TEST_F(SandboxMischief, BreaksOffInTheMiddle) {
  auto town = EnterTown();
  sandbox_->Misbehave("AvatarQueryTimeReq", {.IsCut = true});
  town->Send(Kivra::AvatarQueryTimeReq());
  std::string bytes = town->Read(1000);
  EXPECT_FALSE(bytes.empty());
  EXPECT_LT(bytes.size(), 20u);
}

TEST_F(SandboxMischief, TalksNonsenseAndTalksBetween) {
  auto town = EnterTown();
  sandbox_->Misbehave("AvatarQueryTimeReq", {.Bytes = "what?"});
  town->Send(Kivra::AvatarQueryTimeReq());
  // Reads just the five ordered bytes, so that Receive() below starts at the beginning of a frame.
  EXPECT_EQ(town->Read(5), "what?");

  sandbox_->Misbehave("AvatarQueryTimeReq", {.Instead = std::make_shared<Kivra::ErrorAck>(),
                                             .Before = std::make_shared<Kivra::TSAccountGroundingNoti>()});
  town->Send(Kivra::AvatarQueryTimeReq());
  EXPECT_TRUE(std::dynamic_pointer_cast<Kivra::TSAccountGroundingNoti>(town->Receive()));
  EXPECT_TRUE(std::dynamic_pointer_cast<Kivra::ErrorAck>(town->Receive()));

  sandbox_->Notify(Kivra::TSAccountGroundingNoti(), 1000);
  // Reads all 1000 first, so that nothing but the end of the line is left for HasHungUp().
  for (int i = 0; i < 1000; i++) ASSERT_TRUE(std::dynamic_pointer_cast<Kivra::TSAccountGroundingNoti>(town->Receive()));
  sandbox_->HangUp();
  EXPECT_TRUE(town->HasHungUp());
}

TEST_F(SandboxMischief, AnswersLateOrNever) {
  engine::Clock::RunByItself();  // an earlier test may have stopped the clock
  auto town = EnterTown();
  auto start = std::chrono::steady_clock::now();
  sandbox_->Misbehave("AvatarQueryTimeReq", {.Delay = 0.3});
  EXPECT_TRUE(town->Ask<Kivra::AvatarQueryTimeAck>(Kivra::AvatarQueryTimeReq()));
  EXPECT_GE(std::chrono::steady_clock::now() - start, std::chrono::milliseconds(300));

  sandbox_->Misbehave("AvatarQueryTimeReq", {.IsSilent = true});
  // Send() and not Ask(), which would wait for an answer that never comes.
  town->Send(Kivra::AvatarQueryTimeReq());
  EXPECT_TRUE(town->Ask<Kivra::TownLoadFinishedAck>(Kivra::TownLoadFinishedReq())) << "to the second request";
  EXPECT_THAT(sandbox_->Complaints(), ElementsAre(HasSubstr("TownLoadFinishedReq: comes before")));
}

TEST_F(SandboxMischief, ReachesTheWebToo) {
  sandbox_->Misbehave("Meta.json", {.Status = 503});
  sandbox_->Misbehave("gamedata.ttrs", {.IsCut = true});
  auto ask = [&](const char* file) {
    return AskWeb(sandbox_->WebPort(), "GET", std::string("/assets/1005201/") + file);
  };
  EXPECT_EQ(ask("Meta.json").Status, 503);
  EXPECT_EQ(ask("Meta.json").Status, 200);
  // The declarators run from left to right: the first request uses up the cut and gets a part, the
  // second gets the whole file.
  std::size_t part = ask("gamedata.ttrs").Body.size(), whole = ask("gamedata.ttrs").Body.size();
  EXPECT_LT(part, whole);
  EXPECT_GT(part, 0u);
  sandbox_->SetEntryMeta("AppVersion", "99999");
  EXPECT_THAT(AskWeb(sandbox_->WebPort(), "POST", "/Admin/version/query", "", R"({"Type":"AOS"})").Body,
              HasSubstr("99999"));
}

TEST_F(SandboxComplaints, NameWhatIsWrongWithARecord) {
  using Code = Kivra::ErrorCode;
  auto town = EnterTown();
  // Builds a frame: magic, length and id, the two numbers with their lowest byte first, then the
  // record. The length counts the id's 4 bytes too, so a record of one byte gives 5, sent as 05 00
  // 00 00.
  auto frame = [](std::uint32_t id, const std::string& record) {
    std::string bytes("\x1E\xFC\xD6\xF5", 4);
    for (std::uint32_t number : {std::uint32_t(4 + record.size()), id}) {
      for (int i = 0; i < 4; i++) bytes += static_cast<char>(number >> 8 * i);
    }
    return bytes + record;
  };
  auto id = static_cast<std::uint32_t>(Kivra::TownLoadFinishedReq::kRecordType.messageId);
  struct {
    std::string bytes, complaint;
    Code code;
  } cases[] = {
      {frame(12345, std::string(1, '\0')), "No request has the number 12345", Code::UnknownMessage},
      {frame(id, "\x15"), "TownLoadFinishedReq: The data ends inside a record", Code::DeserialzationFailed},
      {frame(static_cast<std::uint32_t>(Kivra::GoldenSeedHackReq::kRecordType.messageId), std::string(1, '\0')),
       "GoldenSeedHackReq: has no place in sandbox/answers/ yet", Code::UnknownMessage},
  };
  // All cases share one connection: a bad record in a sound frame gets an ErrorAck, and the line
  // stays open for the next.
  for (auto& c : cases) {
    town->Write(c.bytes);
    auto error = std::dynamic_pointer_cast<Kivra::ErrorAck>(town->Receive());
    ASSERT_TRUE(error) << c.complaint;
    EXPECT_EQ(error->Code(), c.code) << c.complaint;
    EXPECT_EQ(sandbox_->Complaints().back(), c.complaint);
  }
  // The explicit size keeps the leading zero byte, which would otherwise end the string at once.
  // That byte is the whole record, so the request is still answered and the four letters only
  // bring a complaint.
  town->Write(frame(id, std::string("\0more", 5)));
  EXPECT_TRUE(std::dynamic_pointer_cast<Kivra::TownLoadFinishedAck>(town->Receive()));
  EXPECT_EQ(sandbox_->Complaints().back(), "TownLoadFinishedReq: more bytes follow the record");
}

TEST_F(SandboxComplaints, NameARequestOutOfItsOrder) {
  ScriptedClient town(sandbox_->TownPort());
  auto error = town.Ask<Kivra::ErrorAck>(Kivra::TownLoadFinishedReq());
  ASSERT_TRUE(error);
  EXPECT_EQ(error->Code(), Kivra::ErrorCode::NotAuthenticated);

  EnterAt();
  auto early = town.Ask<Kivra::TSAccountAuthAck>(SignIn<Kivra::TSAccountAuthReq>());
  EXPECT_EQ(early->Result(), Kivra::TSAccountAuthResult::BadAvatarId) << "nothing is booked";
  Book();
  // Once a town is booked, the same sign-in passes: the next error is NotLoggedin and no longer
  // NotAuthenticated.
  town.Ask<Kivra::TSAccountAuthAck>(SignIn<Kivra::TSAccountAuthReq>());
  error = town.Ask<Kivra::ErrorAck>(Kivra::TownLoadFinishedReq());
  ASSERT_TRUE(error);
  EXPECT_EQ(error->Code(), Kivra::ErrorCode::NotLoggedin);

  auto visit = town.Ask<Kivra::AvatarTownLoginVisitAck>(Visit(-1));
  EXPECT_EQ(visit->Result(), Kivra::AvatarTownLoginVisitResult::BadBooking);
  // The four refusals above leave one complaint each, the steps that pass leave none.
  EXPECT_EQ(sandbox_->Complaints().size(), 4u);
}

TEST_F(SandboxComplaints, NameAWrongValue) {
  auto request = SignIn<Kivra::ESEntryPointReq>();
  request.SetVersion(Version(2));
  auto ask = [&] { return AskEntryPoint<Kivra::ESEntryPointAck>(sandbox_->WebPort(), request)->Result(); };
  EXPECT_EQ(ask(), Kivra::ESEntryPointResult::BadProtocolVersion);
  // The protocol is back at 1, so that the check gets as far as the archives.
  request.SetVersion(Version(1, 9999999));
  EXPECT_EQ(ask(), Kivra::ESEntryPointResult::BadAssetBundleVersion);
  request = SignIn<Kivra::ESEntryPointReq>();
  request.SetTownId(7);
  EXPECT_EQ(ask(), Kivra::ESEntryPointResult::BadTownId);
  // The servers do not complain about the town's id, because a client cannot know which player has a town.
  EXPECT_THAT(sandbox_->Complaints(), ElementsAre(HasSubstr("protocol"), HasSubstr("archives")));
}

TEST_F(SandboxComplaints, CloseTheLineOnWhatIsNoFrame) {
  std::string magic("\x1E\xFC\xD6\xF5", 4);
  // The first has no magic. The others have lengths that cannot be right: 0 is less than the id's
  // 4 bytes, 0x7FFFFFFF is about 2 GB, and 0xFFFFFFFF would be -1 as a signed number.
  for (const std::string& bytes :
       {std::string("GET / HTTP/1.1\r\n"), magic + std::string("\0\0\0\0", 4),
        magic + std::string("\xFF\xFF\xFF\x7F", 4), magic + std::string("\xFF\xFF\xFF\xFF", 4)}) {
    ScriptedClient town(sandbox_->TownPort());
    town.Write(bytes);
    EXPECT_TRUE(town.HasHungUp());
  }
  EXPECT_EQ(sandbox_->Complaints().size(), 4u);
}

TEST_F(SandboxComplaints, RefuseHostileWebClients) {
  struct {
    std::string text;
    int status;
  } cases[] = {
      {"nonsense\r\n\r\n", 400},
      {"GET / HTTP/1.1\r\nno colon\r\n\r\n", 400},
      {"GET /" + std::string(20000, 'a'), 431},
      {"POST /entry HTTP/1.1\r\nContent-Length: -1\r\n\r\n", 400},
      {"POST /entry HTTP/1.1\r\nContent-Length: 99999999999999999999\r\n\r\n", 400},
      {"POST /entry HTTP/1.1\r\nContent-Length: 999999999\r\n\r\n", 413},
      {"POST /entry HTTP/1.1\r\nTransfer-Encoding: chunked\r\n\r\n", 411},
      {"GET /assets/1005201/../world/Player.json HTTP/1.1\r\n\r\n", 404},
      {"GET /assets/1005201/.. HTTP/1.1\r\n\r\n", 400},
  };
  // 99999999999999999999 exceeds 64 bits and counts as malformed (400), while 999999999 is a
  // readable length that is too big (413). The 20000 letters have no line end, so their size alone
  // must bring the 431.
  for (auto& c : cases) {
    ScriptedClient client(sandbox_->WebPort());
    client.Write(c.text);
    EXPECT_THAT(client.Read(1000), HasSubstr("HTTP/1.1 " + std::to_string(c.status))) << c.text.substr(0, 60);
  }
}
