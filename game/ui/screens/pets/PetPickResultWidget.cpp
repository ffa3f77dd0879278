/*
 * Buys a draw from a pet shop event and plays the scene that reveals the pet. Draw() sends the
 * request and, on success, shows the screen with its result already set. Start() then replaces the
 * town's sky, camera and sound, builds a stage far above the town and runs Reveal() step by step.
 * The changes to the town are undone when the screen is disabled. LockStorage::Pet guards the
 * purchase, and the methods that close the screen respect it too.
 */
#include "game/ui/screens/pets/PetPickResultWidget.h"

#include "engine/animation/Animation.h"
#include "engine/render/camera/Camera.h"
#include "engine/render/materials/Texture.h"
#include "engine/scene/Declare.h"
#include "engine/tween/PositionTween.h"
#include "engine/tween/ScaleTween.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/InterfaceRoot.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/SpriteAnimation.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/GameManager.h"
#include "game/core/pools/PooledObjects.h"
#include "game/data/DataManager.h"
#include "game/data/TabConversions.h"
#include "game/data/pets/PetDesign.h"
#include "game/data/player/MyAvatarData.h"
#include "game/foundation/LockStorage.h"
#include "game/foundation/LockableBase.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/containers/FindBy.h"
#include "game/net/requests/PetRequests.h"
#include "game/services/SoundManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/sky/EnvironmentController.h"
#include "game/world/sky/SkyManager.h"
#include "schema/design/Pet.h"
#include "schema/wire/Pet.h"

using engine::SceneObject;
using engine::Vector3;

static const engine::Declares<PetPickResultWidget, WidgetBase> declaredPetPickResultWidget(
    "PetPickResultWidget", [](auto& type) {
      type.Operation("OnTouchForSkip", &PetPickResultWidget::OnTouchForSkip);
      type.Operation("OnNavigateBack", &PetPickResultWidget::OnTouchForSkip);
      type.Operation("OnClickReturnPetUI", &PetPickResultWidget::OnClickReturnPetUI);
      type.Operation("OnClickPickButton", &PetPickResultWidget::OnClickPickButton);
    });

static void PlayPickSound(std::string_view clip, float volume, int bundle = 0) {
  SoundManager::Instance().PlayUI(bundle, clip, volume, false);
}

void PetPickResultWidget::Draw(std::int32_t petShopEventID) {
  // While a purchase is under way the lock is taken, so a second tap sends no second request.
  if (!LockStorage::Pet->TryLock()) return;
  NetworkHelper::SendPetShopEventBuy(petShopEventID)
      ->Unlock(LockStorage::Pet)
      ->OnSuccess<Kivra::PetShopEventBuyAck>(WidgetManager::Instance().GetUIRoot()->object, [=](auto& ack) {
        // Uses only the copied event ID and no member, because the screen that asked for another
        // draw is hidden before the answer comes.
        WidgetManager::Instance().Show<PetPickResultWidget>(
            [&](auto* screen) { screen->SetPickResult(ack.PetItemChangeList(), petShopEventID); });
      });
}

// Has to run before Start(), which reads petRef and hides the screen if it is null.
void PetPickResultWidget::SetPickResult(const PetChanges& changes, std::int32_t eventID) {
  for (const auto& change : changes) {
    const auto& added = change->PetItemChangeAdd();
    // Changes that add no pet are passed over. If several pets are added, the last one is shown.
    if (added && added->PetItem()) resultPickID = added->PetItem()->PetRef();
  }
  petShopEventID = eventID;
  petRef = DataHelper::GetPetDesign(resultPickID);
}

void PetPickResultWidget::Start() {
  object->At("Child/Buttons")->SetActive(false);
  // Leaves before the town is switched off, so nothing needs to be restored.
  if (!petRef) return Hide();
  SwitchTownOff();
  BuildStage();
  StartRoutine(Reveal());
}

