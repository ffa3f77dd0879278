/*
 * Reads object trees from XML and checks the values, the references and the error messages that
 * come out. The components below declare their fields and operations by name, and a template can
 * set or call only what is declared. ExpectMarket() examines the same tree as a template, as a
 * copy and as a copy of a copy, so references must lead to the parts of the tree they are in.
 * Later tests write template files to a temporary folder, which Open() makes the source that names
 * are looked up in.
 */
#include "engine/scene/Template.h"

#include "engine/platform/files/Files.h"
#include "engine/scene/Declare.h"
#include "engine/scene/Layers.h"
#include "engine/scene/Scene.h"
#include "tests/support/EngineTest.h"
#include "tests/support/TemporaryFolder.h"

#include <gmock/gmock.h>

namespace engine {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

enum class Side { Left, Right };
ENUM_NAMES(Side, Left, Right)

enum class Season { Spring, Winter };
// Season gets a parser of its own instead of ENUM_NAMES. It writes Spring even when it fails, so
// the result counts only if it returns true.
bool Parse(std::string_view text, Season& season) {
  season = text == "Winter" ? Season::Winter : Season::Spring;
  return text == "Winter" || text == "Spring";
}

// The operations below leave traces in the fields, so a test can tell which call arrived at which
// shop and with what argument.
class Shop : public Component {
 public:
  void Open() { isOpen = true; }
  void Sell(int count) { sold += count; }
  void Greet(SceneObject* guest) { greeted = guest; }

  bool isOpen = false;
  int sold = 0;
  // Must point at an object in the same tree as the shop once that tree has been copied.
  Ref<SceneObject> greeted;
};

// A plain record, not a component, that fills a list in Stall. Its own reference and event have to
// be resolved and copied like those of a component.
struct Ware {
  std::string name;
  int price = 0;
  Ref<SceneObject> shelf;
  Event onSold;
};

class Bench : public Component {
 public:
  int undeclared = 0;
  // One byte wide, so a template may give 0 to 255 and 256 is an error.
  std::uint8_t seats = 1;
};

class Stall : public Bench {
 public:
  bool isRoofed = false;
  std::int64_t number = 0;
  double rent = 0;
  std::string sign;
  Season season = Season::Spring;
  Side side{};
  Vector2 size;
  Quaternion tilt;
  Color color;
  Curve demand;
  Ref<SceneObject> lamp;
  Ref<Shop> shop;
  std::vector<Ref<Shop>> shops;
  std::vector<float> prices;
  std::vector<Ware> wares;
  std::shared_ptr<Template> guest;
  Event onClick;
};

const Declares<Shop> shop("Shop", [](auto& type) {
  type.Operation("Open", &Shop::Open);
  type.Operation("Sell", &Shop::Sell);
  type.Operation("Greet", &Shop::Greet);
});
const DeclaresRecord<Ware> ware("Ware", [](auto& type) {
  type.Field("name", &Ware::name);
  type.Field("price", &Ware::price);
  type.Field("shelf", &Ware::shelf);
  type.Field("onSold", &Ware::onSold);
});
const Declares<Bench> bench("Bench", [](auto& type) { type.Field("seats", &Bench::seats); });
// Naming Bench as the base lets a template set "seats" on a Stall too, without declaring it again.
const Declares<Stall, Bench> stall("Stall", [](auto& type) {
  type.Field("isRoofed", &Stall::isRoofed);
  type.Field("number", &Stall::number);
  type.Field("rent", &Stall::rent);
  type.Field("sign", &Stall::sign);
  type.Field("season", &Stall::season);
  type.Field("side", &Stall::side);
  type.Field("size", &Stall::size);
  type.Field("tilt", &Stall::tilt);
  type.Field("color", &Stall::color);
  type.Field("demand", &Stall::demand);
  type.Field("lamp", &Stall::lamp);
  type.Field("shop", &Stall::shop);
  type.Field("shops", &Stall::shops);
  type.Field("prices", &Stall::prices);
  type.Field("wares", &Stall::wares);
  type.Field("guest", &Stall::guest);
  type.Field("onClick", &Stall::onClick);
});

// Paths start at the object that holds the component: ".." is its parent, "." the object itself
// and a leading "/" the root. "#mine" means the component that is marked with as="mine", even
// though it comes later in the text. Short values are given as attributes, while `sign` and
// `wares` show the form as child elements.
constexpr const char* kMarket = R"xml(
<!-- A market with one stall. -->
<object name="Market" layer="Ground" tag="Town" rotation="0 90 0" scale="2">
  <Shop/>
  <object name="Stall" position="1 2 3" active="false">
    <Stall seats="3" isRoofed="true" number="-9000000000" rent="2.5" season="Winter" side="Right" size="3 4"
           tilt="0 90 0" color="#FF000080" demand="linear 0:0 2:4" lamp="../Lamps/Second" shop="/" shops="#mine, .."
           prices="1, 2.5" onClick="/:Shop.Open; #mine:Shop.Sell(3); ..:Shop.Greet(/Lamps)">
      <sign>Fresh &amp; cheap</sign>
      <wares>
        <ware name="apple" price="3" shelf="."/>
        <ware name="pear"><onSold>/:Shop.Sell(1)</onSold></ware>
      </wares>
    </Stall>
    <Shop as="mine" enabled="false"/>
  </object>
  <object name="Lamps">
    <object name="First"/>
    <object name="Second"/>
  </object>
</object>)xml";

