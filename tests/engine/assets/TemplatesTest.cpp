/*
 * Writes small YAML templates, loads them and checks the objects and the complaints that come out.
 * Put stores a file, Templates::Load builds the original from it and Instantiate makes a live
 * copy; Lamp is the component whose fields the files fill. The tests go from fields and links
 * through bases, parameters, rows, styles and rules to faulty files, where the rest of the object
 * has to survive. TakeComplaints hands over what has gathered so far and starts afresh, so the
 * place of each call matters.
 */
#include "engine/assets/Templates.h"
#include "engine/object/CallList.h"
#include "engine/object/Layers.h"
#include "support/Testing.h"

using namespace engine;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

// The underscore keeps default_ apart from the keyword; files and messages write it as default.
NAMED_ENUM(Mood, calm, wild = 4, default_);

struct Lamp : Component {
    Color color;
    float power = 1;
    Mood mood = Mood::calm;
    std::vector<int> steps;
    Ref<Object> bulb;
    Ref<Lamp> twin;
    CallList onSwitch;
    int presses = 0;

    void Press(int times) { presses += times; }

    // These names are the ones that files use. presses is not among them, as it only counts the
    // calls of Press.
    static void Describe(auto& d) {
        d.Field("color", &Lamp::color);
        d.Field("power", &Lamp::power);
        d.Field("mood", &Lamp::mood);
        d.Field("steps", &Lamp::steps);
        d.Field("bulb", &Lamp::bulb);
        d.Field("twin", &Lamp::twin);
        d.Field("onSwitch", &Lamp::onSwitch);
        d.Operation("Press", &Lamp::Press);
    }
};

class TemplatesTest : public testing::Test {
protected:
    TemplatesTest() { RegisterComponents<Lamp>(); }

    static void Put(const std::string& path, std::string_view yaml) { PutContent("templates/" + path + ".yaml", yaml); }
};

TEST_F(TemplatesTest, ACopyHasTheTemplatesNameFieldsAndLinksOfItsOwn) {
    Put("Street/Post", R"(
tag: light
layer: UI
components:
  Lamp: {color: FF000080, mood: default, steps: [1, 2], twin: Arm}
  Lamp#2: {enabled: false, bulb: "template:Street/Post"}
children:
  Arm:
    position: [0, 2, 0]
    components: {Lamp: {twin: ..}}
    children: {bulb: {active: false}}
)");
    Ref<Object> original = Templates::Load("Street/Post");
    Ref<Object> post = original->Instantiate();
    auto lamps = post->GetAll<Lamp>();

    // Load gives the same inactive original each time; a test that needs a live object has to take
    // a copy.
    EXPECT_EQ(Templates::Load("Street/Post"), original);
    EXPECT_FALSE(original->activeInHierarchy());
    EXPECT_EQ(post->name, "Post");
    EXPECT_EQ(post->FindChild("Arm/bulb")->layer, Layers::UI);
    ASSERT_EQ(lamps.size(), 2u);
    EXPECT_EQ(lamps[0]->color, (Color{1, 0, 0, 128 / 255.f}));
    EXPECT_EQ(lamps[0]->mood, Mood::default_);
    EXPECT_THAT(lamps[0]->steps, ElementsAre(1, 2));
    // The links of a copy lead to its own parts: from the root's lamp to Arm's, and through '..'
    // back to the root's.
    EXPECT_EQ(lamps[0]->twin->twin, lamps[0]);
    EXPECT_EQ(lamps[0]->bulb, post->FindChild("Arm/bulb")) << "linked by the field's name";
    EXPECT_FALSE(lamps[0]->bulb->activeSelf());
    EXPECT_FALSE(lamps[1]->enabled());
    EXPECT_THAT(TakeComplaints(), IsEmpty());
}