// Sets up the sky, camera and sound for the scene and registers the way back in the same place.
void PetPickResultWidget::SwitchTownOff() {
  engine::Ref sky = GameManager::Scene->EnvironmentController;
  engine::Ref camera = WidgetManager::Instance().GetCamera();
  if (sky) {
    sky->dynamicSkyEnabled = false;
    sky->ApplyEnvironment(E_SKY_STATE::Outdoor_ClearDay);
  }
  if (camera) camera->SetEnabled(false);
  SoundManager& sound = SoundManager::Instance();
  PlayPickSound("2D-Gacha-WizSpawn", 0.6f);
  sound.PlayBackground(0, "BGM-Gacha-New", 0.3f);
  sound.StopAmbience();

  // The references are copied and tested again at the end, as the town may be gone by then.
  // pickObject is not filled yet; it is read through this when the callback runs, after
  // BuildStage().
  AtDisable([this, sky, camera] {
    if (pickObject) pickObject->Destroy();
    if (camera) camera->SetEnabled(true);
    if (!sky) return;  // the town has been closed, too
    sky->dynamicSkyEnabled = true;
    sky->ApplyEnvironment(SkyManager::Instance().GetCurrentSkyState());
    SoundManager::Instance().PlayBgmAndAmbienceSound();
  });
}

void PetPickResultWidget::BuildStage() {
  constexpr Vector3 kFarFromTheTown{0, 5000, 0};
  pickObject = ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::FX, "GachaC01_PET_SceneCamera", nullptr);
  // Without the stage its parts stay empty. The effect, carrier and pet steps then do nothing and
  // wait 0 seconds, and Reveal() still reaches the card and the buttons.
  if (!pickObject) return;
  pickObject->SetPosition(kFarFromTheTown);
  carrierAnim = pickObject->At<engine::Animation>("Pet_CarrierA01");
  petPlace = pickObject->At("Pet");
  fxParent = pickObject->At("FX_AnimationMatching");
  // All effects start hidden; Reveal() turns them on by name at their moments.
  for (SceneObject* effect : fxParent->Children()) effect->SetActive(false);
}

bool PetPickResultWidget::IsRare() const {
  constexpr int kLastCommonGrade = 2;
  // Grade 2 is still common, grade 3 is rare.
  return petRef->Grade() > kLastCommonGrade;
}

void PetPickResultWidget::ShowEffect(const std::string& name) const {
  if (SceneObject* effect = fxParent ? fxParent->Find(name) : nullptr) effect->SetActive(true);
}

// Returns the length of the clip, so the caller can wait until it has ended, or 0 if it cannot be
// played.
float PetPickResultWidget::PlayCarrier(const std::string& clip) const {
  return carrierAnim && carrierAnim->Play(clip) ? carrierAnim->State(clip)->Length() : 0;
}

// Replaces the carrier with the pet's model and returns the seconds to let it be seen: 1, or 0 if
// there is no place or model.
float PetPickResultWidget::ShowPet() {
  if (!petPlace) return 0;
  carrierAnim->object->SetActive(false);
  petPlace->SetActive(true);
  petPlace->SetLocalScale(Vector3::One() * petRef->ViewPort());
  SceneObject* pet = ResourceHelper::CreateCreature(petRef->BundleNumber(), petRef->Name());
  if (!pet) return 0;
  pet->SetParent(petPlace.Get());
  // Lowers the model by its preview height, so a height of 0.5 puts it at -0.5 within petPlace.
  pet->SetLocalPosition({0, -petRef->PreviewHeight(), 0});
  pet->SetLocalRotation({});
  pet->SetLocalScale(Vector3::One());
  if (SceneObject* marker = pet->Find("FX_position")) marker->SetActive(false);
  auto* clips = pet->GetComponentInChildren<engine::Animation>();
  if (clips && clips->State("idle02")) clips->Play("idle02");
  return 1;
}

