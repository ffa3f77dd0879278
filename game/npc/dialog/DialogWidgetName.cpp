/*
 * Takes the player through the naming. InputName() opens the field when a page with the tag
 * begins, and OnInput() follows the typing. A click on Next or End goes to OnInputEnd(), which
 * checks the name and asks for confirmation before SendName() sends it. Success from the server
 * closes the input and runs the handler, which repeats the click. After a refusal isInputMode
 * stays set, and the player can try again.
 */
#include "engine/platform/formats/Unicode.h"
#include "engine/scene/Guarded.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/Label.h"
#include "game/data/chat/NameRules.h"
#include "game/net/requests/AccountRequests.h"
#include "game/net/requests/Guard.h"
#include "game/npc/dialog/DialogWidget.h"
#include "game/services/log/EventLogManager.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/placement/TAnchor.h"
#include "game/ui/framework/dialogs/QuestionWidget.h"
#include "game/ui/framework/locators/ArrowWidget.h"
#include "schema/wire/Avatar.h"

#include <fmt/format.h>

#include <algorithm>

// The part of the dialogue box that asks for the player's name. A page with the tag [A:InputName] cannot be left before
// a name has been accepted.

static constexpr std::string_view kArrowAtName = "Touch Arrow Surface Widget";

void DialogWidget::InputName() {
  EventLogManager::Instance().FirstTimeExperience("nickname_popup");
  isInputMode = true;
  nameInput_->placeholder = StringUtil::GetUIString("Tutorial_ClickHere");
  nameInput_->selectsAllOnFocus = false;
  if (auto* anchor = Part("Anchor")->GetComponent<TAnchor>()) anchor->SetEnabled(true);
  Part("Anchor/InputName")->SetActive(true);
  Part("Anchor/InputName/Name/Count")->SetActive(true);
  if (auto* arrow = WidgetManager::Instance().Show<ArrowWidget>(kArrowAtName)) arrow->SetTarget(nameInput_->object);
}

void DialogWidget::OnInput() {
  auto* count = nameInput_->object->At<engine::Label>("Count");
  count->object->SetActive(true);
  // Decoded first, because size() of the text itself would count bytes, and a letter may take
  // several.
  count->text = fmt::format("{}/{}", engine::Unicode::Decode(nameInput_->text).size(), nameInput_->characterLimit);
  WidgetManager::Instance().Hide(kArrowAtName);
}

// True means that the question is shown, not that the name is accepted; that is settled later, in
// the callback.
bool DialogWidget::OnInputEnd(Core::Action<> handler) {
  std::string name = DataHelper::ReadName(nameInput_->text);
  std::string_view fault = Part("Anchor/InputName/Name/Count")->IsActiveSelf()
                               ? DataHelper::FaultOfName(name, nameInput_->placeholder)
                               : "Alert_InputNickname";
  if (!fault.empty()) {
    WidgetManager::Instance().Alert(AlertMessageType::Prohibition, fault);
    return false;
  }
  nameInput_->isSelected = false;
  auto* question = WidgetManager::Instance().Show<QuestionWidget>();
  if (!question) return false;
  question->questionText = StringUtil::GetUIString("Question_NameSubmit", name);
  question->textAlignment = QuestionWidget::Alignment::Center;
  question->questionText2 = StringUtil::GetUIString("Question_NameSubmit2");
  question->resultCallback = QuestionResultCallback::New(object)->OnLive([=, this](QuestionResult answer) {
    // The box may have been hidden while the question was open, and then CloseInput() has ended
    // the input mode.
    if (answer == QuestionResult::Yes && isInputMode) SendName(name, handler);
  });
  return true;
}

void DialogWidget::SendName(const std::string& name, Core::Action<> handler) {
  // Hides both buttons until the answer comes, so that no second name can be sent. They come back even if there is no
  // answer.
  Part("PageButtons/1_Next")->SetActive(false);
  Part("PageButtons/2_End")->SetActive(false);
  currentCharIndex = maxCharLength;  // otherwise the buttons would come back at the end of the text
  MoveMouth(false);
  NetworkHelper::Guard buttons([box = engine::Ref(this), asked = showing_] {
    if (box && box->showing_ == asked) box->UpdateButton();
  });
  auto onAnswer = [this, handler, buttons, asked = showing_](Kivra::NicknameResult result) {
    // An answer for showing 3 is dropped once the box is hidden (0) or shown again (for instance
    // 4).
    if (showing_ != asked) return;
    buttons.Release();
    if (result != Kivra::NicknameResult::Success) return;
    // Has to come before the handler: in input mode, OnClickNext() and OnClickEnd() would ask for
    // the name again.
    CloseInput();
    EventLogManager::Instance().FirstTimeExperience("nickname_created");
    if (handler) handler();
  };
  NetworkHelper::SendAvatarNicknameChange(name, GOAction<Kivra::NicknameResult>::New(object)->OnLive(onAnswer));
}

void DialogWidget::CloseInput() {
  // Hide() calls this whether or not a name was asked for, so it does nothing unless the input is
  // open.
  if (!std::exchange(isInputMode, false)) return;
  Part("Anchor/InputName")->SetActive(false);
  WidgetManager::Instance().Hide(kArrowAtName);
}
