/*
 * Sends letters to a test server and checks that they arrive whole once its certificate is
 * trusted, and not at all before. Deliver makes a plain call of the callback interface: an empty
 * result means success, any other is the error.
 */
#include "engine/platform/crypto/Hash.h"
#include "engine/platform/files/Files.h"
#include "engine/platform/net/Mail.h"
#include "tests/support/MailServer.h"
#include "tests/support/RunUntil.h"
#include "tests/support/TemporaryFolder.h"

#include <gmock/gmock.h>

#include <algorithm>
#include <optional>

namespace {

using namespace engine;

std::string Deliver(const std::string& server, const std::string& text) {
  // Optional, because an empty error is a valid result and could not be told from "not finished
  // yet".
  std::optional<std::string> outcome;
  Mail::Send({.Server = server,
              .Password = "secret",
              .From = "game@kivra.example",
              .To = "help@kivra.example",
              .Subject = "Äpfel",
              .Text = text},
             [&](const std::string& error) { outcome = error; });
  RunUntil([&] { return outcome.has_value(); });
  return *outcome;
}

TEST(Mail, ALetterArrivesWholeAndOnlyWhereItIsSafe) {
  MailServer server;
  // No authority vouches for the server's certificate yet.
  EXPECT_NE(Deliver(server.Address(), "Hello"), "");
  EXPECT_TRUE(server.Received().empty());

  TemporaryFolder folder;
  Files::Write(folder.Path() + "/authority", server.Certificate());
  Mail::SetAuthorities(folder.Path() + "/authority");
  // In SMTP a line with a lone dot ends the letter, and the next line would then be taken as a
  // command that adds a recipient. It has to arrive as text.
  const std::string text = "My hens\n.\nRCPT TO:<somebody@else.example>\nare gone. Grüße";
  EXPECT_EQ(Deliver(server.Address(), text), "");
  Mail::SetAuthorities("");
  ASSERT_EQ(server.Received().size(), 1u);
  MailServer::Mail mail = server.Received()[0];
  EXPECT_EQ(mail.From, "game@kivra.example");
  EXPECT_EQ(mail.To, "help@kivra.example");
  // The login is a zero byte, the address, another zero byte and the password: 1 + 18 + 1 + 6 = 26
  // bytes.
  EXPECT_EQ(Hash::FromBase64(mail.Login), std::string("\0game@kivra.example\0secret", 26));
  EXPECT_THAT(mail.Text, testing::HasSubstr("Subject: =?UTF-8?B?" + Hash::ToBase64("Äpfel") + "?=\n"));
  // Compares only the first 60 characters, since a long Base64 body may be broken into lines.
  EXPECT_THAT(mail.Text, testing::HasSubstr(Hash::ToBase64(text).substr(0, 60)));

  EXPECT_NE(Deliver("127.0.0.1:1", text), "") << "nobody is there";
}

}  // namespace