// Runs as a routine: each co_yield hands control back, and the next part starts after the wait.
// The order is carrier, pet, rising card, icon and finally buttons.
engine::Routine PetPickResultWidget::Reveal() {
  SceneObject* card = object->At("Child/Result");
  SceneObject* face = card->At(IsRare() ? "Rare" : "Normal");
  object->At("Child/Info")->SetActive(false);
  card->SetActive(false);
  // Both tweens stay off while the card is moved by code. PositionTween is turned on again after
  // the rise, so the two do not move the card at the same time.
  card->GetComponent<engine::ScaleTween>()->SetEnabled(false);
  card->GetComponent<engine::PositionTween>()->SetEnabled(false);

  if (petPlace) petPlace->SetActive(false);
  ShowEffect("FX_01");
  co_yield engine::WaitForSeconds(PlayCarrier("Pet_GachaCarrier01_Appearance"));
  ShowEffect(IsRare() ? "FX_02u" : "FX_02n");
  co_yield engine::WaitForSeconds(PlayCarrier("Pet_GachaCarrier02_Throbbing"));
  co_yield engine::WaitForSeconds(ShowPet());

  constexpr float kHeightOfCard = 240, kSecondsToRise = 0.3f;
  ShowEffect("FX_03");
  card->SetActive(true);
  card->At("Rare")->SetActive(IsRare());
  card->At("Normal")->SetActive(!IsRare());
  // Leaves only the glow visible for the rise. Comparing with a std::string compares the letters;
  // two char pointers would compare addresses.
  for (const char* part : {"Effect", "Frame", "Icon", "Anim"}) face->At(part)->SetActive(part == std::string("Effect"));
  co_yield nullptr;
  engine::Tweens::MoveLocalY(card, kHeightOfCard, kSecondsToRise).Ease(engine::EaseType::easeInOutBack);
  co_yield engine::WaitForSeconds(kSecondsToRise);
  PlayPickSound("2D-HudMenu-SlideUp", 0.3f, -1);
  face->At("Effect")->SetActive(false);
  face->At("Frame")->SetActive(true);
  face->At("Anim")->SetActive(true);
  face->At<engine::SpriteAnimation>("Anim")->Play();
  co_yield nullptr;

  ShowIcon(*face);
  card->GetComponent<engine::PositionTween>()->SetEnabled(true);
  co_yield engine::WaitForSeconds(0.3f);
  co_yield nullptr;
  PlayPickSound("2D-Gacha-Stop", 0.2f);
  SceneObject* buttons = object->At("Child/Buttons");
  // Set before Reposition(), so the grid is laid out with the buttons that are really shown.
  buttons->At("Again")->SetActive(CanDrawAgain());
  buttons->SetActive(true);
  buttons->GetComponent<engine::Grid>()->Reposition();
  co_yield engine::WaitForSeconds(1);
  // Until here OnTouchForSkip() ignores touches. The buttons appear a second earlier and do not
  // wait for this flag.
  effectFinish = true;
}

void PetPickResultWidget::ShowIcon(SceneObject& face) const {
  PlayPickSound("2D-Gacha-Bubble", 0.6f);
  PlayPickSound("2D-Gacha-WizPick", 0.9f);
  face.At("Icon")->SetActive(true);
  face.At<engine::TextureWidget>("Icon")->texture = ResourceHelper::GetPetIconTexture(petRef->Name());
  SceneObject* info = object->At("Child/Info");
  info->SetActive(true);
  info->At<engine::Label>("Desc")->text = "";
  info->At<engine::Sprite>("Grade")->spriteName = std::string(DataHelper::ConvertPetIconType(petRef->Grade()));
  face.At("Anim")->SetActive(false);
  ShowEffect(IsRare() ? "FX_04u" : "FX_04n");
}

// The event must still be in the player's list and not have ended; at the very moment of EndAt()
// it counts as over.
bool PetPickResultWidget::CanDrawAgain() const {
  auto event = FindBy(Me().PetShopEventList, &Kivra::PetShopEvent::PetShopEventRef, petShopEventID);
  return event && ServerNow() < event->EndAt();
}

// A touch does not shorten the scene; it closes the screen once the scene has finished.
void PetPickResultWidget::OnTouchForSkip() {
  if (effectFinish) OnClickReturnPetUI();
}

void PetPickResultWidget::OnClickReturnPetUI() {
  if (!LockStorage::Pet->IsLocked()) Hide();
}

void PetPickResultWidget::OnClickPickButton() {
  // Tested before Hide(), because Draw() would return without a request while the lock is held,
  // and the player would be left with neither the old result nor a new one.
  if (LockStorage::Pet->IsLocked()) return;
  Hide();
  Draw(petShopEventID);
}
