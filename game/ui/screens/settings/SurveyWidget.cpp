/*
 * Picks the running survey and feedback entries from the player's list once at the start, shows a
 * button for each kind found, and opens a page when one is touched.
 */
#include "game/ui/screens/settings/SurveyWidget.h"

#include "engine/platform/device/Window.h"
#include "engine/scene/Declare.h"
#include "game/core/config/GameConfig.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/foundation/ServerTime.h"
#include "game/ui/framework/UIManager.h"
#include "schema/design/Shop.h"
#include "schema/wire/Notice.h"

static const engine::Declares<SurveyWidget, PopupBaseType1> declaredSurveyWidget("SurveyWidget", [](auto& type) {
  type.Operation("OnClickSurvey", &SurveyWidget::OnClickSurvey);
  type.Operation("OnClickFeedback", &SurveyWidget::OnClickFeedback);
  type.Operation("OnClickClose", &SurveyWidget::OnClickClose);
  type.Operation("OnNavigateBack", &SurveyWidget::OnNavigateBack);
});

void SurveyWidget::Start() {
  engine::DateTime now = ServerNow();
  for (auto& survey : Me().SurveyList) {
    // An entry counts from one second after its start until one second before its end. One that
    // runs from 10:00:00 to 10:00:10 is taken from 10:00:01 to 10:00:09.
    if ((survey->EndAt() - now).TotalSeconds() < 1 || (now - survey->StartAt()).TotalSeconds() < 1) continue;
    // If several running entries have the same type, the last one in the list wins.
    if (survey->Type() == Kivra::Blueprint::SurveyType::Survey) surveyURL = survey->LinkUrl();
    if (survey->Type() == Kivra::Blueprint::SurveyType::Feedback) feedbackURL = survey->LinkUrl();
  }
  SetupViewTransform(object->At("Child"));
}

void SurveyWidget::OnUpdateView() {
  viewTransform->At("Join")->SetActive(!surveyURL.empty());
  // Here feedbackURL decides only whether the button is shown.
  viewTransform->At("OK")->SetActive(!feedbackURL.empty());
}

void SurveyWidget::OnClickSurvey() {
  engine::Window::OpenPage(surveyURL);
  UIManager::Instance().ChangeToBasicState();
}

// Opens the support's page and not feedbackURL.
void SurveyWidget::OnClickFeedback() {
  engine::Window::OpenPage(GameConfig::GetCustomerServiceUrl());
  UIManager::Instance().ChangeToBasicState();
}
