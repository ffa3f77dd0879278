/*
 * Holds the dialogue of the download screen as constant tables and plays one table at a time as a
 * coroutine. A scene method hands its table and a background name to Play(), which turns the cues
 * into calls on the DownloadScreen of the same object. The tables carry no times: a step with a
 * spoken line lasts until the screen reports the line as read, and a step without one lasts half a
 * second. Nothing is remembered between scenes, so Play() resets both figures before they appear.
 */
#include "game/ui/screens/download/DownloadScreenplay.h"

#include "engine/routine/Routine.h"
#include "engine/scene/Declare.h"
#include "game/ui/screens/download/DownloadScreen.h"

#include <algorithm>
#include <array>
#include <span>

static const engine::Declares<DownloadScreenplay> declaredDownloadScreenplay("DownloadScreenplay");

namespace Screenplay {
namespace {

using Side = DownloadScreen::Side;
using Pose = FigurePoses;
using FX = FigureFXs;
using enum FigureFaces;

// An action of one of the two figures.
struct Cue {
  // Nothing is the default kind, so the slots that a table leaves out of a four-cue Step are
  // filled with cues that do nothing.
  enum class Kind { Nothing, Begin, End, Look, Show, Say };

  Kind kind = Kind::Nothing;
  // Which of these fields count depends on the kind. Begin and End read the side alone, Look adds
  // pose, face and mouth, Show adds the effect, and Say adds the line.
  Side side{};
  Pose pose{};
  FigureFaces face{};
  FigureMouths mouth{};
  FX effect{};
  // Views a string literal, which lives as long as the program, so the tables own no memory and
  // can be constexpr.
  std::string_view line{};
};
// Actions of the same frame. The next step follows when the line has been read, or after half a second if there is no
// line.
using Step = std::array<Cue, 4>;

constexpr Side L = Side::Left, R = Side::Right;
// Begins() shows the figure's speech bubble, Ends() hides it.
constexpr Cue Begins(Side side) { return {Cue::Kind::Begin, side}; }
constexpr Cue Ends(Side side) { return {Cue::Kind::End, side}; }
// Face and mouth are separate, so a figure can keep its expression while it stops speaking. In the
// tables a bare name such as Boast is a face or mouth; poses need the prefix Pose:: because both
// enums have a Boast.
constexpr Cue Looks(Side side, Pose pose, FigureFaces face, FigureMouths mouth) {
  return {Cue::Kind::Look, side, pose, face, mouth};
}
constexpr Cue Shows(Side side, FX effect) { return {.kind = Cue::Kind::Show, .side = side, .effect = effect}; }
constexpr Cue Says(Side side, std::string_view line) { return {.kind = Cue::Kind::Say, .side = side, .line = line}; }

// The usual speech takes three steps: open the bubble, say the line, close the bubble. Here that
// happens four times, so eight of the twelve steps are silent and take 8 * 0.5 = 4 seconds. The
// four lines take about 3 seconds each, and Play() adds 5.5 seconds around the steps, which makes
// roughly 21.5 seconds.
constexpr Step kScene1[] = {
    {Begins(L)},
    {Shows(L, FX::Emphasize), Looks(L, Pose::HandUp, Smile, Alarm), Says(L, "S1_Wis_Reception_1_1")},
    {Looks(L, Pose::Base, None, None), Ends(L)},
    {Begins(R)},
    {Shows(R, FX::Emphasize), Looks(R, Pose::Sigh, Alarm, Alarm), Says(R, "S1_Laura_Reception_1_2")},
    {Looks(R, Pose::Sigh, Alarm, Upset), Ends(R)},
    {Begins(L)},
    {Looks(L, Pose::HandUp, None, Smile), Says(L, "S1_Wis_Reception_1_3")},
    {Looks(L, Pose::Base, Smile, None), Ends(L)},
    {Begins(R)},
    {Shows(R, FX::Emphasize), Looks(R, Pose::Cheer, None, Smile), Says(R, "S1_Laura_Reception_1_4")},
    {Looks(R, Pose::Cheer, Smile, None), Ends(R)},
};

// A step with nothing but Ends() leaves the figure's look alone. The left figure therefore keeps
// its raised hand and its mouth while the right one answers, until the last step changes both.
constexpr Step kScene2[] = {
    {Begins(R)},
    {Shows(R, FX::Emphasize), Looks(R, Pose::Cheer, Smile, Smile), Says(R, "S1_Laura_Reception_1_5")},
    {Looks(R, Pose::Cheer, Smile, None), Ends(R)},
    {Begins(L)},
    {Shows(L, FX::Sweat), Looks(L, Pose::HandUp, Embarrass, Embarrass), Says(L, "S1_Wis_Reception_1_6")},
    {Ends(L)},
    {Begins(R)},
    {Looks(R, Pose::Base, Embarrass, Embarrass), Shows(R, FX::Sigh), Says(R, "S1_Laura_Reception_1_7")},
    {Shows(L, FX::Sweat), Looks(L, Pose::Base, Embarrass, None), Ends(R)},
};

// As in the other tables, a bubble is closed before the next one opens, so no two are open at
// once.
constexpr Step kScene3[] = {
    {Begins(L)},
    {Shows(L, FX::Emphasize), Looks(L, Pose::HandUp, Alarm, Alarm), Says(L, "S1_Wis_Reception_2_1")},
    {Looks(L, Pose::Base, Alarm, None), Ends(L)},
    {Begins(R)},
    {Shows(R, FX::Emphasize), Looks(R, Pose::Cheer, None, Alarm), Says(R, "S1_Laura_Reception_2_2")},
    {Looks(R, Pose::Cheer, None, None), Ends(R)},
};

constexpr Step kScene4[] = {
    {Begins(L)},
    {Shows(L, FX::Emphasize), Looks(L, Pose::HandUp, Alarm, Alarm), Says(L, "S1_Wis_Reception_2_3")},
    {Looks(L, Pose::Base, Smile, Smile), Says(L, "S1_Wis_Reception_2_4")},
    {Looks(L, Pose::Base, Smile, None), Ends(L)},
    {Begins(R)},
    {Shows(R, FX::Sigh), Looks(R, Pose::Sigh, Alarm, Alarm), Says(R, "S1_Laura_Reception_2_5")},
    {Looks(R, Pose::Sigh, Alarm, Upset), Ends(R)},
    {Begins(L)},
    {Shows(L, FX::Emphasize), Looks(L, Pose::HandUp, Embarrass, Embarrass), Says(L, "S1_Wis_Reception_2_6")},
    {Ends(L)},
    {Begins(R)},
    {Looks(L, Pose::Base, Embarrass, None), Shows(R, FX::Emphasize), Looks(R, Pose::Boast, None, Alarm),
     Says(R, "S1_Laura_Reception_2_7")},
    {Looks(R, Pose::Boast, None, Boast), Ends(R)},
    {Begins(L)},
    {Looks(L, Pose::Base, Embarrass, Embarrass), Says(L, "S1_Wis_Reception_2_8")},
    {Looks(R, Pose::Boast, None, None), Ends(L)},
};

// The last step changes the listener, not the speaker. The right figure keeps the look of its last
// line until Play() hides both figures.
constexpr Step kScene5[] = {
    {Begins(R)},
    {Shows(R, FX::Emphasize), Looks(R, Pose::Base, Alarm, Alarm), Says(R, "S1_Laura_Reception_3_1")},
    {Looks(R, Pose::Base, None, Alarm), Ends(R)},
    {Begins(L)},
    {Shows(L, FX::Emphasize), Looks(L, Pose::HandUp, Smile, Smile), Says(L, "S1_Wis_Reception_3_2")},
    {Looks(L, Pose::Base, Smile, None), Ends(L)},
    {Begins(R)},
    {Looks(R, Pose::Base, Upset, Smile), Says(R, "S1_Laura_Reception_3_3")},
    {Looks(R, Pose::Base, Upset, None), Ends(R)},
    {Begins(L)},
    {Shows(L, FX::Sweat), Looks(L, Pose::Base, Embarrass, Smile), Says(L, "S1_Wis_Reception_3_4")},
    {Looks(L, Pose::Base, Embarrass, None), Ends(L)},
    {Begins(R)},
    {Shows(R, FX::Emphasize), Looks(R, Pose::Cheer, None, Smile), Says(R, "S1_Laura_Reception_3_5")},
    {Looks(R, Pose::Cheer, None, None), Ends(R)},
    {Begins(L)},
    {Shows(L, FX::Sweat), Looks(L, Pose::HandUp, Alarm, Alarm), Says(L, "S1_Wis_Reception_3_6")},
    {Looks(L, Pose::Base, Alarm, None), Ends(L)},
    {Begins(R)},
    {Shows(R, FX::Emphasize), Looks(R, Pose::Cheer, Smile, Smile), Says(R, "S1_Laura_Reception_3_7")},
    {Looks(L, Pose::Base, Embarrass, Embarrass), Ends(R)},
};

constexpr Step kScene6[] = {
    {Begins(R)},
    {Shows(R, FX::Emphasize), Looks(R, Pose::Cheer, Smile, Smile), Says(R, "S1_Laura_Reception_4_1")},
    {Looks(R, Pose::Cheer, Smile, None), Ends(R)},
    {Begins(L)},
    {Looks(L, Pose::HandUp, Smile, Alarm), Shows(L, FX::Emphasize), Says(L, "S1_Wis_Reception_4_2")},
    {Ends(L)},
    {Begins(R)},
    {Shows(R, FX::Sigh), Looks(R, Pose::Sigh, Upset, Alarm), Says(R, "S1_Laura_Reception_4_3")},
    {Looks(R, Pose::Sigh, Upset, Upset), Ends(R)},
    {Begins(L)},
    {Looks(L, Pose::HandUp, Embarrass, Smile), Shows(L, FX::Emphasize), Says(L, "S1_Wis_Reception_4_4")},
    {Looks(L, Pose::HandUp, Embarrass, None), Ends(L)},
    {Begins(R)},
    {Looks(R, Pose::Boast, None, Boast), Shows(R, FX::Emphasize), Says(R, "S1_Laura_Reception_4_5")},
    {Ends(R)},
    {Begins(L)},
    {Shows(L, FX::Emphasize), Looks(L, Pose::Base, Alarm, Alarm), Says(L, "S1_Wis_Reception_4_6")},
    {Ends(L)},
    {Begins(R)},
    {Looks(L, Pose::Base, None, None), Looks(R, Pose::Cheer, None, Embarrass), Shows(R, FX::Emphasize),
     Says(R, "S1_Laura_Reception_4_7")},
    {Looks(R, Pose::Sigh, Embarrass, Embarrass), Shows(R, FX::Sigh), Says(R, "S1_Laura_Reception_4_8")},
    {Looks(R, Pose::Sigh, Boast, Alarm), Ends(R)},
    {Begins(L)},
    {Looks(R, Pose::Sigh, Boast, Upset), Shows(L, FX::Sweat), Looks(L, Pose::Base, Embarrass, Alarm),
     Says(L, "S1_Wis_Reception_4_9")},
    {Looks(L, Pose::Base, Smile, None), Ends(L)},
};

constexpr Step kScene7[] = {
    {Begins(R)},
    {Shows(R, FX::Emphasize), Looks(R, Pose::Base, Alarm, Alarm), Says(R, "S1_Laura_Reception_5_1")},
    {Looks(R, Pose::Base, None, Alarm), Ends(R)},
    {Begins(L)},
    {Shows(L, FX::Emphasize), Looks(L, Pose::HandUp, Smile, Alarm), Says(L, "S1_Wis_Reception_5_2")},
    {Looks(R, Pose::Base, None, None), Looks(L, Pose::Base, Smile, Smile), Says(L, "S1_Wis_Reception_5_3")},
    {Looks(L, Pose::Base, None, None), Ends(L)},
    {Begins(R)},
    {Shows(R, FX::Emphasize), Looks(R, Pose::Cheer, Alarm, Smile), Says(R, "S1_Laura_Reception_5_4")},
    {Looks(R, Pose::Cheer, None, Alarm), Says(R, "S1_Laura_Reception_5_5")},
    {Looks(L, Pose::Base, Alarm, None), Looks(R, Pose::Base, Smile, Smile), Says(R, "S1_Laura_Reception_5_6")},
    {Ends(R)},
    {Begins(L)},
    {Looks(L, Pose::Base, Alarm, Embarrass), Shows(L, FX::Sweat), Says(L, "S1_Wis_Reception_5_7")},
    {Ends(L)},
    {Begins(R)},
    {Looks(R, Pose::Cheer, Alarm, Smile), Shows(R, FX::Emphasize), Says(R, "S1_Laura_Reception_5_8"),
     Looks(L, Pose::Base, None, None)},
    {Ends(R)},
    {Begins(L)},
    {Looks(L, Pose::Base, Smile, Smile), Shows(L, FX::Emphasize), Looks(R, Pose::Cheer, Smile, Smile),
     Says(L, "S1_Wis_Reception_5_9")},
    {Ends(L)},
};

void Perform(DownloadScreen& screen, const Cue& cue) {
  switch (cue.kind) {
    case Cue::Kind::Nothing:
      return;
    case Cue::Kind::Begin:
      return screen.DialogAppear(cue.side);
    case Cue::Kind::End:
      return screen.DialogDisappear(cue.side);
    case Cue::Kind::Look:
      return screen.FigureChange(cue.side, cue.pose, cue.face, cue.mouth);
    case Cue::Kind::Show:
      // A cue has no delay of its own, so effects start at once. An effect that should come later
      // needs a later step.
      return screen.FigureFX(cue.side, cue.effect, 0);
    case Cue::Kind::Say:
      return screen.FigureTalk(cue.side, cue.line);
  }
}

// Plays a scene. The routine runs on the download screen, and ends with it.
engine::Routine Play(engine::Ref<DownloadScreenplay> screenplay, const char* background, std::span<const Step> steps) {
  // The parameters are taken by value because the coroutine goes on using them after the caller
  // has returned. The span stays valid since the tables have static storage.
  engine::Ref<DownloadScreen> ds = screenplay->GetComponent<DownloadScreen>();
  ds->FadeInBackground(background);
  // Gives the background a head start before the figures come.
  co_yield engine::WaitForSeconds(2);
  // Must come before AppearFigures(), or the figures would enter with the look that the previous
  // scene left. FigureSet() suits this because it changes them without a fade.
  for (Side side : {L, R}) ds->FigureSet(side, Pose::Base, None);
  ds->AppearFigures();
  co_yield engine::WaitForSeconds(0.5);
  for (const Step& step : steps) {
    // There is no yield between the cues, so they share a frame and take effect in the order of
    // the table.
    for (const Cue& cue : step) Perform(*ds, cue);
    // Asks every frame until the line has been read. DialogIsRead() looks at the latest line of
    // either figure, so it need not know who is speaking.
    if (std::ranges::any_of(step, [](const Cue& cue) { return cue.kind == Cue::Kind::Say; })) {
      while (!ds->DialogIsRead()) co_yield nullptr;
    } else {
      co_yield engine::WaitForSeconds(0.5);
    }
  }
  // The figures leave before the background does. The final wait belongs to the scene, so a scene
  // played after this one does not start during the fade.
  ds->DisappearAll();
  co_yield engine::WaitForSeconds(1);
  ds->FadeOutBackground();
  co_yield engine::WaitForSeconds(2);
}

}  // namespace
}  // namespace Screenplay

// Each call makes a new routine that begins at the first step, so a scene can be played
// repeatedly. A scene that continues another need not share its background: the fourth uses a
// different one from the third.
engine::Routine DownloadScreenplay::Scene1() { return Screenplay::Play(this, "Bg01-1_1024_1024", Screenplay::kScene1); }
engine::Routine DownloadScreenplay::Scene2() { return Screenplay::Play(this, "Bg03-1_1024_1024", Screenplay::kScene2); }
engine::Routine DownloadScreenplay::Scene3() { return Screenplay::Play(this, "Bg01-1_1024_1024", Screenplay::kScene3); }
engine::Routine DownloadScreenplay::Scene4() { return Screenplay::Play(this, "Bg02-1_1024_1024", Screenplay::kScene4); }
engine::Routine DownloadScreenplay::Scene5() { return Screenplay::Play(this, "Bg04-1_1024_1024", Screenplay::kScene5); }
engine::Routine DownloadScreenplay::Scene6() { return Screenplay::Play(this, "Bg05-1_1024_1024", Screenplay::kScene6); }
engine::Routine DownloadScreenplay::Scene7() { return Screenplay::Play(this, "Bg06-1_1024_1024", Screenplay::kScene7); }
