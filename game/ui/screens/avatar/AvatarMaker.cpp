/*
 * Runs the making of a new avatar, from the first random look to the registration request. Reset()
 * prepares the character for a gender, groups the parts by socket, draws a look and opens the
 * first tab, so it has to run before there is anything to choose from. Choices are stored in
 * equippedParts and the two colour refs, which feed the character, the marks in the rows and
 * finally MakeOutfit(). Slots are named by design ID, and the handlers look that ID up in
 * Designs(). A tap on the start button asks the player first, and StartGame() then sends the
 * request, with isSent_ blocking further taps until a refusal.
 */
#include "game/ui/screens/avatar/AvatarMaker.h"

#include "engine/platform/device/Native.h"
#include "engine/platform/time/Clock.h"
#include "engine/render/renderers/ParticleSystem.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Sprite.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/CharacterHelper.h"
#include "game/characters/PlayerCharacter.h"
#include "game/characters/input/InputManager.h"
#include "game/characters/states/ActionStates.h"
#include "game/characters/states/BasicStates.h"
#include "game/core/AdjustUtilities.h"
#include "game/core/GameManager.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/core/config/GameConfig.h"
#include "game/data/AccountInfo.h"
#include "game/data/DataManager.h"
#include "game/data/SystemResult.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/ParseNumber.h"
#include "game/net/NetworkManager.h"
#include "game/net/requests/Guard.h"
#include "game/net/requests/SessionRequests.h"
#include "game/services/log/EventLogManager.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/framework/dialogs/AskPlayer.h"
#include "game/ui/framework/views/TWaitSprite.h"
#include "game/ui/screens/avatar/AccountWidget.h"
#include "schema/design/Avatar.h"
#include "schema/design/Clothing.h"
#include "schema/design/Npc.h"
#include "schema/wire/AvatarRegistration.h"

#include <algorithm>

static const engine::Declares<AvatarMaker> declaredAvatarMaker("AvatarMaker", [](auto& type) {
  type.Field("genderButtons", &AvatarMaker::genderButtons);
  type.Field("btnOKEnabler", &AvatarMaker::btnOKEnabler);
  type.Field("table", &AvatarMaker::table);
  type.Field("randomPS", &AvatarMaker::randomPS);
  type.Operation("OnClickMale", &AvatarMaker::OnClickMale);
  type.Operation("OnClickFemale", &AvatarMaker::OnClickFemale);
  type.Operation("OnRandom", &AvatarMaker::OnRandom);
  type.Operation("OnClickPart", &AvatarMaker::OnClickPart);
  type.Operation("OnClickGameStart", &AvatarMaker::OnClickGameStart);
  type.Operation("OnClickConnect", &AvatarMaker::OnClickConnect);
});

// The part of the body that each tab is for.
constexpr EquipmentSocket kMadeSockets[] = {EquipmentSocket::Hair, EquipmentSocket::Face, EquipmentSocket::UpperBody,
                                            EquipmentSocket::LowerBody};

void AvatarMaker::Awake() {
  gender = Kivra::Blueprint::Gender::Female;
  randomType = Kivra::AvatarRegisterRandomType::Outfit;
  hairColors = looks::FirstHairColors();
  // Sorts ascending by HueSortKey(). The first colour matters beyond the row's order, because
  // SelectRandomParts(true) starts with it.
  std::ranges::stable_sort(hairColors, {}, [](const auto& color) { return color->HueSortKey(); });
  skinColors = looks::SkinColors();
  DataManager::Instance().DeleteSavedUserData(false);
}

void AvatarMaker::Update() {
  constexpr double kIdleSeconds = 15;
  // Repeats the welcome while the player is idle. After a last choice at second 100 it plays in
  // the first frame past 115, and restarting the time here makes the next one due 15 seconds
  // later.
  if (engine::Clock::Time() - lastUpdated > kIdleSeconds) {
    lastUpdated = engine::Clock::Time();
    PlayAnimWelcome();
  }
  btnOKEnabler->enableButton = true;
}

