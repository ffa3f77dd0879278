/*
 * Checks how pages are opened in the web view, from a plain address, from the shipped assets and
 * for a sign-in. No browser takes part: the tests read the state of the engine's WebView and call
 * its handlers themselves, as a browser would when a page starts or sends a message.
 */
#include "engine/platform/services/WebView.h"

#include "engine/platform/files/Files.h"
#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"
#include "game/core/WebViewAdapter.h"
#include "game/core/WebViewHelper.h"
#include "tests/support/EngineTest.h"
#include "tests/support/TemporaryFolder.h"

#include <gtest/gtest.h>

namespace {

using WebViewTest = engine::EngineTest;
using Texts = std::vector<std::string>;

TEST_F(WebViewTest, AnAddressOpensWithoutSpaces) {
  auto* adapter = engine::SceneObject::New()->AddComponent<WebViewAdapter>();
  Texts started;
  adapter->Open("https://news/a b c", [&started](const std::string& address) { started.push_back(address); });
  ASSERT_TRUE(adapter->webViewObject);
  EXPECT_TRUE(adapter->webViewObject->isVisible);
  EXPECT_EQ(started, Texts{"https://news/a%20b%20c"});
  adapter->ClearChacheData();
  EXPECT_FALSE(adapter->webViewObject->hasCookies);
  adapter->Close();
  // Clearing must also be possible after Close(), when the view has been given up.
  adapter->ClearChacheData();
  engine::Scenes::Run();
  EXPECT_FALSE(engine::Scenes::Find("WebViewObject"));
}

// An address without a scheme names a shipped page. It is copied from the asset folder to the data
// folder along with the files beside it, since a page needs its scripts and pictures, and is
// opened from there as a file address.
TEST_F(WebViewTest, AShippedPageMovesToWhereTheBrowserReadsIt) {
  std::string assets = engine::Files::AssetFolder(), data = engine::Files::DataFolder();
  TemporaryFolder folder;
  // The space in "da ta" shows that the path is encoded in the address, as "da%20ta", but used as
  // it is on the disk.
  engine::Files::SetFolders(folder.Path() + "/da ta", "", folder.Path() + "/assets");
  for (const char* extension : {"jpg", "js", "html"}) {
    engine::Files::Write(folder.Path() + "/assets/Help/Farm." + extension, extension);
  }
  auto* adapter = engine::SceneObject::New()->AddComponent<WebViewAdapter>();
  adapter->Open("Help/Farm.html");
  std::string page = adapter->webViewObject->address;
  EXPECT_TRUE(page.starts_with("file://") && page.ends_with("/da%20ta/Help/Farm.html")) << page;
  EXPECT_EQ(engine::Files::Read(folder.Path() + "/da ta/Help/Farm.js"), "js");
  engine::Files::SetFolders(data, "", assets);
}

// The address is taken by value, so the coroutine keeps its own copy across the wait. It fails
// only after a second, when the caller has long moved on, so the error has to be reported by
// whoever runs the task.
engine::Task<> Remember(Texts* pages, std::string address) {
  pages->push_back(address);
  co_await engine::WaitForSeconds(1);
  throw std::runtime_error("no account");
}

TEST_F(WebViewTest, ASignInHearsOfEachPage) {
  Texts pages, messages;
  engine::WebView* view = WebViewHelper::OpenWebView(
      nullptr, "https://accounts/sign-in", "Kivra", true, true,
      [&pages](std::string address) { return Remember(&pages, std::move(address)); }, {},
      [&messages](const std::string& message) { messages.push_back(message); });
  // The first page is told on opening and this one through the handler, so the callback runs
  // twice.
  view->handlers.Started("https://accounts/done");
  view->handlers.Message("close");
  // Two seconds outlast the wait of one second in Remember(), so both failures have come by the
  // time the complaints are counted.
  engine::Scenes::Run(2);
  EXPECT_EQ(pages, (Texts{"https://accounts/sign-in", "https://accounts/done"}));
  EXPECT_EQ(messages, Texts{"close"});
  EXPECT_EQ(view->margins, (engine::WebView::Margins{.top = 72}));
  EXPECT_EQ(view->userAgent, "Kivra");
  EXPECT_FALSE(view->hasCookies || view->hasCache);
  EXPECT_EQ(TakeComplaints().size(), 2u);  // the sign-in failed for both pages
}

}  // namespace
