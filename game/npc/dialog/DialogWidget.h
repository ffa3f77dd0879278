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

// The dialogue box, in which somebody speaks page by page. While a page is being typed, the speaker's mouth moves and
// the tags in the text are played. The buttons send widget events.
//
// After showing the box, set the speaker, a view and the text in the same frame. Hiding the box resets the view.
class DialogWidget final : public WidgetBase {
 public:
  enum class DialogViewType : std::int32_t { None, Empty, Choose, ItemRefrsh, Custom, Quest };
  static constexpr std::string_view kID = "Dialog Widget";

  // Returns nullptr while there is no box.
  static DialogWidget* Find();
  // Shows the box over the current screen, without ending what the player is doing.
  static DialogWidget* ShowOverScreens(Identity* talker, std::int32_t speakerRefID);

  void Awake() override;
  void Update() override;
  void Show() override;
  void Hide() override;
  bool OnHide() override;
  // Returns a number that is new each time the box is shown, or 0 once it has been told to hide.
  int Showing() const { return showing_; }

  // When the player has read the text, the box closes if `final` is true. Otherwise it sends NPC_DIALOG_NEXT.
  void SetText(std::string_view newText, bool final);
  void SetEmptyView();
  // Shows at most two labels, as buttons. A button sends the entry of `optionIndexes` that belongs to its label.
  void SetChooseMode(const std::vector<std::string>& labels, const std::vector<int>& optionIndexes, bool shuffle);
  // Offers to replace the shop's goods now for crystals. `spanHours` is the time until they change by themselves.
  void SetRefreshItemView(int spanHours);
  // After the last page, `view` is shown in place of the text.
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

  // Called while the player enters their name, and at the end. OnInputEnd() returns false if the name is refused.
  // `handler` is called after the server has accepted the name.
  void OnInput();
  bool OnInputEnd(Core::Action<> handler);

  DialogViewType viewType = DialogViewType::None;
  std::int32_t speakerRefID = 0;  // the NPC who speaks; if 0, `talker` speaks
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
  std::vector<int> indexes;  // the options' indexes, in the order of the buttons
  std::int32_t shopUpdateCrystal = 0;
  engine::DateTime goodsUntil_;  // when the goods that would be replaced change by themselves
  bool isInputMode = false;

  std::vector<std::u32string> pageTexts;
  std::size_t currentPageIndex = 0, currentCharIndex = 0, maxCharLength = 0, currentCharIndexForAllPages = 0;
  double lastTypedTime = 0;
  float currentInterval = 0.07f;
  std::vector<DialogText::InlineTag> inlineTags;
  std::size_t inlineTagIndex = 0;
};
