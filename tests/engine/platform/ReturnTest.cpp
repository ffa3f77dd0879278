/*
 * Checks the two ways back into the game from outside: a local web page that a browser returns to,
 * and a link passed on to the game that is already running. Both report through callbacks that
 * arrive while RunUntil runs the main thread's queue. In both tests the lifetime of an object, the
 * page or the letterbox, decides whether anybody is listening.
 */
#include "engine/platform/net/Http.h"
#include "engine/platform/net/LoopbackPage.h"
#include "engine/platform/services/DeepLink.h"
#include "engine/scene/Event.h"
#include "tests/support/Browser.h"
#include "tests/support/RunUntil.h"
#include "tests/support/TemporaryFolder.h"

#include <gmock/gmock.h>

namespace engine {
namespace {

// Waits for a status other than 0, so this suits only requests that get an HTTP answer, whatever
// its status.
int StatusOf(HttpRequest request) {
  int status = 0;
  Http::Send(std::move(request), [&](const HttpAnswer& answer) { status = answer.Status; });
  RunUntil([&] { return status != 0; });
  return status;
}

TEST(LoopbackPage, HearsOnlyABrowserThatComesBack) {
  std::string address = FreeAddress() + "/";
  std::vector<std::string> visits;
  // Declared ahead of its creation because the callback has to capture it.
  std::unique_ptr<LoopbackPage> page;
  page = std::make_unique<LoopbackPage>(address, [&](const std::string& visit) {
    // Stored before the page goes, since the reference may point into the page. After that, the
    // callback touches nothing more.
    visits.push_back(visit);
    page = nullptr;  // a sign-in also destroys its page in this callback
  });
  // The first page still holds the port. The line after it shows that an address on another
  // machine is refused as well.
  EXPECT_THROW(LoopbackPage(address, {}), std::runtime_error) << "taken";
  EXPECT_THROW(LoopbackPage("http://example.com:3000/", {}), std::runtime_error);
  // A wrong path, a wrong method and a foreign host all get 404 and must not reach the callback,
  // which would end the page before the real visit.
  EXPECT_EQ(StatusOf({.Url = address + "favicon.ico"}), 404);
  EXPECT_EQ(StatusOf({.Url = address + "?code=1", .Method = "POST"}), 404);
  // A request from a web page of another site, whose host name leads to this machine.
  EXPECT_EQ(StatusOf({.Url = address + "?code=2", .Headers = {{"Host", "evil.example"}}}), 404);
  EXPECT_EQ(StatusOf({.Url = address + "?code=3"}), 200);
  EXPECT_TRUE(RunUntil([&] { return !visits.empty(); }));
  EXPECT_THAT(visits, testing::ElementsAre(address + "?code=3"));
}

TEST(DeepLink, ReachesTheGameThatIsRunning) {
  TemporaryFolder folder;
  // False tells the caller that no running game took the link. It is the same again once the
  // letterbox is gone.
  EXPECT_FALSE(DeepLink::PassOn(folder.Path(), "kivra://?a"));
  std::string arrived;
  auto call = DeepLink::OnArrive().Add([&](const std::any& link) { arrived = std::any_cast<std::string>(link); });
  {
    DeepLink::Letterbox letterbox(folder.Path());
    EXPECT_TRUE(DeepLink::PassOn(folder.Path(), "kivra://?b"));
    EXPECT_TRUE(RunUntil([&] { return arrived == "kivra://?b"; }));
  }
  // The event outlives this test, and the handler refers to the local `arrived`.
  DeepLink::OnArrive().Remove(call);
  EXPECT_FALSE(DeepLink::PassOn(folder.Path(), "kivra://?c"));
}

}  // namespace
}  // namespace engine
