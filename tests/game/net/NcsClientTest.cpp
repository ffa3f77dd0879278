/*
 * Checks how the client cuts a received byte stream into payloads, and what it does about bad
 * frames, new connections, failing handlers and unusable addresses. Bytes go straight into
 * OnReceived, so no socket is needed; the handler collects the payloads, and Receive hands them
 * out and empties the list. The client keeps an unfinished frame between calls, so the steps
 * within one test build on each other.
 */
#include "game/net/transport/NcsClient.h"
#include "tests/support/EngineTest.h"
#include "tests/support/game/GamePeer.h"

#include <gmock/gmock.h>

#include <stdexcept>

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

const std::string kBread = GamePeer::Frame("bread"), kMilk = GamePeer::Frame("milk");

class NcsClientTest : public engine::EngineTest {
 protected:
  NcsClientTest() {
    client.OnReceivedHandler = [this](std::string payload) { payloads.push_back(std::move(payload)); };
  }
  std::vector<std::string> Receive(const std::vector<std::string>& blocks) {
    for (const std::string& block : blocks) client.OnReceived(block);
    return std::exchange(payloads, {});
  }

  NcsClient client;
  std::vector<std::string> payloads;
};

TEST_F(NcsClientTest, CutsTheStreamIntoPayloads) {
  // Four magic bytes, the payload's length as a little-endian 32-bit number, then the payload: 4 +
  // 4 + 5 = 13 bytes. The 13 must be given because the literal contains zero bytes.
  EXPECT_EQ(kBread, std::string("\x1E\xFC\xD6\xF5\x05\0\0\0bread", 13));
  std::string both = kBread + kMilk, empty = GamePeer::Frame("");
  EXPECT_THAT(Receive({both}), ElementsAre("bread", "milk"));
  // The stream may be split at any place, or between all bytes.
  for (std::size_t i = 1; i < both.size(); i++) {
    EXPECT_THAT(Receive({both.substr(0, i), both.substr(i)}), ElementsAre("bread", "milk")) << i;
  }
  std::vector<std::string> letters;
  for (char c : both) letters.emplace_back(1, c);
  EXPECT_THAT(Receive(letters), ElementsAre("bread", "milk"));
  // A frame with an empty payload is delivered only when more bytes follow.
  EXPECT_THAT(Receive({empty}), IsEmpty());
  EXPECT_THAT(Receive({kMilk}), ElementsAre("", "milk"));
}

TEST_F(NcsClientTest, DropsWhatIsNoFrame) {
  std::string negative("\x1E\xFC\xD6\xF5\xFF\xFF\xFF\xFF and more", 17);
  // Only one milk comes out: the frame in the same block as the rubbish is lost with it, and
  // reading starts afresh with the next block.
  EXPECT_THAT(Receive({kBread + "rubbish, and a lot of it" + kMilk, kMilk}), ElementsAre("bread", "milk"));
  EXPECT_THAT(Receive({negative, kMilk}), ElementsAre("milk"));
  EXPECT_THAT(Receive({std::string("\x1E\xFC\xD6\xF5\xFF\xFF\xFF\x7F and more", 17), kMilk}), ElementsAre("milk"));
  // Bytes that are no frame are also dropped behind a frame that arrives in two parts.
  EXPECT_THAT(Receive({kBread.substr(0, 5), kBread.substr(5) + negative, kMilk}), ElementsAre("bread", "milk"));
  // The first magic is "rubb" read as a little-endian number. The other three are the right magic,
  // so there it was the length that was refused: -1, 2147483647 and -1 again.
  EXPECT_THAT(
      TakeComplaints(),
      ElementsAre("[NcsClient.Extract] endpoint:, magic:62627572", "[NcsClient.Extract] endpoint:, magic:F5D6FC1E",
                  "[NcsClient.Extract] endpoint:, magic:F5D6FC1E", "[NcsClient.Extract] endpoint:, magic:F5D6FC1E"));
}

TEST_F(NcsClientTest, AConnectionBeginsWithoutTheRestOfTheLastOne) {
  // Eight bytes of header and two of payload. If they were kept, the next three bytes would be
  // taken for the end of bread.
  Receive({kBread.substr(0, 10)});
  client.OnDisconnected();
  EXPECT_THAT(Receive({kMilk}), ElementsAre("milk"));
  Receive({kBread.substr(0, 10)});
  client.OnConnected();
  EXPECT_THAT(Receive({kMilk}), ElementsAre("milk"));
}

TEST_F(NcsClientTest, GoesOnWhenAHandlerFails) {
  client.OnReceivedHandler = [this](std::string payload) {
    payloads.push_back(payload);
    throw std::runtime_error("spilt");
  };
  EXPECT_THAT(Receive({kMilk + kMilk}), ElementsAre("milk", "milk"));
  EXPECT_EQ(TakeComplaints().size(), 2u);
}

TEST_F(NcsClientTest, NeedsAnAddress) {
  EXPECT_FALSE(client.Connect("127.0.0.1", 0));
  EXPECT_FALSE(client.Connect("127.0.0.1", -5));
  EXPECT_FALSE(client.Connect("127.0.0.1", 70000));
  EXPECT_FALSE(client.Connect("", 80));
  EXPECT_FALSE(client.Connect(" \t", 80));
  EXPECT_EQ(TakeComplaints().size(), 5u);
  EXPECT_FALSE(client.Send("bread"));
  EXPECT_FALSE(client.Disconnect());
}

}  // namespace
