/*
 * Tests the ways in which a player gets help or keeps a memory: the questions and answers, the
 * coupon form, the letter to the support and the pictures of great moments. Each test opens the
 * widgets directly or from a button and follows them until they close. The letter really travels
 * to a mail server run by the test, and the pictures land in a temporary folder. Both need
 * process-wide settings, which are put back at the end.
 */
#include "engine/platform/crypto/Hash.h"
#include "engine/platform/device/Native.h"
#include "engine/platform/files/Files.h"
#include "engine/platform/net/Mail.h"
#include "engine/render/camera/Display.h"
#include "game/core/config/GameConfig.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/screens/help/CouponWidget.h"
#include "game/ui/screens/help/CustomerServiceWidget.h"
#include "game/ui/screens/help/FAQWidget.h"
#include "game/ui/screens/settings/ExcitingShotWidget.h"
#include "tests/game/social/AmongPeople.h"
#include "tests/support/MailServer.h"
#include "tests/support/RunUntil.h"
#include "tests/support/TemporaryFolder.h"

#include <gmock/gmock.h>
#include <asio.hpp>

#include <algorithm>

namespace {

using Help = AmongPeople;

TEST_F(Help, AButtonOpensItsGroupOfQuestions) {
  Land(R"({"Operators": {"Visitors": 0}})");
  UIManager::Instance().ChangeToGUIView("Storage Widget", GUIViewOption::Default);
  WaitFor("Storage Widget/Help");
  Pass(1);
  Touch("Storage Widget/Help");
  WaitFor("FAQ Widget/Table");
  Pass(0.7);
  EXPECT_EQ(TextOf("FAQ Widget/Tabs/On"), "Storage");
  Touch("FAQ Widget/Close");
  WaitUntil([] { return !Find("FAQ Widget"); });
  Pass(0.5);
  // The storage may or may not be shown again after the questions close, so the back key is
  // pressed only if it is there.
  if (Find("Storage Widget")) PressBack();
  Pass(1);

  // The number picks the group to start with, here the one under the tab "Tokens".
  FAQWidget::Open(810);
  WaitFor("FAQ Widget/Table");
  Pass(0.7);
  Picture("faq-tokens");
  EXPECT_EQ(TextOf("FAQ Widget/Tabs/On"), "Tokens");
  EXPECT_TRUE(IsWritten("What does packing do?"));
  EXPECT_FALSE(IsWritten("Elements")) << "the player's level is too low";
  Touch("FAQ Widget/Close");
  WaitUntil([] { return !Find("FAQ Widget"); });
  Pass(0.5);

  FAQWidget::Open();
  WaitFor("FAQ Widget/Table");
  Pass(0.7);
  Picture("faq");
  Touch("FAQ Widget/Off");
  Pass(0.6);
  Picture("faq-next");
  PressBack();
  WaitUntil([] { return !Find("FAQ Widget"); });

  CouponWidget::Open();
  WaitFor("Coupon Widget/BtnOK");
  Pass(0.6);
  // Without a code there is nothing to redeem, so the button starts disabled.
  EXPECT_FALSE(Find("Coupon Widget/BtnOK")->GetComponent<TButtonEnabler>()->enableButton);
  Touch("Coupon Widget/Input");
  Type("SPRING");
  Pass(0.2);
  Picture("coupon");
  Touch("Coupon Widget/BtnOK");
  Pass(0.3);
  EXPECT_TRUE(IsWritten("cannot be redeemed"));
}

TEST_F(Help, ALetterToTheSupportArrivesOrStaysOnTheScreen) {
  using namespace GameConfig;
  Land(R"({"Operators": {"Visitors": 0}})");
  MailServer server;
  TemporaryFolder folder;
  engine::Files::Write(folder.Path() + "/authority", server.Certificate());
  // A mail server that never sends its greeting.
  asio::io_context network;
  // Port 0 lets the system choose a free port, which is read back for the address below. Nothing
  // accepts the connection, so the sender is left waiting for a greeting.
  asio::ip::tcp::acceptor silent(network, {asio::ip::address_v4::loopback(), 0});
  Build::SMTPServer = fmt::format("127.0.0.1:{}", silent.local_endpoint().port());
  Build::SendMailAddress = "game@kivra.example";
  Build::CustomerMailAddress = "help@kivra.example";
  Build::mailCode = "secret";

  CustomerServiceWidget::Open(CustomerServiceWidget::Form::Delete);
  WaitFor("CustomerServiceWidget/Send");
  Pass(0.6);
  Touch("CustomerServiceWidget/Delete/Input");
  Type("I have moved\nto the mountains");
  Touch("CustomerServiceWidget/Contact");
  Type("wren@lake.example");
  Pass(0.2);
  Picture("support");
  EXPECT_EQ(TextOf("CustomerServiceWidget/Delete/WriteWordsNum"), "28/300");
  Touch("CustomerServiceWidget/Send");
  // The letter is still on its way, so the back key must not close the form.
  PressBack();
  Pass(1);
  EXPECT_TRUE(Find("CustomerServiceWidget")) << "nobody leaves before it is sent";
  // Closing the listener ends the wait, and the sending fails.
  silent.close();
  RunUntil([] { return IsWritten("was not sent"); });
  WaitUntil([] { return IsWritten("was not sent"); });
  EXPECT_TRUE(TakeComplaints().size() == 1);
  Picture("support-failed");

  // The test server's own certificate becomes an authority, so that the second try can trust the
  // connection.
  engine::Mail::SetAuthorities(folder.Path() + "/authority");
  Build::SMTPServer = server.Address();
  // Nothing is typed again: the form has kept its text after the failure, and the checks of the
  // letter below rely on that.
  Touch("CustomerServiceWidget/Send");
  RunUntil([&] { return !server.Received().empty(); });
  RunUntil([] { return false; }, 0.3);
  WaitUntil([] { return !Find("CustomerServiceWidget"); });
  // These settings belong to the process and would otherwise reach later tests.
  engine::Mail::SetAuthorities("");
  Build::SMTPServer = Build::SendMailAddress = Build::CustomerMailAddress = Build::mailCode = "";
  std::string text = server.Received().at(0).Text;
  // Skips the six letters of "base64" and cuts at the next "--", which starts the closing
  // boundary. The base64 alphabet has no hyphen, so the cut cannot fall inside the letter.
  std::string body = text.substr(text.find("base64") + 6);
  body = engine::Hash::FromBase64(body.substr(0, body.find("--"))).value_or("no letter");
  // The typed line break is gone, which is why "moved" and "to" run together.
  EXPECT_THAT(body, testing::StartsWith("I have movedto the mountains\nContact:wren@lake.example\n\nUser ID:"));
  EXPECT_THAT(body, testing::HasSubstr("\nNickname:Wren\nWallet address:"));
}

TEST_F(Help, AGreatMomentIsPicturedForTheAlbum) {
  Land(R"({"Operators": {"Visitors": 0}})");
  TemporaryFolder album;
  // Sends the pictures to the temporary folder, where they can be counted.
  engine::Native::Pretend({.Folder = album.Path()});
  using enum ExcitingShotWidget::ExcitingShotType;
  for (auto [type, name] : {std::pair(BarnUpgrade, "barn"), {HouseUpgrade, "house"}, {PondFishing, "pond"}}) {
    ExcitingShotWidget::Open(type, 150);
    WaitFor("ExcitingShot Widget/Share");
    Pass(0.7);
    Picture(std::string("shot-") + name);
    EXPECT_EQ(TextOf("ExcitingShot Widget/Name"), "Wren");
    if (type == BarnUpgrade) EXPECT_EQ(TextOf("ExcitingShot Widget/Size"), "Room:150");
    Touch("ExcitingShot Widget/Share");
    WaitUntil([&] { return IsWritten("The picture is in " + album.Path()); });
    // The second touch must not store the same picture again.
    Touch("ExcitingShot Widget/Share");
    Pass(0.5);
    engine::Display::Close();  // otherwise all later frames would be drawn
    Touch("ExcitingShot Widget/Close");
    WaitUntil([] { return !Find("ExcitingShot Widget"); });
    Pass(0.5);
  }
  // Three moments were shared twice each, and six touches must leave three files.
  EXPECT_EQ(engine::Files::List(album.Path()).size(), 3) << "each is kept once";
  // Ends the pretence, as the folder goes away with this test.
  engine::Native::Pretend({});
}

}  // namespace
