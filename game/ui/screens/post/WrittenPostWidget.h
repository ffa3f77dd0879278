#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/net/requests/Context.h"
#include "game/ui/screens/post/PostWidget.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <string>

namespace engine {
class InputField;
}

// Base of the screens for letters and parcels, which players leave where they stand for the owner of the town. Shows
// the letter or parcel that was picked up last, unless SetWriteMode() is called when the screen is opened.
class WrittenPostWidget : public PostWidget {
 public:
  void SetWriteMode() { readMode = false; }

  virtual void OnChangeMessage();
  virtual void OnClickOkay() = 0;
  virtual void OnClickDelete() = 0;

 protected:
  // Shows an empty letter, or the text that was not sent the last time.
  void ShowForWriting();
  // Shows the sender, text and date of the post. The post disappears by itself at `removeAt`.
  template <class Detail>
  void ShowForReading(const Detail& detail, engine::DateTime removeAt) {
    ShowSender(detail.SenderId(), detail.Nickname());
    ShowForReading(detail.Text(), detail.SendAt(), removeAt);
  }

  engine::InputField& Message() const;
  // The player's text for the owner of this town that could not be sent. It is kept until it is sent or emptied,
  // because the screen closes before the answer comes.
  std::string& Unsent() const;
  // Keeps the text if the request is refused or gets no answer. It may have arrived without an answer; but to offer it
  // again is better than to lose it.
  void KeepUnlessSent(const NetworkHelper::Context& request) const;
  // Returns the text with a star in place of each forbidden word.
  std::string CleanMessage() const;
  // Returns the cell on which the player stands. nullptr if nothing can be left there.
  static std::shared_ptr<Kivra::GrPos> PlaceUnderPlayer();

  bool readMode = false;

 private:
  void ShowForReading(const std::string& text, engine::DateTime sentAt, engine::DateTime removeAt);
  void LayOut();
};