// Used for the first look and for each tap on a gender button, so a tap on the current gender also
// discards the player's choices and draws again.
void AvatarMaker::Reset(Kivra::Blueprint::Gender newGender) {
  using enum Kivra::Blueprint::Gender;
  randomType = Kivra::AvatarRegisterRandomType::Outfit;
  appearence.Initialize();
  // The gender is set after Initialize(), so that it holds whatever that call leaves in the data.
  appearence.Gender = gender = newGender == Undefined ? Female : newGender;
  // Skeleton and animation are set up for the gender before SelectRandomParts() puts parts on
  // them. Without a character the rest still runs, so the lists and rows are filled all the same.
  if (CharacterBase* player = AvatarManager::Instance().GetPlayerCharacter()) {
    player->isOutdoor = true;
    player->useGravity = false;
    player->ImmediatePartsLoading = true;
    player->InitBones("human", gender);
    player->InitAnimation({"human_select"});
    player->ForceUpdatePhysics();
  }
  CachePartsData();
  SelectRandomParts(true);
  ActivatePart(0);
  btnOKEnabler->enableButton = true;
  looks::UpdateGenderButtons(*genderButtons, gender);
  lastUpdated = engine::Clock::Time();
}

void AvatarMaker::OnClickMale() { Reset(Kivra::Blueprint::Gender::Male); }
void AvatarMaker::OnClickFemale() { Reset(Kivra::Blueprint::Gender::Female); }

// -- The look.

void AvatarMaker::CachePartsData() {
  // Groups the parts of both genders by socket. The choice by gender is left to GetEquipments().
  parts.clear();
  looks::ForEachMakeItem(
      [this](const auto&, const Part& part) { parts[EquipmentExtensionMethods::GetSocket(*part)].push_back(part); });
}

LookTabs::Parts AvatarMaker::GetEquipments(EquipmentSocket socket) {
  // Filters a copy, because `parts` has to keep the other gender's parts. A socket without parts
  // gives an empty list.
  LookTabs::Parts offered = parts[socket];
  std::erase_if(offered, [this](const Part& part) { return part->Gender() != gender; });
  return offered;
}

// Hair, face and clothes are random in either case. `first` affects the hair colour alone, which
// then is the first of the row, and the skin always gets the first colour.
void AvatarMaker::SelectRandomParts(bool first) {
  // Both colours are set before the loop, since ApplyPart() sends them along with each part.
  hairColorRef = looks::At(hairColors, first ? 0 : looks::RandomPlace(hairColors.size()));
  skinColorRef = looks::At(skinColors, 0);
  for (EquipmentSocket socket : kMadeSockets) {
    LookTabs::Parts offered = GetEquipments(socket);
    ApplyPart(equippedParts[socket] = looks::At(offered, looks::RandomPlace(offered.size())));
  }
  if (randomPS) {
    // Stops and clears the effect first, so that a quick second draw starts it afresh instead of
    // adding to particles still in the air.
    randomPS->Stop();
    randomPS->Clear();
    randomPS->Play();
  }
  PlayAnim();
}

void AvatarMaker::ApplyPart(const Part& part) {
  // Each part put on restarts the idle time, which keeps the welcome from cutting in while the
  // player is choosing.
  lastUpdated = engine::Clock::Time();
  looks::TryOn(appearence, part, looks::IDOf(hairColorRef), looks::IDOf(skinColorRef));
}

void AvatarMaker::PlayAnim() {
  if (CharacterBase* player = AvatarManager::Instance().GetPlayerCharacter()) {
    player->ChangeState(std::make_shared<CharacterStateIdle>(), true);
  }
  looks::PlayMakeOverSound();
}

void AvatarMaker::PlayAnimWelcome() {
  CharacterBase* player = AvatarManager::Instance().GetPlayerCharacter();
  if (player) player->ChangeState(std::make_shared<CharacterStateWelcome>());
}

// -- Tabs and rows.

void AvatarMaker::OnClickPart(engine::SceneObject* tab) {
  int number = LookTabs::NumberOf(tab);
  // The upper bound protects ActivatePart(), which uses the number as an index into kMadeSockets
  // without a check. With its four entries, tabs 0 to 3 pass.
  if (number >= 0 && number < std::ssize(kMadeSockets) && number != table->CurrentPartIndex()) ActivatePart(number);
}

