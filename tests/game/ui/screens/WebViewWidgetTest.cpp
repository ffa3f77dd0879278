/*
 * Opens a web page inside a frame and checks that the two fit together, and that closing the frame
 * also removes the page and the backscreen.
 */
#include "game/ui/screens/help/WebViewWidget.h"

#include "engine/platform/services/WebView.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/Sprite.h"
#include "game/core/GameManager.h"
#include "game/core/InGameTools.h"
#include "game/core/WebViewAdapter.h"
#include "tests/support/Fingers.h"
#include "tests/support/game/WidgetTest.h"

namespace {

using engine::SceneObject;

using WebViewWidgetTest = WidgetTest;

TEST_F(WebViewWidgetTest, FramesAPageUntilItIsClosed) {
  SceneObject* tools = SceneObject::New("Tools");
  GameManager::Tools = tools->AddComponent<InGameTools>();
  // The adapter has to exist before the widget is shown, since it holds the page that the widget
  // opens.
  auto* adapter = tools->AddComponent<WebViewAdapter>();
  // A Ref turns false when its widget is destroyed, which the check after closing relies on.
  engine::Ref<WebViewWidget> frame =
      widgets.Show<WebViewWidget>("WebViewWidget", [](WebViewWidget* shown) { shown->url = "https://lake/news"; });
  engine::Scenes::Run(0.6);
  ASSERT_TRUE(adapter->webViewObject);
  EXPECT_EQ(adapter->webViewObject->address, "https://lake/news");
  EXPECT_EQ(adapter->webViewObject->margins, (engine::WebView::Margins{50, 50, 150, 50}));
  // The frame's inner edges lie on the edges of the page.
  auto* sprite = frame->object->Find("webview")->GetComponent<engine::Sprite>();
  // On a screen 1280 wide, margins of 50 and 150 leave 1080 for the page. Its middle lies at 50 +
  // 540 = 590 instead of 640, hence -50.
  EXPECT_EQ(sprite->object->LocalPosition().x, -50);
  EXPECT_EQ(sprite->Width() - sprite->Entry()->left - sprite->Entry()->right, 1080);

  Fingers::Click(frame->object->Find("webview/Close"));
  engine::Scenes::Run(0.6);
  EXPECT_FALSE(frame);
  EXPECT_FALSE(adapter->webViewObject);
  EXPECT_FALSE(widgets.IsActive("BackscreenOverlay-799"));
}

}  // namespace
