#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/scene/SceneObject.h"
#include "game/foundation/Action.h"
#include "game/foundation/grid/InstanceID.h"
#include "game/npc/dialog/DialogText.h"
#include "game/ui/framework/WidgetBase.h"

class CharacterBase;
class Identity;
namespace engine {
class InputField;
class Label;
}  // namespace engine

// The box in which somebody speaks, page by page. While a page is "typed" the speaker's mouth moves and the tags in the
// text are played. Its buttons answer with widget events.
//
// Whoever shows it says who speaks, chooses a view and sets the text, all in that frame. Hiding it forgets the view.
class DialogWidget final : public WidgetBase {
 public:
  enum class DialogViewType : std::int32_t { None, Empty, Choose, ItemRefrsh, Custom, Quest };
  static constexpr std::string_view kID = "Dialog Widget";

  // Nothing while there is none.
  static DialogWidget* Find();
  // Without taking the player out of what they are doing.
  static DialogWidget* ShowOverScreens(Identity* talker, std::int32_t speakerRefID);

  void Awake() override;
  void Update() override;
  void Show() override;
  void Hide() override;
  bool OnHide() override;
  // Which showing this is; 0 from the moment that it is told to hide.
  int Showing() const { return showing_; }

  // After a final text the box closes; after any other it asks for more.
  void SetText(std::string_view newText, bool final);
  void SetEmptyView();
  // Two labels at most are shown. A button answers with its label's entry of the indexes.
  void SetChooseMode(const std::vector<std::string>& labels, const std::vector<int>& optionIndexes, bool shuffle);
  // Offers new goods for crystals, so many hours early.
  void SetRefreshItemView(int spanHours);
  // It takes the place of the text after the last page.
  void SetCustomView(engine::SceneObject* view) { customView = view; }
  void SetFrameOverScreens(bool isOverScreens);

  InstanceID GetTalker() const;
  void SetTalker(std::int32_t refID, Identity* identity, bool usePhone);

  void OnTouch();
  void OnClickNext();
  void OnClickEnd();
  void OnClickYes() { Answer(0); }
  void OnClickNo() { Answer(1); }
  void OnOption0() { Answer(0); }
  void OnClickRefesh();

  // The player's name. False when it is refused; the handler runs once the server has taken it.
  void OnInput();
  bool OnInputEnd(Core::Action<> handler);

  DialogViewType viewType = DialogViewType::None;
  std::int32_t speakerRefID = 0;  // one of the townsfolk; with 0 the talker speaks
  engine::Ref<Identity> talker;
  bool isPhone = false;
  engine::Ref<engine::SceneObject> customView;
  std::string text;

  float typeInterval = 0.025f, periodDelayTime = 0.09f;
  std::string periodChars = ".,!? ";
  bool enablePeriodDelay = true;

 private:
  engine::SceneObject* Part(std::string_view path) const;
  void ShowButtons(DialogViewType type, std::initializer_list<std::pair<const char*, std::string>> shown);
  void Slide(float height, Core::Action<> onComplete);
  void UnescapeText();
  void ShowNewPage();
  void UpdateButton();
  void TypeNextChar();
  void PlayTag(const DialogText::InlineTag& tag) const;
  CharacterBase* TalkerCharacter() const;
  void MoveMouth(bool moves);
  void Answer(std::size_t button);
  void OfferRankingDelivery() const;
  void InputName();
  void SendName(const std::string& name, Core::Action<> handler);
  void CloseInput();

  engine::Ref<engine::Label> label;
  engine::Ref<engine::InputField> nameInput_;
  int showing_ = 0;
  bool isNewShowing_ = false;
  int slideID_ = 0;
  int usualDepth_ = 0;
  engine::Ref<CharacterBase> murmuring_;

  bool isFinal = false;
  std::vector<int> indexes;  // of the options, in the order of the buttons
  std::int32_t shopUpdateCrystal = 0;
  engine::DateTime goodsUntil_;  // when those that it would change will change by themselves
  bool isInputMode = false;

  std::vector<std::u32string> pageTexts;
  std::size_t currentPageIndex = 0, currentCharIndex = 0, maxCharLength = 0, currentCharIndexForAllPages = 0;
  double lastTypedTime = 0;
  float currentInterval = 0.07f;
  std::vector<DialogText::InlineTag> inlineTags;
  std::size_t inlineTagIndex = 0;
};
