/*
 * Runs the dialogue box: it splits a text into pages, steps through a page on a timer, and turns
 * clicks into page changes, widget events or changes of the UI state. SetText() makes the pages
 * and tags, ShowNewPage() puts one page into the label, and Update() then calls TypeNextChar()
 * until the page is through. UpdateButton() picks the visible buttons from viewType, the page
 * index and customView. Show() leaves the speaker and the text to the next Update(), so both may
 * be set after it.
 */
#include "game/npc/dialog/DialogWidget.h"

#include "engine/math/Random.h"
#include "engine/platform/formats/Unicode.h"
#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "engine/scene/Guarded.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/TextureWidget.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/CharacterHelper.h"
#include "game/characters/PlayerCharacter.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/core/events/WorldEventManager.h"
#include "game/data/DataManager.h"
#include "game/data/events/IndividualRankingTime.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/quests/MainQuestData.h"
#include "game/data/town/WorldSceneData.h"
#include "game/data/town/buildings/ShopData.h"
#include "game/design/BlueprintExtensions.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/net/requests/ShopBuildingRequests.h"
#include "game/npc/dialog/DialogManager.h"
#include "game/services/quests/QuestManager.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/tutorial/CutsceneManager.h"
#include "game/tutorial/scripts/T_IndividualRanking.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/buttons/TDoubleClickButton.h"
#include "game/ui/screens/ranking/DeliverWidget.h"
#include "game/world/helpers/GOHelper.h"
#include "game/world/helpers/Identity.h"
#include "schema/design/Avatar.h"
#include "schema/design/Constant.h"
#include "schema/design/Level.h"
#include "schema/design/Npc.h"
#include "schema/design/Quest.h"
#include "schema/text/World.h"

static const engine::Declares<DialogWidget, WidgetBase> declaredDialogWidget("DialogWidget", [](auto& type) {
  type.Field("typeInterval", &DialogWidget::typeInterval);
  type.Field("periodChars", &DialogWidget::periodChars);
  type.Field("periodDelayTime", &DialogWidget::periodDelayTime);
  type.Field("enablePeriodDelay", &DialogWidget::enablePeriodDelay);
  type.Operation("OnTouch", &DialogWidget::OnTouch);
  type.Operation("OnClickNext", &DialogWidget::OnClickNext);
  type.Operation("OnClickEnd", &DialogWidget::OnClickEnd);
  type.Operation("OnClickYes", &DialogWidget::OnClickYes);
  type.Operation("OnClickNo", &DialogWidget::OnClickNo);
  type.Operation("OnOption0", &DialogWidget::OnOption0);
  type.Operation("OnClickRefesh", &DialogWidget::OnClickRefesh);
  type.Operation("OnInput", &DialogWidget::OnInput);
});