class TemplateTest : public EngineTest {
 protected:
  // The position in this list is the layer's number, so "Ground" is 1.
  TemplateTest() { Layers::SetNames({"Default", "Ground"}); }
  // Runs before folder_ is destroyed, so the source is given up while its files still exist.
  ~TemplateTest() override { Resources::SetLocal(nullptr); }
  void Write(const std::string& name, const std::string& text) { Files::Write(folder_.Path() + "/" + name, text); }
  void Open() { Resources::SetLocal(AssetSource::OpenFolder(folder_.Path())); }

  TemporaryFolder folder_;
};

// Takes the root of any tree read from kMarket and only reads from it. References are compared
// with objects found under that same root, so one that still leads to the original fails.
void ExpectMarket(SceneObject* market) {
  EXPECT_EQ(market->Layer(), 1);
  EXPECT_EQ(market->Tag(), "Town");
  // The single number in scale="2" applies to all three axes.
  EXPECT_EQ(market->LocalScale(), Vector3(2, 2, 2));
  SceneObject* object = market->Find("Stall");
  EXPECT_EQ(object->LocalPosition(), Vector3(1, 2, 3));
  EXPECT_FALSE(object->IsActiveSelf());
  auto* stall = object->GetComponent<Stall>();
  EXPECT_EQ(stall->seats, 3);
  EXPECT_TRUE(stall->isRoofed);
  // Does not fit into 32 bits, so it would be damaged on the way through an int.
  EXPECT_EQ(stall->number, -9000000000);
  EXPECT_EQ(stall->rent, 2.5);
  EXPECT_EQ(stall->sign, "Fresh & cheap");
  EXPECT_EQ(stall->season, Season::Winter);
  EXPECT_EQ(stall->side, Side::Right);
  EXPECT_EQ(stall->size, Vector2(3, 4));
  // A yaw of 90 degrees turns forward to +x.
  EXPECT_NEAR((stall->tilt * Vector3::Forward()).x, 1, 1e-5);
  EXPECT_EQ(stall->color, Color::FromBytes(255, 0, 0, 128));
  // The curve rises from 0 at 0 to 4 at 2, so it is at 1 after a quarter of the way.
  EXPECT_FLOAT_EQ(stall->demand.At(0.5), 1);
  EXPECT_EQ(stall->lamp, market->Find("Lamps/Second"));
  EXPECT_EQ(stall->shop, market->GetComponent<Shop>());
  auto* own = object->GetComponent<Shop>();
  EXPECT_FALSE(own->IsEnabled());
  // The order is that of the text "#mine, ..": first the stall's own shop, then that of its
  // parent.
  EXPECT_THAT(stall->shops, ElementsAre(own, market->GetComponent<Shop>()));
  EXPECT_THAT(stall->prices, ElementsAre(1, 2.5));
  ASSERT_EQ(stall->wares.size(), 2u);
  EXPECT_EQ(stall->wares[0].price, 3);
  EXPECT_EQ(stall->wares[0].shelf, object);
  EXPECT_EQ(stall->wares[1].name, "pear");
  EXPECT_EQ(stall->onClick.Calls().size(), 3u);
}