TEST_F(TemplatesTest, BasesTakeParametersAndAreMergedEntryByEntry) {
    Put("Night", "params: {paint: 0000FF, watts: 7}");
    Put("Lantern", R"(
params: {paint: FFFFFF, watts: 1, kind: plain, class: Lamp}
tag: $(kind)-lantern
components:
  $(class): {color: $paint, power: $watts, mood: wild}
)");
    // Later values win: watts is 1 in Lantern, 7 in Night and 9 in the entry after it, while paint
    // stays Night's blue. The mood written here beats the base's wild.
    Put("Row", R"(
children:
  Light:
    base: Lantern
    components: {Lamp: {mood: calm}}
    each:
      - position: [1, 0, 0]
      - with: [Night, {watts: 9, kind: blue}]
)");
    auto lamps = Templates::Load("Row")->Instantiate()->GetAllBelow<Lamp>();

    ASSERT_EQ(lamps.size(), 2u);
    EXPECT_EQ(lamps[0]->object().name, "Light");
    EXPECT_EQ(lamps[0]->object().position(), Vec3(1, 0, 0));
    EXPECT_EQ(lamps[0]->object().tag, "plain-lantern");
    EXPECT_EQ(lamps[1]->object().tag, "blue-lantern");
    EXPECT_EQ(lamps[1]->color, (Color{0, 0, 1, 1}));
    EXPECT_EQ(lamps[1]->power, 9);
    EXPECT_EQ(lamps[1]->mood, Mood::calm);
    EXPECT_THAT(TakeComplaints(), IsEmpty());
}

TEST_F(TemplatesTest, ARowRepeatsAChildFromItsPositionOnAndCanBeChangedFromAbove) {
    Put("Fence", R"(children:
  Post:
    row: {count: 2, step: [0, 0.5, 1]}
    each: [{}, {position: [3, 0, 0]}]
  Endless: {row: {count: 99999999}})");
    // Post#2#1 is the first of the row made from the second entry of each. Two entries give two
    // posts apiece, so that is child 2, counted from 0. The row with too many repeats adds no
    // child.
    Put("Garden", "base: Fence\nchildren: {Post#2#1: {tag: gate}}");
    Ref<Object> garden = Templates::Load("Garden");

    std::vector<Vec3> places;
    for (const Ref<Object>& post : garden->children()) places.push_back(post->position());
    EXPECT_THAT(places, ElementsAre(Vec3(0), Vec3(0, 0.5f, 1), Vec3(3, 0, 0), Vec3(3, 0.5f, 1)));
    EXPECT_EQ(garden->child(2).name, "Post");
    EXPECT_EQ(garden->child(2).tag, "gate");
    EXPECT_THAT(TakeComplaints(), ElementsAre(HasSubstr("Fence.yaml:5: a row has 1 to")));
}

TEST_F(TemplatesTest, AChildWhoseKeyIsAPathJoinsOrChangesWhatItsBaseHas) {
    Put("House",
        "children: {Floor: {children: {Hall: {children: {Old: {tag: old, scale: 2}}}, Twin: }}, Roof: {children: "
        "{Twin: }}}");
    // Hall/New finds Hall below Floor and joins it there. Floor/Hall/Old exists already, so it is
    // changed and keeps its scale of 2. A path whose start is missing or found twice adds nothing.
    Put("Home", R"(
base: House
children:
  Hall/New: {each: [{tag: first}, {tag: second}]}
  Floor/Hall/Old: {tag: changed}
  Cellar/Lost:
  Twin/Lost:
)");
    const Ref<Object> hall = Templates::Load("Home")->FindChild("Floor/Hall");
    std::vector<std::string> tags;
    for (const Ref<Object>& child : hall->children()) tags.push_back(child->tag);
    EXPECT_THAT(tags, ElementsAre("changed", "first", "second"));
    EXPECT_EQ(hall->child(0).localScale(), Vec3(2));
    EXPECT_THAT(TakeComplaints(), ElementsAre(HasSubstr("Home.yaml:6: there are 0 objects 'Cellar'"),
                                              HasSubstr("Home.yaml:7: there are 2 objects 'Twin'")));
}

TEST_F(TemplatesTest, AParameterThatTheBaseLacksIsNamedUnlessItComesFromAFile) {
    Put("Post", "{params: {height: 1}, tag: $kind}");
    Put("Theme", "params: {kind: iron, forOthers: 1}");
    // The base does not list kind under params, but its tag uses $kind, so the name is accepted,
    // and wood overrides the iron from Theme. forOthers comes from a file and passes in silence;
    // the misspelt name is written here and is reported.
    Put("Street", "base: Post\nwith:\n- Theme\n- {height: 2, kind: wood, hieght: 3}");
    EXPECT_EQ(Templates::Load("Street")->tag, "wood");
    EXPECT_THAT(TakeComplaints(), ElementsAre(HasSubstr("Street.yaml:4: 'Post' has no parameter 'hieght'")));
}