namespace {

constexpr float kShownHeight = 130, kHiddenHeight = -140, kSlideSeconds = 0.3f;
constexpr int kDepthOverScreens = 301;
constexpr const char *kYes = "Buttons/0_Yes", *kNo = "Buttons/1_No", *kRefresh = "Buttons/0_Refresh",
                     *kOnlyOption = "Buttons/2_Option0";

std::shared_ptr<Kivra::Blueprint::Npc> VillagerDesign(std::int32_t refID) { return Designs().Npc->Item(refID); }

std::string VillagerName(std::int32_t refID) {
  auto design = VillagerDesign(refID);
  return design ? BlueprintExtensions::L10N(design)->ExtName() : "";
}

// Returns the arguments for texts about the main quest: who has given it, and for each of its actions what is to be
// done, how often, and for whom.
std::vector<std::string> MainQuestArguments() {
  QuestManager& quests = QuestManager::Instance();
  if (!quests.MainQuestData || !quests.MainQuestData->QuestRef) return {};
  const Kivra::Blueprint::MainQuest& quest = *quests.MainQuestData->QuestRef;
  // The places in the list are fixed: the giver is 0, and action n starts at 3n - 2, so action 2
  // fills 4 to 6. All three actions are added, and a villager without a design gives an empty
  // name, so that nothing moves up.
  std::vector<std::string> arguments{VillagerName(quest.OpenNpcID())};
  auto add = [&](auto type, std::int32_t what, std::int32_t count, std::int32_t npc) {
    arguments.insert(arguments.end(),
                     {QuestManager::InQuireActionName(type, what), std::to_string(count), VillagerName(npc)});
  };
  add(quest.Action1(), quest.Action1Param1(), quest.Action1Param2(), quest.Action1Param3());
  add(quest.Action2(), quest.Action2Param1(), quest.Action2Param2(), quest.Action2Param3());
  add(quest.Action3(), quest.Action3Param1(), quest.Action3Param2(), quest.Action3Param3());
  return arguments;
}

bool LessonForbidsDelivery() {
  auto lesson = std::dynamic_pointer_cast<T_IndividualRanking>(CutsceneManager::Instance().GetCurrentTutorial());
  return UIManager::Instance().IsTutorialMode() && lesson && !lesson->CheckCanOpenDeliverWidget();
}

}  // namespace

DialogWidget* DialogWidget::Find() { return WidgetManager::Instance().Get<DialogWidget>(); }

// Show() puts a box that was hidden back to its usual depth, so the frame has to be raised after
// it.
DialogWidget* DialogWidget::ShowOverScreens(Identity* talker, std::int32_t speakerRefID) {
  auto* box = WidgetManager::Instance().Show<DialogWidget>();
  if (!box) return nullptr;
  box->talker = talker;
  box->speakerRefID = speakerRefID;
  box->SetFrameOverScreens(true);
  return box;
}

engine::SceneObject* DialogWidget::Part(std::string_view path) const { return object->At("Child")->At(path); }

// ---- Showing and hiding

void DialogWidget::Awake() {
  label = Part("Views/Default")->At<engine::Label>("Say3");
  nameInput_ = Part("Anchor/InputName")->At<engine::InputField>("Name");
  // Read before anything changes the depth, since SetFrameOverScreens() goes back to this value.
  // Adding a missing panel here also lets that method use GetComponent() without a check.
  usualDepth_ = GOHelper::GetOrAddComponent<engine::Panel>(object)->depth;
  label->text = "";
  Part("Anchor/InputName")->SetActive(false);
}

// Cancels a slide that is still running, because the one from OnHide() would end in ForceHide()
// and take away the box just shown. The new number lets late answers to an earlier showing be
// recognised. The frame is reset only if the box was hidden, so showing it twice keeps it over the
// screens.
void DialogWidget::Show() {
  static int showings = 0;
  engine::Tweens::Cancel(slideID_);
  WidgetBase::Show();
  if (showing_ == 0) SetFrameOverScreens(false);
  showing_ = ++showings;
  isNewShowing_ = true;
}

void DialogWidget::Update() {
  // The first update after Show() reads what has been set in the meantime. The text is paged
  // again, so a custom view set after SetText() still counts for the buttons.
  if (showing_ != 0 && std::exchange(isNewShowing_, false)) {
    UnescapeText();
    SetTalker(speakerRefID, talker.Get(), isPhone);
    Slide(kShownHeight, {});
  }
  WidgetBase::Update();
  if (viewType == DialogViewType::None || currentCharIndex >= maxCharLength) return;
  if (engine::Clock::Time() <= lastTypedTime + currentInterval) return;
  lastTypedTime = engine::Clock::Time();
  TypeNextChar();
}

// Clears the view, the text and the custom view, so that the next showing starts without them.
// speakerRefID and talker stay as they are, and have to be set anew for another speaker.
void DialogWidget::Hide() {
  showing_ = 0;
  viewType = DialogViewType::None;
  isPhone = false;
  text.clear();
  if (auto view = std::exchange(customView, nullptr)) view->SetActive(false);
  CloseInput();
  MoveMouth(false);
  WidgetBase::Hide();
}