TEST_F(TemplateTest, IsATreeThatCodeMayReadAndCopiesPointAtTheirOwnParts) {
  auto market = Template::Read(kMarket);
  EXPECT_TRUE(market->Root().IsTemplate());
  // The root is const, but Find() and GetComponent() are called on a plain pointer. The cast is
  // harmless because ExpectMarket() changes nothing.
  ExpectMarket(const_cast<SceneObject*>(&market->Root()));
  // A template is not part of the scene, so searches must not meet it.
  EXPECT_EQ(Scenes::Find("Market"), nullptr);

  SceneObject* first = SceneObject::Instantiate(market->Root());
  // An object in the scene can be copied like a template.
  first->Find("Stall")->GetComponent<Stall>()->onClick.Add([] { FAIL() << "A callback belongs to the original."; });
  SceneObject* copy = SceneObject::Instantiate(*first);
  // With both the original and the template gone, the copy has to stand on its own parts.
  first->DestroyNow();
  market.reset();
  ExpectMarket(copy);

  auto* stall = copy->Find("Stall")->GetComponent<Stall>();
  // Makes the three calls of the XML in turn: it opens the market's shop, sells 3 in the stall's
  // own shop and greets Lamps.
  stall->onClick.Raise();
  stall->wares[1].onSold.Raise();
  auto* shop = copy->GetComponent<Shop>();
  EXPECT_TRUE(shop->isOpen);
  // The 1 comes from the pear's event alone, since Sell(3) went to the other shop, which gets the
  // call although it is disabled.
  EXPECT_EQ(shop->sold, 1);
  EXPECT_EQ(shop->greeted, copy->Find("Lamps"));
  EXPECT_EQ(copy->Find("Stall")->GetComponent<Shop>()->sold, 3);

  // Adds many children that the XML does not know, and the references in the next copy must still
  // come out right among them.
  for (int guest = 0; guest < 100; guest++) SceneObject::New("Guest", copy);
  SceneObject* crowded = SceneObject::Instantiate(*copy);
  copy->DestroyNow();
  ExpectMarket(crowded);
}

TEST_F(TemplateTest, HoldsOthersWithChangesOfItsOwn) {
  // The lamp refers to its own child. When the template is used inside another one, that path must
  // still start at the lamp.
  Write("Props/Lamp.prefab", R"(
    <object name="Lamp"><Stall seats="2" sign="lamp" lamp="Bulb"/>
      <object name="Bulb"><Bench seats="4"/><Bench seats="5"/></object></object>)");
  // Elements inside an object with a template change what is there. The benches of a part are
  // matched by position: the first stays at 4, the second goes from 5 to 6, and the third has no
  // counterpart and is added with 7.
  Write("Street.prefab", R"(
    <object name="Street"><Stall lamp="Left/Bulb"/>
      <object name="Left" template="Props/Lamp" position="1 0 0">
        <Stall sign="left"/>
        <part path="Bulb" active="false"><Bench/><Bench seats="6"/><Bench seats="7"/></part>
        <object name="Cat"/>
      </object>
      <object template="Props/Lamp"/>
    </object>)");
  Open();
  // The name is given in small letters although the file is "Street.prefab", because asset names
  // ignore case.
  SceneObject* street = SceneObject::Instantiate(Resources::Load<Template>("street")->Root());
  SceneObject* left = street->Find("Left");
  EXPECT_EQ(left->GetComponent<Stall>()->sign, "left");
  // Only the sign was changed, so the value from the template remains.
  EXPECT_EQ(left->GetComponent<Stall>()->seats, 2);
  EXPECT_EQ(left->GetComponent<Stall>()->lamp, left->Find("Bulb"));
  // A reference from outside can lead into an object that came from another template.
  EXPECT_EQ(street->GetComponent<Stall>()->lamp, left->Find("Bulb"));
  // The template's own child comes first and the added one after it.
  EXPECT_EQ(left->Child(1)->Name(), "Cat");
  std::vector<int> seats;
  for (Bench* bench : left->Find("Bulb")->GetComponents<Bench>()) seats.push_back(bench->seats);
  EXPECT_THAT(seats, ElementsAre(4, 6, 7));
  EXPECT_FALSE(left->Find("Bulb")->IsActiveSelf());
  // The second lamp has no name of its own and takes that of its template. The changes made to
  // "Left" must not show here.
  EXPECT_EQ(street->Find("Lamp")->GetComponent<Stall>()->sign, "lamp");
  EXPECT_TRUE(street->Find("Lamp/Bulb")->IsActive());
}

