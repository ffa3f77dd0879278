/*
 * Follows the markers and signs that a holder attaches to a thing in the world, here a neighbour
 * with an identity. Markers are widgets found by name, while the quest and action cues are objects
 * placed on the neighbour. The test shows both kinds, hides the neighbour and shows it again, and
 * expects the markers to be gone but the signs to return.
 */
#include "engine/scene/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/ui/framework/WidgetHolder.h"
#include "game/ui/framework/locators/CharacterLocator.h"
#include "game/world/helpers/AttachAsChild.h"
#include "game/world/helpers/Identity.h"
#include "tests/support/game/WidgetTest.h"

namespace {

using engine::SceneObject;
using engine::Template;

class WidgetHolderTest : public WidgetTest {
 protected:
  // The neighbour and its holder already exist here, since member initializers run before the
  // constructor's body.
  WidgetHolderTest() {
    DataManager& data = DataManager::Instance();
    data.MyAvatar = data.NewMyAvatar(1);
    auto effects = engine::AssetSource::OpenFolder("nowhere");
    for (std::string name : {"ICON_3D_QuestionMarkA01", "ICON_3D_ExclamationMarkA01"}) {
      // Simple objects stand in for the effects, with just the component that ties them to their
      // target.
      effects->Put(name, Template::Read("<object name=\"Mark\"><AttachAsChild/></object>"));
    }
    ResourceHelper::SetArchive(E_BUNDLE_TYPE::FX, -1, effects);
    neighbour->AddComponent<Identity>()->instanceID.id = 12;
  }
  // The archive and the avatar belong to objects that outlive the test, so they are taken back for
  // the tests that follow.
  ~WidgetHolderTest() override {
    ResourceHelper::SetArchive(E_BUNDLE_TYPE::FX, -1, nullptr);
    DataManager::Instance().MyAvatar = nullptr;
  }

  // Must stay above the holder, which is added to it: members are initialized in the order of
  // declaration.
  SceneObject* neighbour = SceneObject::New("Neighbour");
  WidgetHolder* holder = neighbour->AddComponent<WidgetHolder>();
};

TEST_F(WidgetHolderTest, MarkersEndWhenTheThingIsHiddenAndSignsComeBack) {
  auto* avatar = dynamic_cast<CharacterLocator*>(holder->Show("Avatar Locator Widget"));
  ASSERT_TRUE(avatar);
  // Without an explicit id, the marker takes the 12 from the neighbour's Identity. The friend
  // marker below is given 7, which goes first.
  EXPECT_EQ(avatar->visitorID, 12);
  EXPECT_EQ(avatar->attachTo.Get(), neighbour);
  // Asking again returns the marker that is already there and makes no second one.
  EXPECT_EQ(holder->Show("Avatar Locator Widget"), avatar);
  EXPECT_EQ(dynamic_cast<CharacterLocator*>(holder->Show("Friend Locator Widget", 7))->visitorID, 7);
  // Not every widget name is accepted as a marker; this one gives null.
  EXPECT_FALSE(holder->Show("Message Widget"));
  holder->Hide("Friend Locator Widget");
  EXPECT_FALSE(holder->GetUI2D("Friend Locator Widget"));

  SceneObject* question = holder->SpawnQuestCue(true);
  EXPECT_EQ(holder->SpawnQuestCue(true), question);
  EXPECT_EQ(question->GetComponent<AttachAsChild>()->Target(), neighbour);
  SceneObject* exclamation = holder->SpawnQuestCue(false);
  EXPECT_EQ(exclamation->Name(), "_Exclam");
  SceneObject* action = holder->SpawnActionCue();
  EXPECT_EQ(holder->SpawnActionCue(), action);

  // The marker is destroyed with the hiding, so a reference is needed to ask about it afterwards.
  engine::Ref<CharacterLocator> marker = avatar;
  neighbour->SetActive(false);
  engine::Scenes::Run(0.1);
  EXPECT_FALSE(marker);
  // The action cue is itself switched off, not merely hidden through its parent, so it must be
  // switched on again when the neighbour returns.
  EXPECT_FALSE(action->IsActiveSelf());
  neighbour->SetActive(true);
  EXPECT_TRUE(action->IsActive());
  EXPECT_TRUE(exclamation->IsActive());
  // The old marker is gone for good, and a new one can be made.
  EXPECT_TRUE(holder->Show("Avatar Locator Widget"));
}

}  // namespace
