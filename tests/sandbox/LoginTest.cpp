/*
 * Signs in to a running sandbox step by step and checks what its servers answer. The web port
 * gives metadata, assets, entry point and nonces, the booking names the town port, and a
 * ScriptedClient then speaks to the town server. The shared sandbox_ records requests and
 * complaints, so most tests end by asking for an empty list of complaints. EnterAt comes before
 * Book wherever a test calls both itself, and a town session starts with TSAccountAuthReq.
 */
#include "engine/platform/crypto/Hash.h"
#include "engine/platform/crypto/Signature.h"
#include "engine/platform/files/Archive.h"
#include "schema/wire/Avatar.h"
#include "schema/wire/AvatarBag.h"
#include "schema/wire/AvatarRegistration.h"
#include "schema/wire/Mail.h"
#include "schema/wire/Notice.h"
#include "schema/wire/Town.h"
#include "schema/wire/TownBag.h"
#include "tests/sandbox/SandboxTest.h"

#include <nlohmann/json.hpp>

using testing::IsEmpty;

namespace {

class Login : public SandboxTest {
 protected:
  // The reply holds JSON within JSON: Data.Content is a string that has to be parsed a second
  // time. A missing key makes at() throw, which ends the test there.
  nlohmann::json AskMeta() {
    auto reply = AskWeb(sandbox_->WebPort(), "POST", "/Admin/version/query", "", R"({"Type":"AOS"})");
    auto answer = nlohmann::json::parse(reply.Body);
    EXPECT_EQ(answer.at("Code"), 200);
    return nlohmann::json::parse(answer.at("Data").at("Content").get<std::string>());
  }
  // The version is a part of the path, so two editions of one file have different addresses.
  // Headers are passed as raw lines, and the caller ends them with \r\n.
  WebReply AskAsset(const std::string& file, const std::string& version, const std::string& headers = "") {
    return AskWeb(sandbox_->WebPort(), "GET", "/assets/Android_ETC1/" + version + "/" + file, headers);
  }
};

}  // namespace

TEST_F(Login, LeadsFromTheMetadataIntoTheTown) {
  auto meta = AskMeta();
  EXPECT_EQ(meta.at("EntryUrl"), sandbox_->EntryUrl());
  EXPECT_EQ(meta.at("AssetUrl"), sandbox_->AssetUrl());

  auto entry = EnterAt();
  ASSERT_TRUE(entry);
  EXPECT_EQ(entry->Result(), Kivra::ESEntryPointResult::Success);
  EXPECT_EQ(entry->AvatarId(), kWren);
  EXPECT_EQ(entry->DispatchServerPort(), sandbox_->DispatchPort());

  auto booking = Book();
  ASSERT_TRUE(booking);
  EXPECT_EQ(booking->TownServerPort(), sandbox_->TownPort());

  ScriptedClient town(sandbox_->TownPort());
  auto auth = town.Ask<Kivra::TSAccountAuthAck>(SignIn<Kivra::TSAccountAuthReq>());
  ASSERT_TRUE(auth);
  EXPECT_EQ(auth->Result(), Kivra::TSAccountAuthResult::Success);

  auto visit = town.Ask<Kivra::AvatarTownLoginVisitAck>(Visit(kWren));
  ASSERT_TRUE(visit);
  EXPECT_EQ(visit->Result(), Kivra::AvatarTownLoginVisitResult::Success);
  EXPECT_EQ(visit->AvatarBag()->Nickname(), "Wren");
  EXPECT_EQ(visit->TownBag()->Resident()->AvatarId(), kWren);
  EXPECT_FALSE(visit->TownBag()->FarmList().empty());

  EXPECT_TRUE(town.Ask<Kivra::TownLoadFinishedAck>(Kivra::TownLoadFinishedReq()));
  EXPECT_TRUE(town.Ask<Kivra::NoticeAck>(Kivra::NoticeReq()));
  auto mail = town.Ask<Kivra::MailAck>(Kivra::MailReq());
  ASSERT_TRUE(mail);
  // Strictly later than the sign-in, because the next update of the mail has to lie ahead.
  EXPECT_GT(mail->Mail()->WillUpdateAt(), auth->ServerTime());
  auto time = town.Ask<Kivra::AvatarQueryTimeAck>(Kivra::AvatarQueryTimeReq());
  ASSERT_TRUE(time);
  // Equality is allowed here, as both answers may fall on the same tick of the clock.
  EXPECT_GE(time->Date(), auth->ServerTime());
  EXPECT_TRUE(town.Ask<Kivra::TSAccountByeAck>(Kivra::TSAccountByeReq()));

  EXPECT_THAT(sandbox_->Complaints(), IsEmpty());
  // Counts requests that reached the sandbox, so a hidden second sign-in would show up here.
  EXPECT_EQ(sandbox_->CountOf("TSAccountAuthReq"), 1);
  EXPECT_EQ(sandbox_->Last<Kivra::AvatarTownLoginVisitReq>()->UiLangCode(), "en");
}

