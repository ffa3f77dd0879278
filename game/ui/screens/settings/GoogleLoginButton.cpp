/*
 * Checks isLogin on every update and, while it is true, sets the green sprite and the connected
 * text; nothing here restores the earlier look if the flag is cleared.
 */
#include "game/ui/screens/settings/GoogleLoginButton.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "game/text/StringUtil.h"

static const engine::Declares<GoogleLoginButton> declaredGoogleLoginButton("GoogleLoginButton", [](auto& type) {
  type.Field("isLogin", &GoogleLoginButton::isLogin);
});

void GoogleLoginButton::Update() {
  if (!isLogin) return;
  GetComponent<engine::Sprite>()->spriteName = "BtBgH69Green";
  object->At<engine::Label>("Label")->text = StringUtil::GetUIString("Setting_GooglePlayConnected");
}
