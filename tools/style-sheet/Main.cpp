/*
 * Builds pictures out of geometric shapes, painted from back to front, and writes them into the
 * folder given on the command line. The Add functions put named pictures on a sheet, and the atlas
 * objects tie those functions to an output name and a size. The objects exist before main starts,
 * so main names none of them: it calls Atlas::WriteAll and then the writers of the pictures that
 * stand apart. Coordinates start in the middle of a picture and y points up, so a negative y
 * offset moves a shape down.
 */
#include "engine/platform/files/Files.h"
#include "tools/style-sheet/Badges.h"
#include "tools/style-sheet/Icons.h"
#include "tools/style-sheet/NamedPictures.h"
#include "tools/style-sheet/Sheet.h"
#include "tools/style-sheet/Tips.h"

#include <fmt/format.h>

#include <cstdio>
#include <exception>

// Draws the interface's frames, buttons and bars.
namespace style {
namespace {

constexpr Color kWood = Hex(0x8A5B35), kCream = Hex(0xFFFAEE), kCreamLow = Hex(0xFBF0D9), kInset = Hex(0xF0E1C2),
                kInsetEdge = Hex(0xDCC69C), kLeaf = Hex(0x6DBB3E);

// The face runs from top to bottom as a gradient; lip is the strip that shows under it, and edge
// is the thin line around both.
struct ButtonColors {
  const char* name;
  Color top, bottom, lip, edge;
};
// AddSettingPictures picks entries by index (0, 2 and 4), so a change of order here changes the
// colours there. The name becomes a part of the picture names in AddButtons.
constexpr ButtonColors kButtons[] = {
    {"Green", Hex(0x9BDB63), Hex(0x66BB38), Hex(0x478F22), Hex(0x36701A)},
    {"Orange", Hex(0xFFCB57), Hex(0xF8A127), Hex(0xCB7511), Hex(0xA05A0B)},
    {"Blue", Hex(0x7FD0FA), Hex(0x3CA3E6), Hex(0x2276B5), Hex(0x195C90)},
    {"Red", Hex(0xFF9A86), Hex(0xEC5C47), Hex(0xB83A27), Hex(0x932C1C)},
    {"Gray", Hex(0xDADADA), Hex(0xB6B6B6), Hex(0x929292), Hex(0x7B7B7B)},
};

// Draws a button with a darker lip below it. If `isPressed`, the button has moved down over the lip.
Picture DrawButton(const ButtonColors& colors, Vector2 size, float roundness, bool isPressed) {
  constexpr float kLip = 5, kEdge = 1.5f;
  float down = isPressed ? 3 : 0;
  // The extra 4 pixels leave a margin of 2 on each side.
  Picture picture(static_cast<int>(size.x) + 4, static_cast<int>(size.y) + 4);
  // Pressing takes 3 off the height and moves the centre down by half of that, so the lower edge
  // stays put and only the top sinks. With a height of 56 the box spans -28 to 28, and when
  // pressed -28 to 25.
  Shape whole = Box({0, -down / 2}, {size.x, size.y - down}, roundness);
  Vector2 face{size.x - kEdge * 2, size.y - kEdge * 2 - kLip};
  // The face sits above the middle by half the lip. For a height of 56 it spans -21.5 to 26.5,
  // which leaves 5 units of lip below it; pressed, it spans -24.5 to 23.5 and leaves 2.
  Shape key = Box({0, (kLip - down * 2) / 2}, {face.x, face.y}, roundness - kEdge);
  // The gloss covers the upper half of the face: it begins 1 below the face's top and ends 3 above
  // its middle, so it moves along when the button is pressed.
  Shape shine = Box({0, (kLip - down * 2) / 2 + face.y / 4 + 1}, {face.x - 6, face.y / 2 - 4}, roundness - kEdge - 4);
  picture.Paint(whole, colors.edge);
  picture.Paint(Grow(whole, -kEdge), colors.lip);
  // The intersection keeps the face inside the edge line, whatever the roundness does at the
  // corners.
  picture.Paint(key & Grow(whole, -kEdge), colors.top, colors.bottom);
  picture.Paint(shine, Hex(0xFFFFFF, isPressed ? 0.1f : 0.25f), Hex(0xFFFFFF, 0.05f));
  return picture;
}

// Adds a speech bubble and its tail. The tail covers a piece of the bubble's edge, so that both look like one shape.
void AddSpeech(Sheet& sheet) {
  Shape head = Box({0, 0}, {42, 42}, 16);
  sheet.Add("BtBg_003Namebg", Picture(46, 46).Paint(head, kWood).Paint(Grow(head, -2), Hex(0xFFFFFF)), 20);
  // The white triangle starts higher than the wooden one (10 against 7), so no wooden line is left
  // across the top, where the tail joins the bubble. The slanted sides keep their edge.
  sheet.Add("Tail", Picture(24, 20)
                        .Paint(Polygon({{-8, 7}, {8, 7}, {0, -8}}, 0.5f), kWood)
                        .Paint(Polygon({{-7.2f, 10}, {7.2f, 10}, {0, -4.5f}}, 0.2f), Hex(0xFFFFFF)));
}

void AddButtons(Sheet& sheet) {
  for (const ButtonColors& colors : kButtons) {
    for (bool isPressed : {false, true}) {
      std::string ending = isPressed ? "Pressed" : "";
      sheet.Add(fmt::format("Button{}{}", colors.name, ending), DrawButton(colors, {60, 56}, 16, isPressed), 22, 24);
      // The round button is 4 taller than wide. Without the edge and the lip its face is 53 by 52,
      // so it looks like a circle.
      sheet.Add(fmt::format("Round{}{}", colors.name, ending), DrawButton(colors, {56, 60}, 28, isPressed));
    }
  }
}

// Adds the pictures that the settings, the camera and the HUD's tips choose by name.
void AddSettingPictures(Sheet& sheet) {
  sheet.Add("BtBgH69Green", DrawButton(kButtons[0], {60, 56}, 16, false), 22, 24);
  sheet.Add("BtBgH60Cyan", DrawButton(kButtons[2], {60, 56}, 16, false), 22, 24);
  sheet.Add("BtBgH60Gray", DrawButton(kButtons[4], {60, 56}, 16, false), 22, 24);
  Shape pill = Box({}, {42, 34}, 16);
  sheet.Add("Main_ContentBg_InBallo5", Picture(44, 36).Paint(pill, Hex(0xE9A93C)), 18, 16);
  sheet.Add("Main_ContentBg_InBallo5Off", Picture(44, 36).Paint(pill, Hex(0x8D7350)), 18, 16);
  // A speech balloon with its tail at the lower left, painted in white on each of the round signs
  // below.
  Shape talk = Box({0, 2}, {20, 14}, 6) | Polygon({{-6, -3}, {0, -3}, {-7, -9}});
  for (auto [name, color] :
       {std::pair("Sns_Community", 0x5FAF35), {"Sns_FBook", 0x26325E}, {"Sns_Twitter", 0x2276B5}}) {
    sheet.Add(name, Picture(34, 34).Paint(Circle({}, 16), Hex(color)).Paint(talk, Hex(0xFFFFFF)));
  }
  // The two bars cut a gap of 24 out of the middle of each side of the ring, so that only the four
  // corners stay. A faint black copy, 1 unit larger, goes under them and gives the white lines a
  // dark rim.
  Shape corners = Ring(Box({}, {110, 110}, 14), 5) - Box({}, {24, 130}) - Box({}, {130, 24});
  sheet.Add("Viewfinder", Picture(120, 120).Paint(Grow(corners, 1), Hex(0x000000, 0.3f)).Paint(corners, Hex(0xFFFFFF)),
            54);
}

void AddFrames(Sheet& sheet) {
  // The background of a pop-up: light paper on a wooden board, over a soft shadow.
  Shape board = Box({0, 2}, {84, 84}, 22);
  // Every layer covers the middle of the one before, so only their rims stay visible: the edge,
  // the shaded board, a thin wooden line and the paper. The board is centred 2 higher than the
  // shadow, which therefore shows mostly below.
  sheet.Add("Window",
            Picture(96, 96)
                .PaintSoft(Box({0, 0}, {80, 80}, 22), Hex(0x3A2412, 0.35f), 8)
                .Paint(board, kWood)
                .Paint(Grow(board, -1.5f), Hex(0xC98F57), Hex(0xA9713F))
                .Paint(Grow(board, -8), kWood)
                .Paint(Grow(board, -9), kCream, kCreamLow),
            38);
  // The lambda returns the picture by value. A reference to it would dangle, because the picture
  // is a temporary that dies when the lambda returns.
  auto inset = [](const Color& fill, const Color& edge, float roundness) {
    Shape box = Box({}, {44, 44}, roundness);
    return Picture(48, 48).Paint(box, edge).Paint(Grow(box, -1.5f), fill);
  };
  sheet.Add("Inset", inset(kInset, kInsetEdge, 12), 18);
  sheet.Add("Row", inset(Hex(0xFFFFFF), kInsetEdge, 12), 18);
  sheet.Add("RowSelected", inset(Hex(0xFFF0B8), Hex(0xF0B030), 12), 18);
  sheet.Add("Slot", inset(Hex(0xFBF3E0), Hex(0xCFB283), 10), 18);
  sheet.Add("SlotSelected",
            Picture(48, 48).Paint(Box({}, {46, 46}, 12), Hex(0xF29A1E)).Paint(Box({}, {40, 40}, 9), Hex(0xFFF6DC)), 18);
  sheet.Add("Input", inset(Hex(0xFFFFFF), Hex(0xB9A079), 10), 16);
  sheet.Add("Tab", inset(Hex(0xE8D3AA), Hex(0xC6A674), 12), 18);
  sheet.Add("TabSelected", inset(kCream, kWood, 12), 18);

  Shape ribbon = Box({0, 1}, {60, 46}, 14);
  sheet.Add("Title",
            Picture(64, 52)
                .PaintSoft(Box({0, -2}, {58, 42}, 14), Hex(0x3A2412, 0.3f), 3)
                .Paint(ribbon, Hex(0x3C7A22))
                .Paint(Grow(ribbon, -1.5f), Hex(0x8BD052), Hex(0x5FAF35))
                .Paint(Box({0, 13}, {50, 12}, 6), Hex(0xFFFFFF, 0.22f)),
            20, 22);
  sheet.Add("Tooltip", Picture(40, 40).Paint(Box({}, {38, 38}, 10), Hex(0x3B2A1C, 0.88f)), 14);
  sheet.Add("TooltipArrow", Picture(24, 14).Paint(Polygon({{-9, 6}, {9, 6}, {0, -4}}, 1), Hex(0x3B2A1C, 0.88f)));
  Shape bubble = Box({0, 0}, {42, 42}, 16);
  sheet.Add("Bubble", Picture(46, 46).Paint(bubble, kWood).Paint(Grow(bubble, -2), Hex(0xFFFFFF)), 20);
  Shape tail = Polygon({{-8, 8}, {8, 8}, {-2, -7}}, 1);
  // The white part is shrunk by 2 and moved up by 2, so its top edge is level with the wooden one
  // and the tail stays open towards the bubble.
  sheet.Add("BubbleTail", Picture(24, 20).Paint(tail, kWood).Paint(Grow(Move(tail, {0, 2}), -2), Hex(0xFFFFFF)));
  sheet.Add("Badge",
            Picture(32, 32).Paint(Circle({}, 15), Hex(0xFFFFFF)).Paint(Circle({}, 13), Hex(0xF2553F), Hex(0xD93A26)),
            15);
  // The box is far wider than the picture, so the line runs to both ends without fading.
  sheet.Add("Line", Picture(12, 6).Paint(Box({}, {60, 2}, 0), kInsetEdge), 3, 0);
  // The softness needs room: half the box, 10, plus 13 makes 23, just within the picture's half of
  // 24.
  sheet.Add("Shadow", Picture(48, 48).PaintSoft(Box({}, {20, 20}, 6), Hex(0x000000, 0.5f), 13), 22);
  // The box is larger than the picture, so that the picture's edges are solid.
  sheet.Add("White", Picture(8, 8).Paint(Box({}, {40, 40}), Color::White()), 2);
}

void AddBars(Sheet& sheet) {
  // The roundness is half the height, which makes the ends semicircles.
  auto fill = [](int top, int bottom) {
    Shape bar = Box({}, {24, 16}, 8);
    return Picture(24, 16).Paint(bar, Hex(top), Hex(bottom)).Paint(Box({0, 3.5f}, {16, 4}, 2), Hex(0xFFFFFF, 0.35f));
  };
  // The groove inside the edge measures 24 by 16, as large as the pictures from fill, so a full
  // bar fits it exactly.
  Shape back = Box({}, {28, 20}, 10);
  sheet.Add("Bar", Picture(28, 20).Paint(back, Hex(0x8D7350)).Paint(Grow(back, -2), Hex(0xD9C49C)), 11, 8);
  sheet.Add("BarGreen", fill(0x9BDB63, 0x5FB336), 10, 6);
  sheet.Add("BarOrange", fill(0xFFCB57, 0xF39A20), 10, 6);
  sheet.Add("BarBlue", fill(0x7FD0FA, 0x3398DC), 10, 6);
  sheet.Add("BarRed", fill(0xFF9A86, 0xE4503B), 10, 6);
  sheet.Add("Thumb", Picture(36, 36)
                         .PaintSoft(Circle({0, -1}, 14), Hex(0x3A2412, 0.4f), 3)
                         .Paint(Circle({0, 1}, 15), kWood)
                         .Paint(Circle({0, 1}, 13), Hex(0xFFFFFF), Hex(0xEFE2C8)));
  sheet.Add("ScrollBack", Picture(12, 24).Paint(Box({}, {8, 24}, 4), Hex(0x8D7350, 0.25f)), 0, 8);
  sheet.Add("ScrollThumb", Picture(12, 24).Paint(Box({}, {8, 24}, 4), Hex(0x8D7350, 0.9f)), 0, 8);
}

void AddMarks(Sheet& sheet) {
  Shape box = Box({}, {34, 34}, 9);
  sheet.Add("Check", Picture(38, 38).Paint(box, kWood).Paint(Grow(box, -2), Hex(0xFFFFFF), Hex(0xF6EAD2)));
  // The mark has the same size as its box, so the two line up when laid over each other. The
  // thinner path on top leaves an edge of 1.75 on both sides; the radio mark below works likewise.
  sheet.Add("CheckMark", Picture(38, 38)
                             .Paint(Path({{-9, 1}, {-3, -7}, {10, 9}}, 9), Hex(0x36701A))
                             .Paint(Path({{-9, 1}, {-3, -7}, {10, 9}}, 5.5f), kLeaf));
  sheet.Add("Radio", Picture(38, 38).Paint(Circle({}, 17), kWood).Paint(Circle({}, 15), Hex(0xFFFFFF), Hex(0xF6EAD2)));
  sheet.Add("RadioMark", Picture(38, 38).Paint(Circle({}, 9), Hex(0x36701A)).Paint(Circle({}, 7.5f), kLeaf));
  // The waiting sign: twelve dots in a circle that fade behind the leading one. There is a picture for each twelfth of
  // a turn.
  for (int frame = 0; frame < 12; frame++) {
    Picture wait(64, 64);
    for (int dot = 0; dot < 12; dot++) {
      // The age is 0 for the leading dot, whose index equals the frame, and grows to 11/12 for the
      // dot after it. In frame 0, dot 11 has age 1/12 and dot 1 has 11/12. Adding 12 keeps the
      // remainder from becoming negative.
      float age = static_cast<float>((frame - dot + 12) % 12) / 12;
      Shape one = Turn(Circle({0, 24}, 5 - age * 2.5f), static_cast<float>(dot) * 30);
      wait.Paint(one, Hex(0xFFFFFF, 1 - age * 0.8f));
    }
    sheet.Add(fmt::format("loadingIcon_{:02}", frame + 1), std::move(wait));
  }
}

// Adds the effect of a touch, which is a growing ring with sparks, and the ring around a finger that is held down.
void AddTouch(Sheet& sheet) {
  constexpr int kFrames = 10;
  for (int frame = 0; frame < kFrames; frame++) {
    // The age stops at 0.9, so even the last frame still shows a thin ring.
    float age = static_cast<float>(frame) / kFrames;
    // Halfway, at age 0.5, this is already 0.75: the ring then has a radius of 29 and half its
    // first thickness.
    float gone = 1 - (1 - age) * (1 - age);  // fast at first
    Picture touch(96, 96);
    touch.Paint(Ring(Circle({}, 8 + 28 * gone), 7 * (1 - age)), Hex(0xFFFFFF, 0.9f * (1 - age)));
    for (int spark = 0; spark < 6; spark++) {
      // Half a step of 30 degrees turns the six sparks away from the vertical. They end up less
      // than 44 from the middle, inside the picture's half of 48.
      Shape one = Turn(Circle({0, 12 + 32 * gone}, 3.5f * (1 - age)), static_cast<float>(spark) * 60 + 30);
      touch.Paint(one, Hex(0xFFE27A, 1 - age * 0.6f));
    }
    sheet.Add(fmt::format("Touch_{:02}", frame + 1), std::move(touch));
  }
  sheet.Add("Ring", Picture(160, 160).Paint(Ring(Circle({}, 68), 14), Hex(0xFFFFFF)));
}

const Atlas styleAtlas("UI/Style", 1024, [](Sheet& sheet) {
  AddFrames(sheet);
  AddButtons(sheet);
  AddBars(sheet);
  AddMarks(sheet);
  AddIcons(sheet);
});
// Both functions fill the same sheet, so their pictures share one set of names.
const Atlas mainAtlas("Atlases/AtlasMain", 1360, [](Sheet& sheet) {
  AddNamedPictures(sheet);
  AddBadges(sheet);
});
const Atlas speechAtlas("UI/Speech", 256, AddSpeech);
const Atlas settingsAtlas("UI/Settings", 512, AddSettingPictures);
const Atlas touchAtlas("UI/Touch", 1024, AddTouch);

// Writes the dot that Materials/Particle shows. Its transparent pixels are white, too; otherwise its edge would look
// dark from afar.
void WriteDot(const std::string& folder) {
  Picture dot(32, 32);
  // The transparent box must come first, as it sets the colour of the pixels that the circle
  // leaves untouched. The circle's radius of 7 and softness of 9 add up to 16, half the picture.
  dot.Paint(Box({}, {32, 32}), Hex(0xFFFFFF, 0)).PaintSoft(Circle({}, 7), Hex(0xFFFFFF), 9);
  engine::Files::Write(folder + "/Textures/Dot.png", dot.ToImage().EncodePng());
}

}  // namespace
}  // namespace style

int main(int argc, char** argv) {
  // Wrong usage returns 2 and a failed run returns 1, so a calling script can tell them apart.
  if (argc != 2) {
    std::fputs("style-sheet FOLDER: draws the interface's style and its named pictures into assets/resources\n",
               stderr);
    return 2;
  }
  try {
    style::Atlas::WriteAll(argv[1]);
    style::WriteStoryBackgrounds(std::string(argv[1]) + "/Textures");
    style::WriteDot(argv[1]);
    // The tip pictures go into a folder beside the given one, not inside it.
    style::WriteTipPictures(std::string(argv[1]) + "/../guitex/Tip");
  } catch (const std::exception& e) {
    std::fprintf(stderr, "style-sheet: %s\n", e.what());
    return 1;
  }
  return 0;
}
