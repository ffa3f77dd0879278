/*
 * Lays out one speech bubble, using one of two child objects, "Me" or "You", depending on who
 * wrote the line. UpdateView picks the side, sets the picture and the text, and then FitToText
 * sizes the bubble. The other player's text goes through a translation, so its bubble is fitted
 * when the text is shown, and the chat's table is repositioned then.
 */
#include "game/ui/screens/chat/OneToOneChatSlot.h"

#include "engine/physics/BoxCollider2D.h"
#include "engine/scene/Declare.h"
#include "engine/scene/Guarded.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/TextureWidget.h"
#include "game/ui/screens/chat/OneToOneChatWidget.h"
#include "game/ui/screens/shared/ProfilePicture.h"
#include "game/ui/screens/shared/TranslatedText.h"

#include <algorithm>
#include <cmath>

static const engine::Declares<OneToOneChatSlot> declaredOneToOneChatSlot("OneToOneChatSlot");

void OneToOneChatSlot::UpdateView(const std::string& message, bool newIsMine, bool isFirstOfRun,
                                  std::int64_t senderId) {
  // Has to be set first, because Side() chooses the child by it for all that follows.
  isMine = newIsMine;
  object->At("Me")->SetActive(isMine);
  object->At("You")->SetActive(!isMine);
  ShowPicture(isFirstOfRun);
  ShowProfilePicture(Side()->At<engine::TextureWidget>("Icon"), senderId);
  if (isMine) {
    Side()->At<engine::Label>("Text")->text = message;
    return FitToText();
  }
  auto* text = Side()->At<TranslatedText>("Text");
  // Set before the text, so that it is in place however soon the text is shown. The height of the
  // row may change here, after the table was laid out, so the rows below have to move.
  text->onShown = engine::Guarded(this, [this] {
    FitToText();
    if (auto* talk = GetComponentInParent<OneToOneChatWidget>()) talk->RepositionTable();
  });
  text->Set(message);
}

void OneToOneChatSlot::ShowPicture(bool isShown) { Side()->At("Icon")->SetActive(isShown); }

// The bubble is as wide as its longest line, and the row as high as the bubble.
void OneToOneChatSlot::FitToText() {
  constexpr float kWidest = 440, kRowWidth = 720;
  constexpr engine::Vector2 kMargins{44, 32};
  auto* text = Side()->At<engine::Label>("Text");
  // Measured at the full width, so that a long text wraps at 440 and a short one shows its natural
  // width.
  text->SetWidth(kWidest);
  engine::Vector2 size = text->PrintedSize() + kMargins;
  // Narrows the label to its text. A printed size of 100.3 by 20 gives a label 103 wide and a
  // background of 144.3 by 52.
  text->SetWidth(std::min(kWidest, std::ceil(text->PrintedSize().x) + 2));
  Side()->At<engine::Sprite>("BG")->SetSize(size);
  Side()->GetComponent<engine::Widget>()->SetHeight(size.y);
  auto* collider = Side()->GetComponent<engine::BoxCollider2D>();
  collider->SetSize({kRowWidth, size.y});
  // Moves the collider's centre down by half its height, so that it reaches from the row's origin
  // downwards.
  collider->SetOffset({0, -size.y / 2});
}