// Starts the slide and returns false; ForceHide() follows when the slide ends after 0.3 seconds.
bool DialogWidget::OnHide() {
  Slide(kHiddenHeight, [this] { ForceHide(); });
  WidgetManager::Instance().Hide("TimeOrder Switch Reward Widget");
  WidgetManager::Instance().Hide("Question Widget");
  return false;
}

void DialogWidget::Slide(float height, Core::Action<> onComplete) {
  engine::Tweens::Cancel(slideID_);
  slideID_ = engine::Tweens::MoveLocalY(object->At("Child"), height, kSlideSeconds)
                 .Ease(engine::EaseType::easeInOutQuad)
                 .OnComplete(std::move(onComplete))
                 .Id();
}

void DialogWidget::SetFrameOverScreens(bool isOverScreens) {
  Part("Frame/SubFrame")->SetActive(isOverScreens);
  GetComponent<engine::Panel>()->depth = isOverScreens ? kDepthOverScreens : usualDepth_;
}

// ---- The speaker

InstanceID DialogWidget::GetTalker() const {
  if (speakerRefID != 0) return {IdentifierType::Npc, speakerRefID, 0};
  return talker ? talker->ID() : InstanceID::InvalidID;
}

// A reference ID other than 0 wins over the identity, and an NPC identity supplies its own if none
// is given. Without an icon the whole speaker part is hidden, including the name.
void DialogWidget::SetTalker(std::int32_t refID, Identity* identity, bool usePhone) {
  IdentifierType kind = identity ? identity->ID().Type() : IdentifierType::Undefined;
  if (refID == 0 && kind == IdentifierType::Npc) refID = identity->refID;
  auto design = refID != 0 ? VillagerDesign(refID) : nullptr;
  std::string icon = design ? design->Name() : "";
  if (refID == 0 && kind == IdentifierType::BrandPet) icon = "Pet_ZovovuA";

  engine::SceneObject* speaker = Part("Speaker");
  speaker->At<engine::TextureWidget>("Face")->texture =
      icon.empty() ? nullptr : ResourceHelper::GetNpcIconTexture(icon);
  speaker->At("Face/Phone")->SetActive(usePhone);
  speaker->At<engine::Label>("Name")->text = design ? VillagerName(refID) : "";
  speaker->SetActive(!icon.empty());
  // GetTalker() reads the members speakerRefID and talker, not the arguments, so these have to be
  // set before.
  DialogManager::Instance().DialogTalkerID = GetTalker();
}

// An NPC known only by speakerRefID has no character here, so its mouth does not move and its own
// tags are not played.
CharacterBase* DialogWidget::TalkerCharacter() const {
  return talker ? talker->GetComponent<CharacterBase>() : nullptr;
}

void DialogWidget::MoveMouth(bool moves) {
  using Kivra::Blueprint::FacialExpressions;
  // murmuring_ remembers whose mouth was started, so the right character is stopped even if talker
  // has changed since. A character that goes on speaking is not stopped in between.
  if (auto last = std::exchange(murmuring_, moves ? TalkerCharacter() : nullptr); last && last != murmuring_) {
    last->StopFacialExpression();
  }
  if (murmuring_) murmuring_->ChangeFacialExpression(FacialExpressions::Murmur);
}

// ---- Views

void DialogWidget::ShowButtons(DialogViewType type, std::initializer_list<std::pair<const char*, std::string>> shown) {
  viewType = type;
  // A caller with options has to fill the indexes after this call.
  indexes.clear();
  for (const char* button : {kYes, kNo, kRefresh, kOnlyOption}) Part(button)->SetActive(false);
  for (auto& [button, words] : shown) {
    Part(button)->SetActive(true);
    Part(button)->At<engine::Label>("Text")->text = words;
  }
  object->At<engine::Grid>("Child/Buttons")->Reposition();
}

