#include "game/ui/screens/people/SocialInfoWidget.h"

#include "engine/platform/Log.h"
#include "engine/scene/Declare.h"

static const engine::Declares<SocialInfoWidget, PopupBaseType1> declaredSocialInfoWidget("SocialInfoWidget");

void SocialInfoWidget::UpdateMyProfileThumbnail(const std::shared_ptr<engine::Texture>&) {
  engine::Pending("SocialInfoWidget.UpdateMyProfileThumbnail");
}
