/*
 * Asks for consent and runs one of two callbacks, depending on the answer. The caller sets them
 * with SetAgrrNextFn() and OnClickUnAgreeAction before the player answers. Agreeing is remembered
 * in the preferences of the device, while disagreeing stores nothing.
 */
#include "game/ui/screens/settings/SamePrivacyPoicyWidget.h"

#include "engine/platform/device/Device.h"
#include "engine/platform/device/Window.h"
#include "engine/platform/files/Preferences.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Panel.h"
#include "game/core/config/GameConfig.h"

#include <utility>

static const engine::Declares<SamePrivacyPoicyWidget, PopupBaseType1> declaredSamePrivacyPoicyWidget(
    "SamePrivacyPoicyWidget", [](auto& type) {
      type.Operation("OnClickAgree", &SamePrivacyPoicyWidget::OnClickAgree);
      type.Operation("OnClickDisagree", &SamePrivacyPoicyWidget::OnClickDisagree);
      type.Operation("OnClickLink1", &SamePrivacyPoicyWidget::OnClickLink1);
      type.Operation("OnClicklink2", &SamePrivacyPoicyWidget::OnClicklink2);
    });

// Opens a page of the game's site, in Japanese or else in English.
static void OpenPage(std::string_view japanese, std::string_view english) {
  // Compares only the start, so both "ja" and "ja-JP" open the Japanese page.
  bool isJapanese = engine::Device::Describe().Language.starts_with("ja");
  engine::Window::OpenPage(GameConfig::Build::SiteUrl + std::string(isJapanese ? japanese : english));
}

void SamePrivacyPoicyWidget::Start() { SetupViewTransform(object->Find("Child")); }

void SamePrivacyPoicyWidget::OnSetupView() { UseBackscreen(GetComponent<engine::Panel>(), {}, true); }

void SamePrivacyPoicyWidget::OnClickAgree() {
  // Without a callback the consent is not stored, and the screen is only hidden.
  if (_agAc) {
    Shrink();
    engine::Preferences::Instance().SetInt(SamePrivacyPoicy_key, 1);
    engine::Preferences::Instance().Save();
    // The consent is written before the callback runs. The member is emptied before the call, so
    // another click cannot run the callback twice.
    std::exchange(_agAc, nullptr)();
  }
  object->SetActive(false);
}

void SamePrivacyPoicyWidget::OnClickDisagree() {
  object->SetActive(false);
  if (OnClickUnAgreeAction) OnClickUnAgreeAction();
  Shrink();
}

void SamePrivacyPoicyWidget::OnClickLink1() { OpenPage("/privacy/", "/en/privacy"); }
void SamePrivacyPoicyWidget::OnClicklink2() { OpenPage("/terms/", "/en/terms"); }