TEST_F(Login, OffersTheArchivesOfTheManifest) {
  std::string version = AskMeta().at("BundleVersion");
  auto manifest = nlohmann::json::parse(AskAsset("Meta.json", version).Body);
  auto reply = AskAsset("gamedata.ttrs", version);
  // The hash is worked out anew from the bytes received, so the manifest has to describe what is
  // really served.
  EXPECT_EQ(manifest.at("AssetBundles").at("gamedata.ttrs").at("hash"), engine::ArchiveVersion::Of(reply.Body).Hash);

  // An open range leaves out bytes 0 to 99 and runs to the end, hence substr(100) and the status
  // 206 for partial content.
  auto rest = AskAsset("gamedata.ttrs", version, "Range: bytes=100-\r\n");
  EXPECT_EQ(rest.Status, 206);
  EXPECT_EQ(rest.Body, reply.Body.substr(100));
  EXPECT_THAT(sandbox_->Complaints(), IsEmpty());

  // From here on there are two editions: the metadata names the new one, while the old version
  // string still has to lead to the old files.
  sandbox_->RenewArchives();
  std::string next = AskMeta().at("BundleVersion");
  EXPECT_NE(next, version);
  auto renewed = nlohmann::json::parse(AskAsset("Meta.json", next).Body);
  EXPECT_NE(renewed, manifest);
  EXPECT_EQ(renewed.at("AssetBundles").at("gamedata.ttrs").at("hash"),
            engine::ArchiveVersion::Of(AskAsset("gamedata.ttrs", next).Body).Hash);
  // Compares the text, not the parsed value. dump(1) indents by one space and sorts the keys, so
  // this holds as long as the server writes its manifest in that form with a final newline.
  EXPECT_EQ(AskAsset("Meta.json", version).Body, manifest.dump(1) + "\n") << "the old edition stays";
}

TEST_F(Login, KnowsAWalletByItsSignature) {
  // Key and address belong together: the first case succeeds because this key signs for this
  // address. Change one and the other must follow.
  std::string key = *engine::Hash::FromHex("4c0883a69102937d6231471b5dbb6204fe5129617082792ae468d01a3f362318");
  std::string address = "0x2c7536E3605D9C16a7a3D7b1898e529396a65c23";
  using Result = Kivra::WalletAddressAuthResult;
  // Every later case differs from the first in a single field, so the result can be put down to
  // that field. Forty ones after 0x still have the shape of an address and fail at the signature,
  // while "somebody" is turned down as an address.
  struct {
    const char* what;
    std::string suffix, address;
    bool hasToken;
    Result result;
  } cases[] = {
      {"its own", "KivraSignIn", address, true, Result::Success},
      {"another text", "KivraSignOn", address, true, Result::BadSignature},
      {"another wallet", "KivraSignIn", "0x" + std::string(40, '1'), true, Result::BadSignature},
      {"no wallet", "KivraSignIn", "somebody", true, Result::BadWalletAddress},
      {"no token", "KivraSignIn", address, false, Result::BadToken},
  };
  for (auto& c : cases) {
    // Every case needs a nonce of its own, since asking uses it up.
    auto nonce = AskEntryPoint<Kivra::NonceAck>(sandbox_->WebPort(), Kivra::NonceReq());
    ASSERT_TRUE(nonce);
    Kivra::WalletAddressAuthReq request;
    request.SetNonce(nonce->Nonce());
    if (c.hasToken) request.SetToken(nonce->Token());
    request.SetWalletAddress(c.address);
    // The signed text is the nonce with the suffix directly behind it, and the server has to put
    // together the same text to recognise the wallet.
    std::string signature = engine::Signature::SignPersonalMessage(key, nonce->Nonce() + c.suffix);
    request.SetSignature("0x" + engine::Hash::ToHex(signature));
    auto ask = [&] { return AskEntryPoint<Kivra::WalletAddressAuthAck>(sandbox_->WebPort(), request)->Result(); };
    EXPECT_EQ(ask(), c.result) << c.what;
    // The same request goes out twice. The second answer is BadNonce even after a refusal, so a
    // failed try spends the nonce too.
    EXPECT_EQ(ask(), Result::BadNonce) << "a nonce counts once";
  }
}