void DialogWidget::SetEmptyView() { ShowButtons(DialogViewType::Empty, {}); }

void DialogWidget::SetChooseMode(const std::vector<std::string>& labels, const std::vector<int>& optionIndexes,
                                 bool shuffle) {
  std::size_t count = std::min(labels.size(), optionIndexes.size());
  if (count == 0) return SetEmptyView();
  if (count == 1) {
    ShowButtons(DialogViewType::Choose, {{kOnlyOption, labels[0]}});
    indexes = {optionIndexes[0]};
    return;
  }
  // The draw leaves out its upper bound, so first is 0 or 1 and second is the other. If first is
  // 1, labels A and B with indexes 4 and 7 appear as B and A, and the first button sends 7.
  std::size_t first = shuffle ? engine::RandomRange(0, 2) : 0, second = 1 - first;
  ShowButtons(DialogViewType::Choose, {{kYes, labels[first]}, {kNo, labels[second]}});
  indexes = {optionIndexes[first], optionIndexes[second]};
}

static std::shared_ptr<ShopData> ShopAround() {
  DataManager& data = DataManager::Instance();
  return std::dynamic_pointer_cast<ShopData>(GetOrNull(data.Buildings, data.GetWorldScene().BuildingID));
}

void DialogWidget::SetRefreshItemView(int spanHours) {
  auto shop = ShopAround();
  goodsUntil_ = shop ? shop->DpExpireAt : engine::DateTime();
  int anHour = ConstantOf(Kivra::Blueprint::ConstantType::ShopItemUpdateCostCrystal);
  // The price is at least 1: 3 hours at 2 crystals an hour cost 6, while 0 hours cost 1. It is
  // kept because OnClickRefesh() has to send the price that the player has seen.
  shopUpdateCrystal = std::max(spanHours * anHour, 1);
  ShowButtons(DialogViewType::ItemRefrsh,
              {{kRefresh, ToNumberString(shopUpdateCrystal)}, {kNo, StringUtil::GetUIString("Cancel")}});
  TDoubleClickButton::BeforeCrystals(Part(kRefresh))->SetEnabled(true);
}

// ---- The text

void DialogWidget::SetText(std::string_view newText, bool final) {
  isFinal = final;
  text = newText.empty() ? "..." : newText;
  UnescapeText();
  // Has to follow UnescapeText(), which sets the time to 0. The wait applies to a box that is
  // already open, since the first Update() of a new showing pages the text again.
  lastTypedTime = engine::Clock::Time() + periodDelayTime;
}

// Takes out the tags before it splits the text, so the position of a tag counts characters of the
// plain text across all pages. The pages are decoded to 32-bit characters, so one step of
// currentCharIndex is a whole character and not a part of one.
void DialogWidget::UnescapeText() {
  DialogText::Tagged tagged = DialogText::TakeTags(DialogText::Unescape(text));
  inlineTags = std::move(tagged.tags);
  pageTexts.clear();
  for (const std::string& page : DialogText::Paginate(tagged.plain, label->maxLines, MainQuestArguments())) {
    pageTexts.push_back(engine::Unicode::Decode(page));
  }
  currentPageIndex = currentCharIndexForAllPages = inlineTagIndex = 0;
  lastTypedTime = 0;
  ShowNewPage();
}