TEST_F(TemplatesTest, ANameThatTwoObjectsBearIsReportedAndAPathSettlesIt) {
    // The outer brace stays open, so that bulbOf can add another child before closing it.
    const std::string twoBulbs = "{Deep: {children: {A: {children: {bulb: }}, B: {children: {bulb: {tag: b}}}}}";
    // Each call numbers its own template, since Load would return the one already made for a name
    // used before.
    auto bulbOf = [&, count = 0](std::string fields, std::string more = "") mutable {
        Put(std::to_string(++count), fmt::format("components: {{Lamp: {}}}\nchildren: {}{}}}", fields, twoBulbs, more));
        return Templates::Load(std::to_string(count))->Get<Lamp>()->bulb;
    };
    for (const char* fields : {"{bulb: bulb}", "{}"}) {
        // Two candidates still give a link, along with the complaint.
        EXPECT_TRUE(bulbOf(fields));
        EXPECT_THAT(TakeComplaints(), ElementsAre(testing::ContainsRegex("'bulb' could be .*A/bulb.* or .*B/bulb")));
    }
    EXPECT_EQ(bulbOf("{bulb: B/bulb}")->tag, "b");
    // A bulb directly below the root wins over the two deeper ones.
    EXPECT_EQ(bulbOf("{}", ", bulb: {tag: own}")->tag, "own");
    EXPECT_THAT(TakeComplaints(), IsEmpty());
}

TEST_F(TemplatesTest, ColoursAndStylesHaveNames) {
    PutContent("settings/Colors.yaml", "dusk: FF0000");
    PutContent("settings/Styles.yaml",
               "Lamp:\n  dim: {power: 2, color: dusk 50%}\n"
               "  wild: {style: dim, mood: wild, power: 3}\n  loop: {style: loop}");
    // The style wild takes its colour from dim but sets power to 3 itself. What a lamp writes
    // beats its style, wherever it stands in the line: Lamp#2 keeps 7 and the full dusk.
    Put("Lamps", R"(components:
  Lamp#1: {style: wild}
  Lamp#2: {power: 7, color: dusk, style: wild}
  Lamp#3: {style: nothing, color: dawn}
  Lamp#4: {style: loop, color: dusk 101%}
)");
    const auto lamps = Templates::Load("Lamps")->GetAll<Lamp>();
    const auto look = [&](int i) { return std::tuple(lamps[i]->power, lamps[i]->color, lamps[i]->mood); };
    EXPECT_EQ(look(0), std::tuple(3.f, Color(1, 0, 0, 0.5f), Mood::wild));
    EXPECT_EQ(look(1), std::tuple(7.f, Color(1, 0, 0, 1), Mood::wild));
    EXPECT_THAT(TakeComplaints(), ElementsAre(HasSubstr("no style 'nothing'"), HasSubstr("'loop' builds on itself"),
                                              HasSubstr("'dawn' is not"), HasSubstr("'dusk 101%' is not")));
}

TEST_F(TemplatesTest, FamiliesComeFromRulesAndWhatIsMissingShowsAParcelAndSaysSoOnce) {
    Put("Lantern", "components: {Lamp: {power: $watts}}");
    Put("Models/Missing", "tag: parcel");
    PutContent("settings/TemplateRules.yaml", R"(
families:
  - {match: 'Lamps/Watt(\d+)', base: Lantern, with: {watts: $1}}
)");
    // The group in the rule catches 40, which becomes watts and from there the lamp's power.
    EXPECT_EQ(Templates::Find("Lamps/Watt40")->Get<Lamp>()->power, 40);
    EXPECT_THAT(TakeComplaints(), IsEmpty());

    // Load shows the parcel under the name asked for, while Find gives nothing. The second round
    // must add no complaint.
    for (int round = 0; round < 2; ++round) {
        const Ref<Object> shown = Templates::Load("Lamps/Odd");
        EXPECT_EQ(shown->name, "Odd");
        EXPECT_EQ(shown->tag, "parcel");
        EXPECT_FALSE(Templates::Find("Lamps/Odd"));
    }
    EXPECT_THAT(TakeComplaints(), ElementsAre(HasSubstr("no template 'Lamps/Odd'")));
}