// Expects a tab from 0 to 3. The clothes tabs have no colours to choose, so for them no colour row
// is passed on.
void AvatarMaker::ActivatePart(int tab) {
  table->ActivatePart(tab);
  EquipmentSocket socket = kMadeSockets[tab];
  ResetLayout(socket);
  if (socket == EquipmentSocket::Hair) ResetLayoutHairColor();
  if (socket == EquipmentSocket::Face) ResetLayoutSkinColor();
}

void AvatarMaker::ResetLayout(EquipmentSocket socket) {
  std::vector<LookTabs::Slot> slots;
  for (const Part& part : GetEquipments(socket)) {
    // The name carries the design ID, which OnSelectPart() reads back to find the part. The mark
    // compares pointers, which works because equippedParts holds the same shared records as the
    // lists.
    slots.push_back({.name = std::to_string(part->ID()),
                     .icon = ResourceHelper::GetEquipmentIconTextureByIdNew(part->ID()),
                     .isSelected = part == equippedParts[socket]});
  }
  table->ShowParts("Item", slots, std::bind_front(&AvatarMaker::OnSelectPart, this));
}

// SlotsOf() gives one slot for each colour in the same order, so `i` fits both lists. The names
// are replaced because the colour handlers look up an ID, not a place: a colour with ID 7 at place
// 0 gets the name "7". The -1 marks nothing, and the loop then sets the mark itself.
static std::vector<LookTabs::Slot> SwatchesByID(const auto& colors, const auto& chosen) {
  std::vector<LookTabs::Slot> slots = LookTabs::SlotsOf(colors, -1);
  for (std::size_t i = 0; i < slots.size(); i++) {
    slots[i].name = std::to_string(colors[i]->ID());
    slots[i].isSelected = colors[i] == chosen;
  }
  return slots;
}

void AvatarMaker::ResetLayoutHairColor() {
  table->ShowColors("Color", SwatchesByID(hairColors, hairColorRef),
                    std::bind_front(&AvatarMaker::OnSelectHairColor, this));
}

void AvatarMaker::ResetLayoutSkinColor() {
  table->ShowColors("Color", SwatchesByID(skinColors, skinColorRef),
                    std::bind_front(&AvatarMaker::OnSelectSkinColor, this));
}

// -- Choices.

void AvatarMaker::OnRandom() {
  // The look counts as random again, even if the player had picked parts before.
  randomType = Kivra::AvatarRegisterRandomType::Outfit;
  SelectRandomParts(false);
  ActivatePart(table->CurrentPartIndex());
}

void AvatarMaker::OnSelectPart(engine::SceneObject* slot) {
  // Set before the test for a change, so that a tap on the part already worn also counts as the
  // player's own choice.
  randomType = Kivra::AvatarRegisterRandomType::None;
  Part part = Designs().Equipment->Item(LookTabs::NumberOf(slot));
  // Files the part under its own socket and not under the open tab. The exchange stores the new
  // part and returns the old one; if they are the same, nothing is played or marked.
  if (!part || std::exchange(equippedParts[EquipmentExtensionMethods::GetSocket(*part)], part) == part) return;
  ApplyPart(part);
  PlayAnim();
  table->Mark("Item", slot->Name());
}

void AvatarMaker::OnSelectHairColor(engine::SceneObject* slot) {
  randomType = Kivra::AvatarRegisterRandomType::None;
  auto color = Designs().HairColor->Item(LookTabs::NumberOf(slot));
  if (!color || std::exchange(hairColorRef, color) == color) return;
  // Puts the worn hair on again, because the colour reaches the character together with a part.
  ApplyPart(equippedParts[EquipmentSocket::Hair]);
  PlayAnim();
  table->Mark("Color", slot->Name());
}

void AvatarMaker::OnSelectSkinColor(engine::SceneObject* slot) {
  randomType = Kivra::AvatarRegisterRandomType::None;
  auto color = Designs().SkinColor->Item(LookTabs::NumberOf(slot));
  if (!color || std::exchange(skinColorRef, color) == color) return;
  // The face is the part that brings the new skin colour to the character.
  ApplyPart(equippedParts[EquipmentSocket::Face]);
  PlayAnim();
  table->Mark("Color", slot->Name());
}

// -- Registering the avatar.

void AvatarMaker::OnClickConnect() { AccountWidget::Open(AccountWidget::AccountWidgetState::Connect); }

