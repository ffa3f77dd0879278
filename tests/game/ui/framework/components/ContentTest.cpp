/*
 * Checks components that fill widgets with content: localized texts and pictures, pictures from
 * the web, and the hints of an input field. Texts come from a design table and pictures from
 * resources, both supplied by the test. For the web, a downloader that only collects requests
 * takes the place of the real one, so the test decides when and in which order answers arrive.
 * Some changes are picked up by running the scene, while others need an explicit update call.
 */
#include "engine/render/materials/Texture.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/GameManager.h"
#include "game/core/InGameTools.h"
#include "game/data/DataManager.h"
#include "game/npc/behaviortree/Blackboard.h"
#include "game/services/ImageDownloader.h"
#include "game/ui/framework/components/content/StringTextHelper.h"
#include "game/ui/framework/components/content/TInputGuide.h"
#include "game/ui/framework/components/content/TLocalizedString.h"
#include "game/ui/framework/components/content/TLocalizedTexture.h"
#include "game/ui/framework/components/content/URLTexture.h"
#include "tests/support/game/DesignTables.h"
#include "tests/support/game/WidgetTest.h"

using engine::SceneObject;
using engine::Texture;
namespace Scenes = engine::Scenes;

namespace {

class ContentTest : public WidgetTest {
 protected:
  engine::Camera* townCamera = ShowTown();
};

TEST_F(ContentTest, LabelsShowTextsByTheirKeys) {
  DesignTables tables{{"L10N.UIString", R"({"Hello": "Hello!", "Count": "{$0} of {$1}"})"}};
  DataManager::Instance().Blackboard = std::make_shared<BehaviorTree::Blackboard>();
  auto* label = Make<engine::Label>("Label");
  auto* text = label->object->AddComponent<TLocalizedString>();
  text->stringID = "Hello";
  Scenes::Run(0.1);
  EXPECT_EQ(label->text, "Hello!");

  text->stringID = "Count";
  // An argument names a component and one of its members. The first reads stringID, which is
  // "Count" at this moment, and the second finds no such member and becomes empty, so "{$0} of
  // {$1}" turns into "Count of ".
  text->args = {{text, "stringID"}, {text, "nothing"}};
  text->UpdateString();
  EXPECT_EQ(label->text, "Count of ");
  // Two empty arguments are added. The update then leaves the label alone, although the new key's
  // text has no placeholders at all.
  text->args.resize(4);
  text->stringID = "Hello";
  text->UpdateString();
  EXPECT_EQ(label->text, "Count of ");

  int updates = 0;
  text->onUpdateText = GOAction<>::New(label->object)->OnLive([&] { updates++; });
  // An empty key clears the label and still reports the update, even though the four arguments
  // from before are in place.
  text->stringID = "";
  text->UpdateString();
  EXPECT_EQ(label->text, "");
  EXPECT_EQ(updates, 1);

  using StringTextHelper::TextColor;
  EXPECT_EQ(StringTextHelper::SetColorCodeInText("abc", TextColor::Red), "[ff0000]abc[-]");
  // This variant looks the text up by its key first, hence the exclamation mark, while the one
  // above wraps the given text as it is.
  EXPECT_EQ(StringTextHelper::SetColorCodeInUIString("Hello", TextColor::DarkGray), "[4B4545]Hello![-]");
}

TEST_F(ContentTest, PicturesComeFromTheFolderOfTheLanguage) {
  auto banner = std::make_shared<Texture>(2, 2);
  engine::Resources::Local().Put("Event/en/banner", banner);
  auto* widget = Make<engine::TextureWidget>("Banner");
  // The object is inactive while the fields are filled in, so the component first applies its
  // texture when everything is set. The folder, the language and the name without its extension
  // make up "Event/en/banner".
  widget->object->SetActive(false);
  auto* picture = widget->object->AddComponent<TLocalizedTexture>();
  picture->path = "Event";
  picture->textureName = "banner.png";
  picture->useLocale = true;
  widget->object->SetActive(true);
  EXPECT_EQ(widget->texture, banner);
  picture->textureName = "missing";
  picture->ApplyTexture();
  // The complaint names just the folder, and the widget keeps the picture it had.
  EXPECT_EQ(TakeComplaints(), std::vector<std::string>{"Cannot load texture: Event"});
  EXPECT_EQ(widget->texture, banner);
}

// A downloader whose answers the test gives.
class SlowDownloader final : public ImageDownloader {
 public:
  // Keeps the answer instead of calling it. Both lists grow together, so answers[i] belongs to
  // asked[i].
  void Download(std::string_view url, Answer::Pointer action, bool, bool) override {
    asked.emplace_back(url);
    answers.push_back(action);
  }
  std::vector<std::string> asked;
  std::vector<Answer::Pointer> answers;
};

TEST_F(ContentTest, OnlyTheLastPictureFromTheWebIsShown) {
  SceneObject* tools = SceneObject::New("Tools");
  auto* web = tools->AddComponent<SlowDownloader>();
  // The picture reaches the downloader through GameManager::Tools, so this has to be set before
  // the first Load().
  GameManager::Tools = tools->AddComponent<InGameTools>();
  GameManager::Tools->imageDownloader = web;
  auto* widget = Make<engine::TextureWidget>("Banner");
  auto* picture = widget->object->AddComponent<URLTexture>();
  picture->waitShow = MakeObject("Wait");
  auto first = std::make_shared<Texture>(2, 2), second = std::make_shared<Texture>(2, 2);

  picture->Load("a.png", "1", true, false);
  // Asking again for the same picture while it is on its way starts no second download, which is
  // why only two requests are recorded.
  picture->Load("a.png", "1", true, false);
  picture->Load("b.png", "2", true, false);
  EXPECT_EQ(web->asked, (std::vector<std::string>{"a.png", "b.png"}));
  // The answers arrive in reverse order. The picture for "a.png" comes last but was replaced by a
  // later request, so it must not be shown.
  web->answers[1]->Do(second);
  web->answers[0]->Do(first);
  EXPECT_EQ(widget->texture, second);
  EXPECT_FALSE(picture->waitShow->IsActiveSelf());

  // A picture whose download has failed is asked for again.
  picture->Load("c.png", "3", true, false);
  web->answers[2]->Do(nullptr);
  // A null answer leaves the waiting sign on. It must also clear the memory of the request, or the
  // same URL would be taken for a repeat: a, b, c and c again make four requests.
  EXPECT_TRUE(picture->waitShow->IsActiveSelf());
  picture->Load("c.png", "3", true, false);
  EXPECT_EQ(web->asked.size(), 4u);
  // Setting a texture directly also cancels the download under way, so its late answer changes
  // nothing.
  picture->Load(first);
  web->answers[3]->Do(second);
  EXPECT_EQ(widget->texture, first);
}

TEST_F(ContentTest, InputsTellWhatBelongsIntoThem) {
  SceneObject* object = MakeTouchable("Input");
  Make<engine::Label>("Text", {}, {100, 30}, object);
  auto* input = object->AddComponent<engine::InputField>();
  input->characterLimit = 20;
  auto* guide = object->AddComponent<TInputGuide>();
  guide->input = input;
  guide->guideLabel = Make<engine::Label>("Guide");
  guide->lengthLabel = Make<engine::Label>("Length");
  Scenes::Run(0.1);
  EXPECT_TRUE(guide->guideLabel->IsEnabled());
  // Only the two letters count. The spaces around them are left out, and the umlaut is one
  // character although it takes two bytes in UTF-8.
  input->text = "  \u00e4b ";
  Scenes::Run(0.1);
  EXPECT_EQ(guide->lengthLabel->text, "2/20");
  EXPECT_FALSE(guide->guideLabel->IsEnabled());
  input->text = "";
  // The field is empty again, but the guide stays hidden as long as the field is selected.
  input->isSelected = true;
  Scenes::Run(0.1);
  EXPECT_FALSE(guide->guideLabel->IsEnabled());
}

}  // namespace
