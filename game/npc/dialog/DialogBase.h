#pragma once

#include "engine/scene/Ref.h"

class EventBase;
class WidgetBase;

// Something that is said in the town. A dialogue runs once: it is started, updated until CanQuit() returns true, and
// stopped.
class IDialog {
 public:
  virtual ~IDialog() = default;

  virtual void Quit() = 0;
  virtual bool CanQuit() const = 0;
  virtual void OnStart() = 0;
  virtual void OnStop() = 0;
  virtual void OnUpdate() = 0;
  // Returns true if the dialogue has handled the event.
  virtual bool OnMessage(const EventBase& event) = 0;
  virtual WidgetBase* GetWidget() const = 0;

  int Priority = 0;
};

class DialogBase : public IDialog, public engine::Watchable {
 public:
  static constexpr int PriorityMandatory = 300, PriorityForced = 150;

  void Quit() final { quit = true; }
  bool CanQuit() const final { return quit; }
  void OnStart() override {}
  void OnStop() override {}
  void OnUpdate() override {}
  bool OnMessage(const EventBase&) override { return false; }
  WidgetBase* GetWidget() const override { return nullptr; }

 private:
  bool quit = false;
};