TEST_F(Login, TakesANewcomerToTheirAvatar) {
  sandbox_ = Sandbox::Start({.Situation = "Newcomer"});
  // Captures this and reads sandbox_ at the time of the call, so it asks the sandbox started just
  // above.
  auto lookAtPhotograph = [this] { return AskWeb(sandbox_->WebPort(), "GET", "/images/1000000000012340000.jpg"); };
  // The reply is not looked at. The request is made so that the picture has been asked for before
  // the avatar exists, and the later 404 is then the answer to a repeated request.
  lookAtPhotograph();
  EnterAt();
  ASSERT_TRUE(Book()) << "a way to the town server, without a town";
  ScriptedClient town(sandbox_->TownPort());
  EXPECT_TRUE(town.Ask<Kivra::TSAccountAuthAck>(SignIn<Kivra::TSAccountAuthReq>()));

  Kivra::AvatarRegisterReq request;
  request.SetAvatarId(kWren);
  request.SetOutfit(std::make_shared<Kivra::AvatarOutfit>());
  request.SetUiLangCode("zh_s");
  auto ack = town.Ask<Kivra::AvatarRegisterAck>(request);
  ASSERT_TRUE(ack);
  EXPECT_EQ(ack->Result(), Kivra::AvatarRegisterResult::Success);
  // The town client lives to the end of the test, so its session must be closed before EnterTown
  // opens another for the same account.
  town.Ask<Kivra::TSAccountByeAck>(Kivra::TSAccountByeReq());

  EnterTown();
  EXPECT_EQ(lookAtPhotograph().Status, 404) << "it was somebody else's face";
  EXPECT_THAT(sandbox_->Complaints(), IsEmpty());
}

TEST_F(Login, EndsTheOtherSessionFirst) {
  auto first = EnterTown();
  EnterAt();
  Book();
  ScriptedClient second(sandbox_->TownPort());
  auto auth = [&](ScriptedClient& client) {
    return client.Ask<Kivra::TSAccountAuthAck>(SignIn<Kivra::TSAccountAuthReq>())->Result();
  };
  // The first try is refused but turns the older session out, and the same request on the same
  // connection then succeeds.
  EXPECT_EQ(auth(second), Kivra::TSAccountAuthResult::DuplicatedSession);
  // The cast gives null for a message of another type. The notice has to be read before the
  // hang-up is checked, because it comes first.
  EXPECT_TRUE(std::dynamic_pointer_cast<Kivra::TSAccountSessionDuplicateNoti>(first->Receive()));
  EXPECT_TRUE(first->HasHungUp());
  EXPECT_EQ(auth(second), Kivra::TSAccountAuthResult::Success);
}

TEST_F(Login, LetsAPlayerBackWhoHungUpWithoutAWord) {
  // Destroys the client without a TSAccountByeReq from the test, so the server has to take the
  // lost connection as the end of the session.
  EnterTown().reset();
  EnterTown();
  EXPECT_THAT(sandbox_->Complaints(), IsEmpty());
}
