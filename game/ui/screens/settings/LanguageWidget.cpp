/*
 * Lets the player choose a language from a grid of flags and confirm the change.
 * LanguageSelectView keeps the language in force in orgLang and the last choice in selectedLang,
 * and LanguageWidget compares the two on submit. If they are equal the popup just hides; otherwise
 * a question follows, and only a yes stores the language and returns to the title.
 */
#include "game/ui/screens/settings/LanguageWidget.h"

#include "engine/scene/Declare.h"
#include "engine/scene/Guarded.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Panel.h"
#include "game/data/DataManager.h"
#include "game/data/local/PlayerLocalData.h"
#include "game/text/Locale.h"
#include "game/ui/framework/views/FlagSlot.h"
#include "game/ui/screens/settings/SettingSupport.h"

using engine::SceneObject;

static const engine::Declares<LanguageSelectView> declaredLanguageSelectView("LanguageSelectView", [](auto& type) {
  type.Field("flagPrefab", &LanguageSelectView::flagPrefab);
  type.Field("languageListGrid", &LanguageSelectView::languageListGrid);
  type.Field("onClickLanguage", &LanguageSelectView::onClickLanguage);
  type.Field("isShowLocalText", &LanguageSelectView::isShowLocalText);
});

static const engine::Declares<LanguageWidget, PopupBaseType1> declaredLanguageWidget("LanguageWidget", [](auto& type) {
  type.Field("languageView", &LanguageWidget::languageView);
  type.Operation("OnClickSubmit", &LanguageWidget::OnClickSubmit);
  type.Operation("OnClickClose", &LanguageWidget::OnClickClose);
  type.Operation("OnNavigateBack", &LanguageWidget::OnNavigateBack);
});

void LanguageSelectView::Start() {
  // A value that is already set wins, then the stored setting, then the current locale.
  if (orgLang.empty()) orgLang = DataManager::Instance().Local->Get(PlayerLocalData::Key::Setting_Locale);
  if (orgLang.empty()) orgLang = Locale::Current().Lang();
  UpdateLanguageView();
}

void LanguageSelectView::UpdateLanguageView(std::span<const Language> languages) {
  selectedLang = orgLang;
  // Flags that exist are kept, so a list passed to a later call has no effect. Only the flag of
  // the language in force is refreshed.
  if (languageListGrid->ChildCount() > 0) {
    if (SceneObject* first = languageListGrid->Find(orgLang)) first->GetComponent<FlagSlot>()->UpdateView(true);
    return;
  }
  for (Language language : languages.empty() ? Locale::GetSupportedLanguagesInSetting() : languages) {
    std::string name = Locale::NameOf(language);
    SceneObject* flag = SceneObject::Instantiate(flagPrefab->Root(), languageListGrid.Get());
    flag->SetName(name);
    flag->GetComponent<FlagSlot>()->UpdateView(
        name, isShowLocalText ? "Local_Language_" : "Language_", name == orgLang,
        engine::Guarded(this, [this](const std::string& chosen) { OnClickLanguage(chosen); }));
    // The language in force moves to the front, which must happen before Reposition() lays out the
    // grid.
    if (name == orgLang) flag->SetSiblingIndex(0);
  }
  languageListGrid->GetComponent<engine::Grid>()->Reposition();
}

void LanguageSelectView::OnClickLanguage(const std::string& name) {
  selectedLang = name;
  // Choosing the language in force again updates the selection but raises no event.
  if (name != orgLang) onClickLanguage.Raise();
}

void LanguageWidget::Start() { SetupViewTransform(object->At("Child")); }

void LanguageWidget::OnSetupView() { UseBackscreen(GetComponent<engine::Panel>(), {}, true); }

void LanguageWidget::OnClickSubmit() {
  std::string lang = languageView->selectedLang;
  if (lang == languageView->orgLang) return Hide();
  // The answer works on its own copy of the name, so it doesn't depend on the popup still being
  // there.
  SettingSupport::AskToChangeLanguage(lang, [lang](bool isYes) {
    if (!isYes || lang.empty()) return;
    SettingSupport::StoreLanguage(lang);
    SettingSupport::ReturnToTitle();
  });
}