TEST_F(TemplatesTest, EachMistakeIsOneLineAndTheRestStands) {
    const std::pair<const char*, const char*> mistakes[] = {
        {"position: [1, 2]", "3 numbers"},
        {"colour: red", "no 'colour'"},
        {"layer: Sky", "no layer 'Sky'"},
        {"base: Gone", "no template 'Gone'"},
        {"components: {Lantern: }", "no component class 'Lantern'"},
        {"components: {Lamp: {powr: 2}}", "Lamp has no field 'powr'"},
        {"components: {Lamp: {power: much}}", "'much' is not a number"},
        {"components: {Lamp: {mood: sad}}", "not one of calm, wild, default"},
        {"components: {Lamp: {twin: Nobody}}", "no object 'Nobody'"},
        {"children: {Arm: 3}", "pairs were expected"},
    };
    for (int number = 0; auto [line, reason] : mistakes) {
        std::string name = "Bad" + std::to_string(++number);
        Put(name, std::string("tag: kept\n") + line);
        EXPECT_EQ(Templates::Load(name)->tag, "kept");
        EXPECT_THAT(TakeComplaints(), ElementsAre(testing::AllOf(HasSubstr("content/templates/" + name + ".yaml:2: "),
                                                                 HasSubstr(reason))));
    }
}

TEST_F(TemplatesTest, AnUnreadableOrCircularFileStillGivesAnObject) {
    Put("Torn", "tag: a\nchildren: {Arm: [");
    EXPECT_EQ(Templates::Load("Torn")->name, "Torn");
    EXPECT_THAT(TakeComplaints(), ElementsAre(HasSubstr("content/templates/Torn.yaml:3: ")));

    std::string bomb = "a0: &a0 x\n";
    // Each anchor holds the one before three times, so the last stands for 3 to the 29th values,
    // about 69 million million. They have to be refused before they are written out.
    for (int each = 1; each < 30; ++each) bomb += fmt::format("a{0}: &a{0} [*a{1}, *a{1}, *a{1}]\n", each, each - 1);
    Put("Bomb", bomb);
    EXPECT_EQ(Templates::Load("Bomb")->name, "Bomb");
    EXPECT_THAT(TakeComplaints(), ElementsAre(HasSubstr("its aliases repeat too much")));

    Put("Hen", "base: Egg");
    Put("Egg", "base: Hen");
    EXPECT_EQ(Templates::Load("Hen")->name, "Hen");
    EXPECT_THAT(TakeComplaints(), ElementsAre(HasSubstr("builds on itself")));
}

TEST_F(TemplatesTest, AFaultyRuleOrLayerCostsOnlyItself) {
    PutContent("settings/Layers.yaml", "Sky: high\nSea: 3");
    // The second rule's base, Roads/Bend_Base, matches the same rule again, and so on without end.
    // That is cut off with a complaint, while the layer from the rule still holds.
    PutContent("settings/TemplateRules.yaml", R"(
families:
  - {match: 'Lamps/(', tag: torn}
  - {match: 'Roads/(.*)', base: Roads/$(1)_Base, layer: Sea}
)");
    EXPECT_EQ(Templates::Load("Roads/Bend")->layer, 3);
    EXPECT_EQ(Layers::Index("Sky"), -1);
    EXPECT_THAT(TakeComplaints(), ElementsAre(HasSubstr("TemplateRules.yaml:3: "), HasSubstr("builds on itself"),
                                              HasSubstr("Layers.yaml:1: ")));

    Templates::Load("Roads/" + std::string(100'000, 'x'));  // would be too much for the matcher
    EXPECT_THAT(TakeComplaints(), ElementsAre(HasSubstr("Roads/xxx")));
}

TEST_F(TemplatesTest, WrittenCallsReachTheCopyAndCanBeReplaced) {
    Put("Board", R"(
components: {Lamp: }
children:
  Switch:
    components: {Lamp: {onSwitch: [{call: Press, argument: 2}, {call: Press, argument: 5, target: Board}]}}
)");
    auto lamps = Templates::Load("Board")->Instantiate()->GetAllBelow<Lamp>();

    // The call without a target reaches Switch's own lamp with 2, the one for Board reaches the
    // root's with 5. Set then replaces both, so the second Notify adds nothing.
    lamps[1]->onSwitch.Notify();
    lamps[1]->onSwitch.Set([] {});
    lamps[1]->onSwitch.Notify();

    EXPECT_EQ(lamps[0]->presses, 5);
    EXPECT_EQ(lamps[1]->presses, 2);
    EXPECT_EQ(Templates::Load("Board")->Get<Lamp>()->presses, 0);
}

}  // namespace
