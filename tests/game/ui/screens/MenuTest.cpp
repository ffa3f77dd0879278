/*
 * Checks the layout of the first-level menu and the way that the picture viewer handles downloads.
 * The menu is opened once for each case with its window and ticket state, then measured. The
 * viewer gets a downloader that stores requests, so the test decides when and in which order the
 * answers arrive. Both tests set data on shared managers before they open a widget.
 */
#include "engine/render/materials/Texture.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/Widget.h"
#include "game/core/GameManager.h"
#include "game/core/InGameTools.h"
#include "game/data/DataManager.h"
#include "game/data/events/BattleTicketData.h"
#include "game/services/ImageDownloader.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"
#include "game/ui/framework/views/TWaitPanel.h"
#include "game/ui/screens/help/InfoImageWidget.h"
#include "game/ui/screens/hud/FirstOrdSelecWidget.h"
#include "tests/support/Fingers.h"
#include "tests/support/game/WidgetTest.h"

#include <gmock/gmock.h>

using engine::SceneObject;

namespace {

class MenuTest : public WidgetTest {
 protected:
  engine::Camera* townCamera = ShowTown();
  MyAvatarData& player = NewPlayer();
};

TEST_F(MenuTest, LaysOutItsCards) {
  DataManager::Instance().BattleTicketData = std::make_shared<BattleTicketData>();
  FirstOrdSelecWidget* menu = nullptr;
  // The frame depends on the number of cards. Three cards in the shop give a width of 972 with the
  // panel at 91; an open ticket adds a fourth card, and the frame then has the same 1110 and 16 as
  // the five cards of the rank window.
  struct {
    const char* name;
    FirstOrdSelecWidget::FirstLevelEnum window;
    bool isTicketOpen;
    std::size_t cards;
    float width, panel;
  } cases[] = {{"menu-rank", FirstOrdSelecWidget::FirstLevelEnum::Rank, false, 5, 1110, 16},
               {"menu-shop", FirstOrdSelecWidget::FirstLevelEnum::Shop, false, 3, 972, 91},
               {"menu-shop-ticket", FirstOrdSelecWidget::FirstLevelEnum::Shop, true, 4, 1110, 16}};
  for (auto& c : cases) {
    // Set before the menu is shown, since the ticket state decides how many cards the shop lists.
    DataManager::Instance().BattleTicketData->TicketIsOpen = c.isTicketOpen;
    LookAt(c.name, [&] {
      menu = widgets.Show<FirstOrdSelecWidget>("FirstOrdSelec Widget");
      menu->SetShowWindowID(static_cast<int>(c.window));
    });
    menu->UpdateItemsView();  // because LookAt() has changed the screen's width
    EXPECT_EQ(menu->ItemUiGrid->Items().size(), c.cards);
    // The first cell holds item 0, so the list starts at its beginning.
    EXPECT_EQ(menu->ItemUiGrid->ViewCells()[0]->CellDataIndex, 0);
    EXPECT_EQ(menu->object->Find("Child/Frame")->GetComponent<engine::Widget>()->Width(), c.width);
    EXPECT_EQ(menu->object->Find("Child/Panel")->LocalPosition().x, c.panel);
  }
}

// A downloader whose answers the test gives.
class Downloads final : public ImageDownloader {
 public:
  // Nothing is fetched here. The address and its answer are stored in the order of the requests,
  // and the test later calls Do() on an answer itself.
  void Download(std::string_view url, Answer::Pointer action, bool, bool) override { wanted.emplace_back(url, action); }
  std::vector<std::pair<std::string, Answer::Pointer>> wanted;
};

TEST_F(MenuTest, LeafsThroughPictures) {
  // The rows of group 2 are out of order on purpose. Slot decides the sequence, so row 2 with slot
  // 1, "early", comes before row 1 with slot 3, "late".
  tables.Set("GameInfoImage",
             R"({"1": {"GroupID": 2, "Slot": 3}, "2": {"GroupID": 2, "Slot": 1}, "3": {"GroupID": 4}})");
  tables.Set("L10N.GameInfoImage", R"({"1": {"ImageUrl": "late"}, "2": {"ImageUrl": "early"}, "3": {"ImageUrl": ""}})");
  SceneObject* tools = SceneObject::New("Tools");
  // The widget code finds the downloader through this static pointer, so it is set before
  // PreDownloadImages() and goes back to null when the test is done.
  GameManager::Tools = tools->AddComponent<InGameTools>();
  auto* downloads = tools->AddComponent<Downloads>();
  GameManager::Tools->imageDownloader = downloads;
  InfoImageWidget::PreDownloadImages();
  EXPECT_EQ(downloads->wanted.size(), 2u);
  // Emptied so that the indexes below refer to the requests of the widget and not to those made in
  // advance.
  downloads->wanted.clear();

  auto* widget = widgets.Show<InfoImageWidget>("Info Image Widget");
  engine::Scenes::Run(0.6);
  widget->UpdateView(2);
  engine::Scenes::Run(0.1);
  const SceneObject* picture = widget->object->Find("Child/Panel/Image");
  auto* wait = widget->object->Find("Child/WaitPanel")->GetComponent<TWaitPanel>();
  EXPECT_TRUE(wait->IsPlaying());
  // The first picture is up and still loading, and there is nothing to the left of it.
  EXPECT_FALSE(widget->leftButton->enableButton);
  // Hits the right button, 478 to the right of x 640. Moving on does not wait for the first
  // picture: a second request goes out and the right button is disabled at the last picture.
  Fingers::Click(engine::Vector2{640 + 478, 360});
  ASSERT_EQ(downloads->wanted.size(), 2u);
  EXPECT_FALSE(widget->rightButton->enableButton);
  // Both textures have the same size, so the check below tells them apart by pointer.
  auto first = std::make_shared<engine::Texture>(9, 5), second = std::make_shared<engine::Texture>(9, 5);
  // Answering in reverse order shows that an answer counts just for the picture that is now on
  // view; otherwise the first texture would replace the second.
  downloads->wanted[1].second->Do(second);
  downloads->wanted[0].second->Do(first);  // this answer comes too late
  EXPECT_EQ(downloads->wanted[0].first, "early");
  EXPECT_EQ(picture->GetComponent<engine::TextureWidget>()->texture, second);
  EXPECT_FALSE(wait->IsPlaying());
  LookAt("info-image", [&] { widget->OnClickLeft(); }, 1.2);
  GameManager::Tools = nullptr;
}

}  // namespace
