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

// A letter or a parcel: written where the player stands, for the owner of the town, or read by them. One screen does
// one of the two: it shows what was picked up last, unless its opener wants it written.
class WrittenPostWidget : public PostWidget {
 public:
  void SetWriteMode() { readMode = false; }

  virtual void OnChangeMessage();
  virtual void OnClickOkay() = 0;
  virtual void OnClickDelete() = 0;

 protected:
  // With the text that was not sent the last time.
  void ShowForWriting();
  // Of the record that came with it; it is taken away by itself at that time.
  template <class Detail>
  void ShowForReading(const Detail& detail, engine::DateTime removeAt) {
    ShowSender(detail.SenderId(), detail.Nickname());
    ShowForReading(detail.Text(), detail.SendAt(), removeAt);
  }

  engine::InputField& Message() const;
  // What the player wrote here to the owner of this town and could not send: the screen closes before the answer comes.
  // It is there until it is sent or emptied.
  std::string& Unsent() const;
  void KeepIfRefused(const NetworkHelper::Context& request) const;
  // With a star for each word that nobody may use.
  std::string CleanMessage() const;
  // The cell on which the player stands. Nothing when nothing can be left there.
  static std::shared_ptr<Kivra::GrPos> PlaceUnderPlayer();

  bool readMode = false;

 private:
  void ShowForReading(const std::string& text, engine::DateTime sentAt, engine::DateTime removeAt);
  void LayOut();
};