void DialogWidget::ShowNewPage() {
  // The index may be one past the last page: that is where the custom view takes over. Setting
  // maxCharLength to 0 there stops the typing in Update().
  bool hasPage = currentPageIndex < pageTexts.size();
  bool showsCustomView = !hasPage && customView;
  Part("Views/Default")->SetActive(!showsCustomView);
  if (showsCustomView) {
    for (const char* group : {"QuestButtons", "Buttons", "PageButtons"}) Part(group)->SetActive(false);
    customView->SetActive(true);
    maxCharLength = 0;
    return MoveMouth(false);
  }
  std::u32string_view page = hasPage ? std::u32string_view(pageTexts[currentPageIndex]) : U"";
  maxCharLength = page.size();
  currentCharIndex = 0;
  UpdateButton();
  // The last line break is left out, because it would take a line of the label. "[-]" ends a colour that may still be
  // open.
  label->text = page.size() > 1 ? engine::Unicode::Encode(page.substr(0, page.size() - 1)) + "[-]" : "";
}

// A custom view counts as one more page. With 3 pages and a custom view, page index 2 still shows
// Next, and the click leads to index 3, where ShowNewPage() shows the view. Options wait for the
// last page, but the offer of new goods does not.
void DialogWidget::UpdateButton() {
  bool isLast = currentPageIndex + 1 >= pageTexts.size();
  bool ends = isLast && !customView;
  bool offersQuest = ends && viewType == DialogViewType::Quest;
  bool asks = viewType == DialogViewType::ItemRefrsh || (viewType == DialogViewType::Choose && isLast);
  Part("QuestButtons")->SetActive(offersQuest);
  Part("Buttons")->SetActive(asks);
  if (asks) object->At<engine::Grid>("Child/Buttons")->Reposition();
  Part("PageButtons")->SetActive(!offersQuest && !asks);
  Part("PageButtons/2_End")->SetActive(ends);
  Part("PageButtons/1_Next")->SetActive(!ends);
}

// Takes one character of the page, and with it times the mouth, the tags and the end of the page.
// The label is not changed, because ShowNewPage() has already given it the whole page.
void DialogWidget::TypeNextChar() {
  if (currentCharIndex == 0) {
    MoveMouth(true);
    std::size_t start = 0;
    // Counted anew from the page sizes, because the player can go on before a page is through.
    // After pages of 10 and 8 characters, the third page starts at 18.
    for (std::size_t page = 0; page < currentPageIndex; page++) start += pageTexts[page].size();
    currentCharIndexForAllPages = start;
    for (auto& tag : inlineTags) {
      bool isOnPage = tag.pos > start && tag.pos < start + maxCharLength;
      if (isOnPage && tag.kind == DialogText::InlineTags::Action && tag.content == "InputName") InputName();
    }
  }
  char32_t typed = pageTexts[currentPageIndex][currentCharIndex++];
  currentCharIndexForAllPages++;
  bool pauses = enablePeriodDelay && engine::Unicode::Decode(periodChars).find(typed) != std::u32string::npos;
  currentInterval = typeInterval + (pauses ? periodDelayTime : 0);

  // Plays at most one tag per character. Two tags at position 5 are played with characters 5 and
  // 6, and tags of a page that was left early catch up on the next.
  if (inlineTagIndex < inlineTags.size() && currentCharIndexForAllPages >= inlineTags[inlineTagIndex].pos) {
    PlayTag(inlineTags[inlineTagIndex++]);
  }
  if (currentCharIndex < maxCharLength) return;
  MoveMouth(false);
  UpdateButton();
}

// Does nothing if the tag names no known emotion or face.
void DialogWidget::PlayTag(const DialogText::InlineTag& tag) const {
  CharacterBase* character = tag.listener ? AvatarManager::Instance().GetPlayerCharacter() : TalkerCharacter();
  if (!character) return;
  Kivra::Blueprint::EmotionState emotion{};
  Kivra::Blueprint::FacialExpressions face{};
  if (tag.kind == DialogText::InlineTags::Emotion && Parse(tag.content, emotion)) {
    CharacterHelper::ExpressEmotion(character, tag.content, false);
  } else if (tag.kind == DialogText::InlineTags::FacialExpr && Parse(tag.content, face)) {
    character->ChangeFacialExpression(face);
  }
}

// ---- Buttons