TEST_F(TemplateTest, SaysWhereAMistakeIs) {
  // Pairs a faulty piece of XML with the message that it must cause. The pieces are put inside an
  // object called "a", which some of the messages mention.
  struct {
    const char *line, *message;
  } cases[] = {
      {"<Castle/>", "There is no component 'Castle'"},
      {"<Stall sings='3'/>", "'3' is given for 'sings', which Stall does not have"},
      {"<Stall><wares><ware cost='3'/></wares></Stall>", "'3' is given for 'cost', which Ware does not have"},
      {"<Stall seats='256'/>", "'256' is not between 0 and 255"},
      {"<Stall seats='3 '/>", "'3 ' is no whole number"},
      {"<Stall isRoofed='yes'/>", "'yes' is neither true nor false"},
      {"<Stall rent='nan'/>", "'nan' is no number"},
      {"<Stall season='Summer'/>", "'Summer' is not one of its values"},
      {"<Stall side='Up'/>", "'Up' is not one of its values"},
      {"<Stall size='3'/>", "'3' has 1 numbers instead of 2"},
      {"<Stall color='#12345'/>", "'#12345' is no colour"},
      {"<Stall color='1 0'/>", "'1 0' has 2 numbers instead of 3 to 4"},
      {"<Stall demand='1'/>", "'1' is no curve"},
      {"<Stall lamp='Moon'/>", "There is no object 'Moon'"},
      {"<Stall shop='#other'/>", "No component is called 'other'"},
      {"<Stall shop='.'/>", "'.' has no such component"},
      {"<Stall guest='Nobody'/>", "'Nobody' names no asset"},
      {"<Stall onClick='Shop.Open'/>", "'Shop.Open' calls Shop on 'a', which has none"},
      {"<Shop/><Stall onClick=':Shop.Open'/>", "':Shop.Open' has a ':' without a path"},
      {"<Shop/><Stall onClick='Shop.Close'/>", "'Shop.Close' calls 'Close', which Shop does not have"},
      {"<Shop/><Stall onClick='Shop.Open(3)'/>", "'3' is an argument for an operation that takes none"},
      {"<Shop/><Stall onClick='Shop.Sell(x)'/>", "'x' is no whole number"},
      {"<object/>", "An object needs a name"},
      {"<object name='b' colour='3'/>", "An object has no 'colour'"},
      {"<object name='b' layer='Sky'/>", "'Sky' is no whole number"},
      {"<object template='Moon'/>", "There is no template 'Moon'"},
      {"<part path='b'/>", "<part> changes a part of another template"},
      {"<Shop/>text", "Text that belongs to nothing"},
  };
  // The folder is empty, so the names of assets and templates in the cases are looked up in a real
  // source and not found.
  Open();
  for (auto& c : cases) {
    // Stays if nothing is thrown, and then the comparison below fails and shows it.
    std::string message = "none";
    try {
      Template::Read(fmt::format("<object name='a'>\n\n{}</object>", c.line), "Farm.prefab");
    } catch (const std::runtime_error& error) {
      message = error.what();
    }
    EXPECT_THAT(message, HasSubstr(std::string("Farm.prefab:3: ") + c.message)) << c.line;
  }
}

TEST_F(TemplateTest, CannotContainItself) {
  Write("a.prefab", "<object name='a'><object template='b'/></object>");
  Write("b.prefab", "<object name='b'><object template='a'/></object>");
  Open();
  // Loading a needs b, which needs a again. That must end with an exception instead of going round
  // forever.
  EXPECT_THROW(Resources::Load<Template>("a"), std::runtime_error);
}

TEST_F(TemplateTest, MakesAScene) {
  // A scene may have several roots. There a leading "/" starts at the scene, so the Hall can refer
  // to the Well below another root.
  Write("Scenes/Town.prefab", R"(
    <scene><object name="Hall"><Stall lamp="/Yard/Well"/></object>
           <object name="Yard"><object name="Well"/></object></scene>)");
  // A file with a single object also makes a scene, with that object as its only root.
  Write("Scenes/Prologue.prefab", "<object name='Boat'/>");
  Open();
  std::vector<std::string> loaded;
  Scenes::WhenLoaded([&loaded](const std::string& name) {
    if (name == "Town") loaded.push_back(name);
  });
  Ref<SceneObject> old = SceneObject::New("old");
  SceneObject* above = SceneObject::New("above");
  Ref<SceneObject> kept = SceneObject::New("kept", above);
  // The object is a child of "above", which is not kept itself, and must still survive the change
  // of scene.
  kept->KeepAcrossScenes();
  // An unknown name is refused at once, before any loading begins.
  EXPECT_THROW(Scenes::Load("Moon"), std::invalid_argument);
  // Only asks for the change: until the next frame has run, the old objects stay and IsLoading()
  // is true.
  Scenes::Load("Town");
  EXPECT_TRUE(old && Scenes::IsLoading());
  Scenes::Run();
  EXPECT_FALSE(old || Scenes::IsLoading());
  EXPECT_TRUE(kept);
  EXPECT_EQ(Scenes::Find("kept"), kept.Get());
  EXPECT_THAT(loaded, ElementsAre("Town"));
  EXPECT_EQ(Scenes::Active().Name(), "Town");
  EXPECT_EQ(Scenes::Find("Hall")->GetComponent<Stall>()->lamp, Scenes::Find("Yard/Well"));
  Scenes::Load("Prologue");
  Scenes::Run();
  // Boat stands alone in the list, so the roots of Town are gone and the kept object does not
  // count among the roots of the new scene.
  EXPECT_THAT(Scenes::Active().Roots(), ElementsAre(Scenes::Find("Boat")));
}

}  // namespace
}  // namespace engine
