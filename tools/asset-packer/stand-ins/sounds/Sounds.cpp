/*
 * Makes the game's music and sound effects by code and hands them to a Filler as WAV files. Tables
 * pair a file name with a recipe: a tune has a key and a tempo for Play, an effect has a maker and
 * a pitch. FillSounds registers a function for each entry, which draws the sound on a Tape and
 * returns its bytes when called. The makers share one signature, so that many names can use the
 * same maker at different pitches. The title tune stays outside the table and is returned directly
 * by TitleMusic.
 */
#include "tools/asset-packer/stand-ins/Filler.h"
#include "tools/asset-packer/stand-ins/StandIns.h"
#include "tools/asset-packer/stand-ins/sounds/Tape.h"

#include <array>
#include <span>

namespace standins::sounds {
namespace {

// The notes of the melodies, in half steps above the key. Any two of them sound well together.
constexpr std::array<float, 6> kScale = {0, 2, 4, 7, 9, 12};

// A piece of music, with the note of its key and its beats per minute.
struct Tune {
  // Becomes the name of the file, with ".wav" added.
  const char* name;
  // Also decides where in the melody the tune begins, so a new key changes more than the pitch.
  int note;
  // Must not be zero, because Play divides by it.
  float tempo;
};
constexpr Tune kTunes[] = {
    {"BGM-Outdoor-Day", 60, 96},  {"BGM-Outdoor-Night", 57, 66}, {"BGM-Indoor-Home", 62, 84},
    {"BGM-Indoor-Shop", 65, 108}, {"BGM-Avatar", 64, 90},        {"BGM-NFT-Land", 59, 80},
    {"BGM-LemurGame", 67, 132},   {"BGM-LadderGame", 66, 120},   {"BGM-Gacha-New", 69, 126},
};
// Kept out of kTunes, so FillSounds adds no file for it.
constexpr Tune kTitleTune = {"BGM-Title", 61, 76};

// Plays a melody with a question and its answer over a walking bass; -1 is a rest. The notes are soft, because the game
// plays music at full volume, but effects such as footsteps at less than half.
Tape Play(const Tune& tune) {
  // Places in kScale, one for each beat, so no number may exceed 5.
  constexpr int kMelody[] = {0, 2, 3, 2, 4, 3, 2, -1, 2, 3, 5, 4, 3, 2,  1, -1,
                             0, 2, 3, 4, 5, 4, 3, -1, 4, 3, 2, 3, 1, -1, 0, -1};
  // Half steps from the key, one for each bar. The 32 beats of the melody make eight bars, so a
  // longer melody needs more entries here.
  constexpr float kBass[] = {-12, -15, -19, -17, -12, -15, -17, -12};
  constexpr int kBeats = std::size(kMelody), kBar = 4;
  float beat = 60 / tune.tempo, key = static_cast<float>(tune.note);
  // At 96 beats a minute a beat lasts 0.625 seconds and the whole tune 20 seconds.
  Tape tape(kBeats * beat);
  for (int i = 0; i < kBeats; i++) {
    float start = static_cast<float>(i) * beat;
    // The key of a tune decides in which bar of the melody it begins.
    int at = (i + tune.note * kBar) % kBeats;
    // A note lasts 2.2 beats and so rings into the following ones; at the end of the tune it goes
    // on at the beginning of the tape. With key 60 the first beat takes place 240 % 32 = 16, the
    // second half of the melody.
    if (kMelody[at] >= 0) tape.Note(start, beat * 2.2f, key + kScale[kMelody[at]], 0.05f);
    // The bass plays on every second beat: the root, louder, at the start of a bar, and the fifth
    // above it in the middle. At place 6 this is -15 + 7 = -8 half steps from the key, at volume
    // 0.02.
    if (at % 2 == 0)
      tape.Note(start, beat * 3, key + kBass[at / kBar] + (at % kBar ? 7.0f : 0), at % kBar ? 0.02f : 0.045f);
  }
  return tape;
}

// The kinds of sound effects. `note` is the pitch.

Tape Pop(float note) { return Tape(0.1f).Slide(0, 0.1f, note, note + 9, 0.5f); }
// The reverse of Pop: it falls by as much as Pop rises.
Tape Sink(float note) { return Tape(0.16f).Slide(0, 0.16f, note, note - 9, 0.45f); }
// The second note begins before the first has ended, and stops with the tape at 0.4 seconds. What
// reached further would be heard at the beginning, so in all these makers the sounds fit into the
// length of the tape.
Tape Ping(float note) { return Tape(0.4f).Note(0, 0.12f, note, 0.3f).Note(0.07f, 0.33f, note + 7, 0.3f); }
Tape Refusal(float note) { return Tape(0.34f).Note(0, 0.16f, note, 0.25f).Note(0.13f, 0.2f, note - 4, 0.25f); }
// The four notes of a major chord start 0.11 seconds apart and ring together. The last ends at
// 1.18 seconds, just within the tape.
Tape Fanfare(float note) {
  Tape tape(1.2f);
  float start = 0;
  for (float step : {0.0f, 4.0f, 7.0f, 12.0f}) tape.Note(start, 0.85f, note + step, 0.22f), start += 0.11f;
  return tape;
}
// Runs up the whole scale of the melodies, so the effect stays in tune with itself.
Tape Sparkle(float note) {
  Tape tape(0.8f);
  for (std::size_t i = 0; i < kScale.size(); i++)
    tape.Note(0.07f * static_cast<float>(i), 0.4f, note + kScale[i], 0.16f);
  return tape;
}
Tape Thud(float note) { return Tape(0.2f).Slide(0, 0.18f, note, note - 10, 0.6f).Noise(0, 0.08f, 0.3f, 0.25f); }
Tape Knocks(float note) {
  Tape tape(0.45f);
  for (float start : {0.0f, 0.15f, 0.3f}) tape.Note(start, 0.08f, note, 0.45f).Noise(start, 0.04f, 0.6f, 0.2f);
  return tape;
}
Tape Clink(float note) {
  return Tape(0.35f).Note(0, 0.35f, note, 0.3f).Note(0, 0.2f, note + 6, 0.15f).Noise(0, 0.05f, 0.9f, 0.3f);
}
// Lets the makers of noise use the same `note` as the others. 40 gives 0 and 90 gives 1, so a note
// of 52 is a dull 0.24 and 78 a bright 0.76. Notes should stay within these two limits.
float Brightness(float note) { return (note - 40) / 50; }
Tape Step(float note) { return Tape(0.12f).Noise(0, 0.12f, Brightness(note), 0.4f); }
Tape Rustle(float note) {
  return Tape(0.55f).Noise(0, 0.25f, Brightness(note), 0.25f).Noise(0.14f, 0.4f, Brightness(note), 0.22f);
}
Tape Splash(float note) {
  Tape tape(0.6f);
  tape.Noise(0, 0.55f, 0.65f, 0.25f);
  // The number sets both time and pitch, so the drops are heard in the order 0, 1, 3, 5 and not as
  // listed.
  for (float drop : {0.0f, 3.0f, 1.0f, 5.0f})
    tape.Slide(0.08f + drop * 0.08f, 0.08f, note + drop, note + drop + 10, 0.16f);
  return tape;
}
Tape Whoosh(float note) { return Tape(0.35f).Noise(0, 0.35f, 0.5f, 0.22f).Voice(0, 0.3f, note, note + 12, 0.1f); }
Tape Ratchet(float note) {
  Tape tape(0.6f);
  // Each click lasts 0.03 of its 0.05 seconds, and the silence between keeps them apart.
  for (int i = 0; i < 12; i++) tape.Note(0.05f * static_cast<float>(i), 0.03f, note, 0.25f);
  return tape;
}
Tape Creak(float note) {
  // The short blow at the end has a fixed pitch, whatever the note of the creak.
  return Tape(0.45f).Voice(0, 0.35f, note, note + 5, 0.2f, 0.9f).Slide(0.33f, 0.1f, 48, 42, 0.4f);
}
Tape Horn(float note) { return Tape(1.3f).Voice(0, 0.4f, note, note, 0.35f).Voice(0.45f, 0.8f, note, note, 0.35f); }
Tape Cluck(float note) {
  Tape tape(0.5f);
  for (float start : {0.0f, 0.12f}) tape.Voice(start, 0.08f, note, note - 3, 0.35f, 0.4f);
  return tape.Voice(0.26f, 0.22f, note + 2, note + 7, 0.35f, 0.4f);
}
Tape Moo(float note) { return Tape(0.9f).Voice(0, 0.9f, note, note - 4, 0.45f, 0.15f); }
Tape Grunt(float note) {
  return Tape(0.45f).Voice(0, 0.16f, note, note + 4, 0.5f, 0.9f).Voice(0.22f, 0.2f, note, note + 6, 0.5f, 0.9f);
}
// The voices of people. Most have two syllables, which rise or fall.
Tape Cheer(float note) {
  return Tape(0.4f).Voice(0, 0.12f, note, note + 1, 0.25f).Voice(0.14f, 0.24f, note + 4, note + 7, 0.25f);
}
Tape Sigh(float note) {
  return Tape(0.6f).Voice(0, 0.16f, note, note, 0.22f).Voice(0.18f, 0.4f, note - 2, note - 7, 0.22f);
}
Tape Laugh(float note) {
  Tape tape(0.7f);
  for (int i = 0; i < 4; i++) {
    // The four syllables start at 5, 3, 1 and -1 half steps from the note, so the laugh sinks as
    // it goes on.
    float high = note + 5 - 2 * static_cast<float>(i);
    tape.Voice(0.15f * static_cast<float>(i), 0.12f, high, high - 3, 0.25f);
  }
  return tape;
}
Tape Scold(float note) {
  return Tape(0.5f).Voice(0, 0.12f, note + 4, note + 2, 0.3f, 0.2f).Voice(0.15f, 0.3f, note + 5, note - 4, 0.3f, 0.2f);
}
Tape Hum(float note) { return Tape(0.4f).Voice(0, 0.4f, note, note + 2, 0.22f); }

struct Effect {
  const char* name;
  // One of the makers above. A plain function pointer lets the tables be constants.
  Tape (*make)(float note);
  // The pitch for most makers; Step and Rustle take it as brightness.
  float note;
};
constexpr Effect kEffects[] = {
    // Sounds of the screens.
    {"2D-Touch", Pop, 76},
    {"2D-Pop-UP", Pop, 67},
    {"2D-Alert-Prohibition", Refusal, 58},
    {"2D-Asset-Arrive", Ping, 84},
    {"2D-Avatar-LevelUp", Fanfare, 72},
    {"2D-Avatar-MakeOver", Sparkle, 74},
    {"2D-HudMenu-Expand", Pop, 64},
    {"2D-HudMenu-Shrink", Sink, 73},
    {"2D-HudMenu-SlideUp", Whoosh, 64},
    {"2D-HudMenu-SlideDown", Whoosh, 57},
    {"2D-Gacha-Bubble", Splash, 79},
    {"2D-Gacha-Step", Ratchet, 79},
    {"2D-Gacha-Stop", Fanfare, 76},
    {"2D-Gacha-WizPick", Ping, 79},
    {"2D-Gacha-WizSpawn", Sparkle, 79},
    {"3D-Gacha-2", Ratchet, 72},
    {"3D-Gacha-3", Fanfare, 74},
    // Sounds of the town.
    {"3D-Alert-Prohibition", Refusal, 60},
    {"3D-Construction-Complete", Fanfare, 67},
    {"3D-Construction-Select", Knocks, 67},
    {"3D-Crop-Seed", Rustle, 82},
    {"3D-Crop-Select", Pop, 71},
    {"3D-Door-Open", Creak, 62},
    {"3D-Factory-Select", Knocks, 60},
    {"3D-Fish-Cast", Whoosh, 69},
    {"3D-Fish-Loop", Ratchet, 84},
    {"3D-Fish-Strike", Splash, 67},
    {"3D-Gem-Pickaxe", Clink, 88},
    {"3D-Gem-Smash", Sparkle, 84},
    {"3D-Ground-Dig", Rustle, 55},
    {"3D-Object-Drop", Thud, 55},
    {"3D-Plant-Shake", Rustle, 76},
    {"3D-Plant-Water", Splash, 76},
    {"3D-Prize", Fanfare, 79},
    {"3D-Ranch-Chicken-Harvest", Cluck, 76},
    {"3D-Ranch-Chicken-Select", Cluck, 72},
    {"3D-Ranch-Cow-Harvest", Moo, 53},
    {"3D-Ranch-Cow-Select", Moo, 50},
    {"3D-Ranch-Pig-Harvest", Grunt, 57},
    {"3D-Ranch-Pig-Select", Grunt, 52},
    {"3D-Ship-Arrive", Horn, 55},
    {"3D-Ship-Depart", Horn, 50},
    {"3D-Ship-Load", Thud, 50},
    {"3D-Site-Open", Fanfare, 65},
    {"3D-SlingShot-Fire", Whoosh, 74},
    {"3D-SlingShot-Trigger", Creak, 70},
    {"3D-Tree-Cut", Thud, 64},
    {"3D-Water-Select", Splash, 72},
    {"3D-Walk", Step, 52},
    {"3D-Step-Grass", Step, 68},
    {"3D-Step-Sand", Step, 78},
    {"3D-Step-Stone", Thud, 72},
    {"3D-Step-Water", Splash, 62},
};

// Sounds of people, by the name of the emotion.
constexpr Effect kEmotions[] = {
    {"SMILE", Hum, 69},       {"JOY", Cheer, 72},      {"ANGRY", Scold, 62},      {"SAD", Sigh, 67},
    {"CONFUSION", Hum, 62},   {"QUESTION", Cheer, 62}, {"BORING", Sigh, 62},      {"PAIN", Sigh, 74},
    {"LONELINESS", Sigh, 64}, {"YES", Cheer, 67},      {"NO", Refusal, 66},       {"LAUGHTER", Laugh, 70},
    {"ROLLING", Laugh, 67},   {"KISS", Pop, 81},       {"HANDKISS", Pop, 79},     {"PRETTY", Sparkle, 81},
    {"GREETING", Cheer, 69},  {"BOW", Hum, 64},        {"FRUSTRATION", Sigh, 60}, {"SHY", Hum, 74},
    {"THINK", Hum, 59},       {"TEASE", Laugh, 74},    {"SCARE", Sigh, 77},       {"SURPRISE", Cheer, 76},
    {"APPLAUD", Knocks, 78},  {"APOLOGY", Sigh, 69},   {"LOVE", Sparkle, 76},     {"LIMPID", Ping, 86},
    {"SERIOUS", Hum, 55},     {"GO", Cheer, 65},       {"BLESS", Sparkle, 72},    {"CLASH", Clink, 84},
};

// Used for both tables. The beginning keeps their files apart: "SMILE" becomes "emote_SMILE.wav".
void Add(Filler& filler, const std::string& beginning, std::span<const Effect> effects) {
  for (const Effect& effect : effects) {
    // The function refers to the entry of the table and not to the loop's variable. The tables
    // last as long as the program, so it can be called at any later time; a table that is a local
    // variable would not do.
    filler.AddFile("SoundMusic", beginning + effect.name + ".wav",
                   [&effect] { return effect.make(effect.note).Wav(); });
  }
}

}  // namespace
}  // namespace standins::sounds

void standins::FillSounds(Filler& filler) {
  using namespace sounds;
  for (const Tune& tune : kTunes) {
    filler.AddFile("SoundMusic", std::string(tune.name) + ".wav", [&tune] { return Play(tune).Wav(); });
  }
  Add(filler, "", kEffects);
  Add(filler, "emote_", kEmotions);
}

std::string standins::TitleMusic() { return sounds::Play(sounds::kTitleTune).Wav(); }