void DialogWidget::OnTouch() {
  // Lets a touch stand for the Next, End or quest button; options have to be clicked themselves.
  // UpdateButton() sets Next and End even while their group is hidden, so their own flags do not
  // tell whether they can be seen.
  auto isShown = [this](std::string_view path) {
    engine::SceneObject* part = object->Find(path);
    return part && part->IsActive();
  };
  if (viewType == DialogViewType::None) return;
  if (isShown("Child/PageButtons/1_Next")) return OnClickNext();
  if (isShown("Child/PageButtons/2_End")) return OnClickEnd();
  if (isShown("Child/QuestButtons/0_Supply")) return;
  if (isShown("Child/Views/Quest/QuestButtons") || isShown("Child/QuestButtons/0_Quest")) {
    object->SendMessage("OnClickQuest");
  }
}

void DialogWidget::OnClickNext() {
  // The name has to be accepted first. The handler then calls this method again, and since
  // CloseInput() has ended the input mode by then, the second call turns the page.
  if (isInputMode) {
    OnInputEnd([this] { OnClickNext(); });
  } else if (viewType != DialogViewType::None) {
    currentPageIndex++;
    ShowNewPage();
  }
}

void DialogWidget::OnClickEnd() {
  if (isInputMode) {
    OnInputEnd([this] { OnClickEnd(); });
    return;
  }
  if (viewType == DialogViewType::None) return;
  // In the dialogue state, the change of state ends the talk. Over another screen the state must
  // stay, so the box hides itself and tells the listeners.
  if (isFinal) {
    if (UIManager::Instance().GetCurrentState() == UIState::Dialog) return UIManager::Instance().ChangeToBasicState();
    Hide();
    return WorldEventManager::Instance().SendEvent(E_WIDGET_EVENT::NPC_DIALOG_CLOSE);
  }
  // Options that are still open must be answered by their own button.
  if (!indexes.empty()) return;
  if (GetTalker() == InstanceID{IdentifierType::Npc, IndividualRankingMatch::NpcID, 0}) OfferRankingDelivery();
  WorldEventManager::Instance().SendEvent(E_WIDGET_EVENT::NPC_DIALOG_NEXT);
}

void DialogWidget::OfferRankingDelivery() const {
  int level = BlueprintStorage::Instance().GetActionPermitLevel(Kivra::Blueprint::PermitActionType::IndividualRanking);
  if (!IndividualRankingMatch::IsRunning() || Me().Level < level) return;
  if (LessonForbidsDelivery()) return;
  DeliverWidget::Open();
}

// Translates the place of a button into the index that SetChooseMode() stored for it. In a view
// without options, such as the offer of new goods, the button cancels and ends the dialogue.
void DialogWidget::Answer(std::size_t button) {
  if (viewType == DialogViewType::None) return;
  if (viewType != DialogViewType::Choose) return UIManager::Instance().ChangeToBasicState();
  if (button >= indexes.size()) return;
  WorldEventManager::Instance().SendEvent(E_WIDGET_EVENT::NPC_DIALOG_CHOOSE_OPTION_CLICKED, {indexes[button]});
}

void DialogWidget::OnClickRefesh() {
  if (viewType != DialogViewType::ItemRefrsh) return;
  auto shop = ShopAround();
  // If the goods have already changed by themselves, they are new, and replacing them would cost more than the player
  // agreed to.
  bool isOutdated = !shop || shop->DpExpireAt != goodsUntil_ || goodsUntil_ <= ServerNow();
  // If the shop cannot be locked, no request is sent. The dialogue ends in either case.
  if (!isOutdated && shop->TryLock()) {
    auto shopNo = static_cast<std::int32_t>(shop->BuildingId.No());
    NetworkHelper::SendShopItemUpdateNow(shopNo, shopUpdateCrystal, {})->Unlock(shop);
  }
  UIManager::Instance().ChangeToBasicState();
}