void AvatarMaker::OnClickGameStart(engine::SceneObject* button) {
  if (isSent_) return;
  // The answer comes later, when the screen or the button may be gone, so the callback holds refs
  // and tests both before it starts the game.
  auto start = [self = engine::Ref<AvatarMaker>(this), pressed = engine::Ref<engine::SceneObject>(button)] {
    if (self && pressed) self->StartGame(*pressed);
  };
  AskPlayer::YesOrNo(StringUtil::GetUIString("Gender_Change_01"), start);
  AdjustUtilities::AvatarSuccess();
}

// The upper body's ID is sent twice, as the body and in the list, while the lower body is in the
// list alone. With hair 11, face 22, upper body 33 and lower body 44, the body is 33 and the list
// is 11, 22, 33, 44. The accessories are 0, since this screen offers none.
std::shared_ptr<Kivra::AvatarOutfit> AvatarMaker::MakeOutfit() {
  auto outfit = std::make_shared<Kivra::AvatarOutfit>();
  outfit->SetHairRef(looks::IDOf(equippedParts[EquipmentSocket::Hair]));
  outfit->SetFaceRef(looks::IDOf(equippedParts[EquipmentSocket::Face]));
  outfit->SetBodyRef(looks::IDOf(equippedParts[EquipmentSocket::UpperBody]));
  outfit->SetHeadAccRef(0);
  outfit->SetBodyAccRef(0);
  outfit->SetHairColorRef(looks::IDOf(hairColorRef));
  outfit->SetSkinColorRef(looks::IDOf(skinColorRef));
  std::vector<std::int32_t> worn;
  for (EquipmentSocket socket : kMadeSockets) worn.push_back(looks::IDOf(equippedParts[socket]));
  outfit->SetEquipRefList(std::move(worn));
  return outfit;
}

// Returns the game's version in this system's store as a number, or 0 if there is none.
static std::int32_t TutorialVersion() {
  using enum engine::Native::System;
  engine::Native::System system = engine::Native::GetSystem();
  if (system == Computer) return 0;
  // Any system that is neither Computer nor IOS takes the Google Play version.
  const std::string& text = system == IOS ? GameConfig::Version::AppleAppStore : GameConfig::Version::GooglePlayStore;
  std::int32_t version = 0;
  TryParseNumber(text, version);
  return version;
}

void AvatarMaker::StartGame(engine::SceneObject& button) {
  // The connection may have been lost while the game was in the background. The player has not been told of that yet.
  if (NetworkManager::Instance().GetConnectionState(TSocketType::TS) == ConnectionState::Disconnected) {
    return UIManager::Instance().ProcessSystemResult(SystemResult::New(SystemResultCode::Network_Disconnected),
                                                     UIManager::ResultAction::Default);
  }
  EventLogManager::Instance().FirstTimeExperience("character_selected");
  engine::Ref<TWaitSprite> spinner = button.GetComponent<TWaitSprite>();
  if (spinner) spinner->Play();
  // Set before the request is sent, so that OnClickGameStart() ignores a further tap while the
  // answer is awaited.
  isSent_ = true;
  InputManager::Instance().Disable2DInput();
  // Enables touches again however the request ends, because the player may have to answer a message about a failure.
  NetworkHelper::Guard listening([] { InputManager::Instance().Enable2DInput(); });
  // The callback keeps its own copy of the guard, so the guard outlives this function. The refs
  // are tested because the screen may have gone by the time of a refusal.
  auto onRefusal = [self = engine::Ref<AvatarMaker>(this), spinner, listening] {
    if (self) self->isSent_ = false;
    if (spinner) spinner->Stop();
    listening.Release();
    EventLogManager::Instance().FirstTimeExperience("character_failed");
  };
  NetworkHelper::SendAvatarRegister(GameManager::Account->UserID(), gender, MakeOutfit(), engine::Clock::TimeZone(),
                                    randomType, NetworkManager::Instance().GetAuthContext(), onRefusal,
                                    TutorialVersion());
  // The button must have a Sprite and a TButtonEnabler, which are used without a test. The
  // TWaitSprite above is optional.
  button.GetComponent<engine::Sprite>()->spriteName = "BtBgH87Gray";
  button.GetComponent<TButtonEnabler>()->SetEnabled(false);
}
