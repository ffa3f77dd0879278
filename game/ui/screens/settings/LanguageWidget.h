#pragma once

#include "engine/scene/Event.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <cstdint>
#include <memory>
#include <span>
#include <string>

namespace engine {
class Template;
}
enum class Language : std::int32_t;

// The languages, of which the player ticks one.
class LanguageSelectView final : public engine::Component {
 public:
  void Start() override;
  // Without any, those that the settings offer. A list that is there already only goes back to the first language.
  void UpdateLanguageView(std::span<const Language> languages = {});
  void OnClickLanguage(const std::string& name);

  std::shared_ptr<engine::Template> flagPrefab;
  engine::Ref<engine::SceneObject> languageListGrid;
  engine::Event onClickLanguage;  // another one was chosen
  bool isShowLocalText = false;   // each language is named in its own words
  // The one that is ticked, and the one that was when the list first came up.
  std::string selectedLang, orgLang;
};

// Lets the player choose a language, in which the game then begins anew.
class LanguageWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Language Widget";

  void Start() override;
  void OnSetupView() override;

  void OnClickSubmit();
  void OnClickClose() { Hide(); }
  void OnNavigateBack() { Hide(); }

  engine::Ref<LanguageSelectView> languageView;
};
