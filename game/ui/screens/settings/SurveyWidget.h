#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <string>

// Has a button to the current survey, and one to the page for feedback.
class SurveyWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Survey Widget";

  void Start() override;
  void OnUpdateView() override;

  void OnClickSurvey();
  void OnClickFeedback();
  void OnClickClose() { CloseView(); }
  void OnNavigateBack() { OnClickClose(); }

 private:
  // Addresses of the running survey and of the page for feedback. Empty if there is none.
  std::string surveyURL, feedbackURL;
};
