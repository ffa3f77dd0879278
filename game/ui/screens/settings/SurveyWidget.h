#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <string>

// Leads to the survey that is on, and to the page on which players say what they think.
class SurveyWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Survey Widget";

  void Start() override;
  void OnUpdateView() override;

  void OnClickSurvey();
  void OnClickFeedback();
  void OnClickClose();
  void OnNavigateBack() { OnClickClose(); }

 private:
  // Empty when none is on.
  std::string surveyURL, feedbackURL;
};
