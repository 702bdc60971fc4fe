/*
 * Builds small scenes from YAML snippets and checks what the ui components make of them:
 * positions, painted quads, wrapped text, touches and complaints. A test usually calls Show, runs
 * frames or seconds until layout and tweens have settled, and then reads the widgets back or
 * paints the panels. Sizes and local positions are in canvas units, while world positions and
 * painted quads are 960 times smaller, so the helpers scale them back. PutContent replaces a
 * content file before the objects that read it are shown. Where a test provokes an error, it
 * collects the message with TakeComplaints and compares the whole list, so a repeated message
 * fails too.
 */
#include "UiTesting.h"
#include "engine/assets/Package.h"
#include "engine/base/Utf8.h"
#include "engine/platform/App.h"
#include "engine/render/Camera.h"
#include "engine/render/Canvas.h"
#include "engine/render/Font.h"
#include "engine/render/View.h"
#include "engine/ui/Button.h"
#include "engine/ui/DefaultWidgets.h"
#include "engine/ui/DrawPanel.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Localization.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Table.h"
#include "engine/ui/Touches.h"
#include "engine/ui/Tweeners.h"
#include "engine/ui/UiRoot.h"

using namespace engine;
using testing::ElementsAre;

// A component whose links are all absent from its template, so that MakeMissingLink has to supply
// them. The names given in Describe matter beyond loading: the tests find the made widgets by
// them, and lblCoins shows its own name as text.
struct BarePanel : Component {
    static constexpr auto MakeMissingLink = MakeDefaultWidget;
    static void Describe(auto& d) {
        d.Field("btnOk", &BarePanel::btnOk);
        d.Field("btnClose", &BarePanel::btnClose);
        d.Field("lblCoins", &BarePanel::lblCoins);
        d.Field("volume", &BarePanel::volume);
        d.Field("widLock", &BarePanel::widLock);
        d.Field("tweenPop", &BarePanel::tweenPop);
        d.Field("camera", &BarePanel::camera);
    }

    Ref<Button> btnOk, btnClose;
    Ref<Label> lblCoins;
    Ref<Slider> volume;
    Ref<Widget> widLock;
    Ref<TweenScale> tweenPop;
    // No default widget is made for this type, so the link stays null while the others are filled.
    Ref<Camera> camera;
};

namespace {

struct Widgets : UiTest {
    // Paints the panels afresh on each call, so a test can change a sprite and measure again
    // without running a frame.
    Canvas Painted() {
        Canvas canvas;
        for (const DrawPanel* panel : DrawPanel::All()) panel->Paint(canvas);
        return canvas;
    }

    /// In canvas units.
    float PaintedArea() {
        float area = 0;
        for (const Quad& q : Painted().quads) {
            // Half the cross product of the diagonals is the area of a flat convex quad, whichever
            // way it is turned. Overlapping quads are counted twice.
            area += glm::length(glm::cross(q[2].position - q[0].position, q[3].position - q[1].position)) / 2;
        }
        // Lengths scale by 960, so areas scale by its square.
        return area * 960 * 960;
    }
};

// Turns a layout back into text, one string per line. It reads the laid out letters and not the
// label's text, so markup that was consumed and spaces dropped at a wrap do not appear.
std::vector<std::string> LinesOf(const TextLayout& layout) {
    std::vector<std::string> lines;
    for (const TextLayout::Line& line : layout.lines) {
        std::u32string characters;
        for (const TextLayout::Letter& letter : line.letters) characters += letter.character;
        lines.push_back(EncodeUtf8(characters));
    }
    return lines;
}

TEST_F(Widgets, TheCanvasFitsAnyScreenAndAgreesWithTheCamera) {
    Show("children: {Corner: {components: {Widget: {size: 100, anchor: {right: -20, top: -20}}}}}");
    // The canvas is never smaller than 1080 by 1920, and the side with room to spare grows. 540 by
    // 1200 allows 0.5 pixels per unit across and 0.625 down; the smaller wins, giving 1200 / 0.5 =
    // 2400 units of height.
    const struct {
        glm::ivec2 screen;
        Vec2 canvas;
    } cases[] = {{{540, 960}, {1080, 1920}}, {{540, 1200}, {1080, 2400}}, {{1280, 960}, {2560, 1920}}};
    for (const auto& [screen, canvas] : cases) {
        App::Get().screenSize = screen;
        RunFrames();
        const Object& corner = The<Widget>("Corner")->object();
        // The centre lies 20 + 100 / 2 = 70 units from both edges, which is 35 pixels at two units
        // to the pixel.
        EXPECT_THAT(corner.localPosition(), IsAt(canvas.x / 2 - 70, canvas.y / 2 - 70));
        EXPECT_THAT(*Touches::Locate("Corner"), IsAt(screen.x - 35, screen.y - 35));
        EXPECT_THAT(The<Camera>("Camera")->WorldToScreen(corner.position()), IsAt(screen.x - 35, screen.y - 35));
    }
}

TEST_F(Widgets, AnchorsFollowTheirTargetsButLeaveTweensAlone) {
    // The group has scale 0, as at the start of a pop-up tween, and the anchors must still
    // resolve. A pair such as [1, 10] means a share of the target and an offset: After starts 10
    // units beyond the right edge of Inner.
    const Ref<Object> group = Show(R"(
scale: 0
children:
  After: {components: {Widget: {size: 20, anchor: {left: [1, 10], target: Inner}}}}
  Card:
    components: {Widget: {size: [400, 200]}}
    children:
      Inner: {components: {Widget: {pivot: bottomLeft, anchor: {left: 10, bottom: 10, right: -30, top: -10}}}}
)");
    // 400 - 10 - 30 = 360 and 200 - 10 - 10 = 180. The pivot is bottomLeft, so the position is
    // that corner: -200 + 10 and -100 + 10.
    EXPECT_THAT(The<Widget>("Inner")->size(), IsAt(360, 180));
    EXPECT_THAT(group->FindBelow("Inner")->localPosition(), IsAt(-190, -90));
    // Inner ends at 200 - 30 = 170; the gap of 10 and half of After's own width make 190.
    EXPECT_THAT(group->FindBelow("After")->localPosition(), IsAt(190, 0));

    The<Widget>("Card")->SetWidth(600);
    RunFrames();
    EXPECT_THAT(group->FindBelow("After")->localPosition(), IsAt(290, 0));

    // The target does not move this time, so a position set from elsewhere, as a tween would do,
    // has to survive the next frames even though the scale changes.
    group->FindBelow("After")->SetLocalPosition({5, 5, 0});
    group->SetLocalScale(Vec3(1));
    RunFrames();
    EXPECT_THAT(group->FindBelow("After")->localPosition(), IsAt(5, 5));

    // AnchorTo takes effect at once, with no frame in between: 1080 + 20 by 1920 + 20.
    The<Widget>("Card")->AnchorTo(root->Get<DrawPanel>(), -10, -10, 10, 10);
    EXPECT_THAT(The<Widget>("Card")->size(), IsAt(1100, 1940));
}

TEST_F(Widgets, AreDrawnByPanelThenDepthThenTreeWithTheAlphaOfAllAbove) {
    // The red channel of each sprite is its expected place in the order. Near comes last because
    // its position outranks its panel depth of -5, and Deep follows the outer panel despite its
    // sprite depth of -9. Child sets no depth and still has to follow its parent, which is at
    // depth 1.
    Show(R"(
components: {Widget: {color: FFFFFF80}}
children:
  Near: {position: [0, 0, -1500], components: {DrawPanel: {depth: -5}, Sprite: {sprite: Box, color: 050000}}}
  Deep: {components: {DrawPanel: {depth: 1}, Sprite: {sprite: Box, color: 040000, depth: -9}}}
  Raised:
    components: {Sprite: {sprite: Box, color: 020000, depth: 1}}
    children: {Child: {components: {Sprite: {sprite: Box, color: 030000}}}}
  Plain: {components: {Sprite: {sprite: Box, color: 010000}}}
  Off: {active: false, components: {Sprite: {sprite: Box}}}
)");
    std::vector<int> order;
    for (const Quad& quad : Painted().quads) {
        order.push_back(RoundToInt(quad[0].color.r * 255));
        // 80 in hex is 128 / 255, about 0.5. It must reach the sprites below nested panels as
        // well.
        EXPECT_NEAR(quad[0].color.a, 0.5, 0.01);
    }
    EXPECT_THAT(order, ElementsAre(1, 2, 3, 4, 5));
}

TEST_F(Widgets, OfTwoEqualPanelsTheOneThatIsSeenTakesTheTouch) {
    const Ref<Object> both = Show(R"(
children:
  Red: {active: false, components: {DrawPanel: , TouchArea: , Sprite: {sprite: Box, color: FF0000}}}
  Blue: {components: {DrawPanel: , TouchArea: , Sprite: {sprite: Box, color: 0000FF}}}
)");
    // Red stands first in the tree but is activated last. Drawing and touch have to settle the tie
    // alike, or a tap would land on the panel that is hidden.
    both->FindChild("Red")->SetActive(true);
    View view;
    view.Gather(*Camera::OfLayer(Layers::UI), 1);
    EXPECT_EQ(view.quads.back()[0].color.r, 1);
    EXPECT_EQ(Touches::AreaAt(OnScreen({}))->object().name, "Red");
}

TEST_F(Widgets, EveryFillShowsItsShareOfASprite) {
    const Ref<Sprite> sprite = Show("components: {Sprite: {sprite: Box, size: 100}}")->Get<Sprite>();
    // Walks the enum itself, so a newly added fill is covered without touching this test.
    for (const EnumMember& fill : EnumMembers<Sprite::Fill>()) {
        for (const float amount : {0.f, 0.125f, 0.5f, 0.875f, 1.f}) {
            sprite->fill = static_cast<Sprite::Fill>(fill.value);
            sprite->fillAmount = amount;
            EXPECT_NEAR(PaintedArea(), 10'000 * amount, 1) << fill.name << " " << amount;
        }
    }
}

TEST_F(Widgets, ASlicedPictureKeepsItsCornersUntilTheyWouldOverlap) {
    const Ref<Sprite> sprite =
        Show("components: {Sprite: {sprite: {picture: Sprites/Icon_Coin, border: 32}, size: 400}}")->Get<Sprite>();
    // Measures the bottom left cell of the sliced sprite. Its uv must stay at the 32 pixel border
    // of the 256 pixel picture even when the cell is drawn smaller.
    const auto firstCell = [&] {
        const Quad quad = Painted().quads.front();
        EXPECT_THAT(quad[2].uv * 256.f, IsAt(32, 32));
        return (quad[2].position - quad[0].position) * 960.f;
    };
    EXPECT_THAT(firstCell(), IsAt(32, 32));
    EXPECT_NEAR(PaintedArea(), 400 * 400, 5);

    // Two borders of 32 need 64 units but only 40 are there, so each shrinks to 20. The width
    // shrinks along with the height, which keeps the corners square.
    sprite->SetHeight(40);
    EXPECT_THAT(firstCell(), IsAt(20, 20));
    EXPECT_NEAR(PaintedArea(), 400 * 40, 5);
}

TEST_F(Widgets, ASpriteKeepsItsLookWhenANameIsUnknown) {
    const Ref<Sprite> sprite = Show("components: {Sprite: {sprite: Pill, size: 40}}")->Get<Sprite>();
    EXPECT_TRUE(sprite->SetSpriteName("Icon_Coin"));
    // A failed change reports false and one complaint, and leaves the former picture in place for
    // SizeToPicture to measure.
    EXPECT_FALSE(sprite->SetSpriteName("Icon_Nothing"));
    EXPECT_THAT(TakeComplaints(), ElementsAre(testing::HasSubstr("no sprite 'Icon_Nothing'")));
    EXPECT_EQ(sprite->spriteName(), "Icon_Coin");
    sprite->SizeToPicture();
    EXPECT_THAT(sprite->size(), IsAt(256, 256));
}

TEST_F(Widgets, APageThatHasArrivedAndACoverSpareAllBehindThem) {
    const auto isCovered = [] {
        View view;
        view.Gather(*Camera::OfLayer(Layers::UI), 9.f / 16);
        return view.isCovered;
    };
    const Ref<Object> page = Show("{base: UI/Frames/Page, with: {onClose: []}}");
    RunFrames(5);
    // While the page is still arriving, what lies behind it can be seen and has to be drawn.
    EXPECT_FALSE(isCovered());
    RunSeconds(1);
    EXPECT_TRUE(isCovered());
    // The page has to go first, or it would go on covering the view and the Cover would prove
    // nothing.
    page->SetActive(false);
    Show("base: UI/Frames/Cover");
    RunFrames();
    EXPECT_TRUE(isCovered());
}

TEST_F(Widgets, ADamagedSpriteCostsOneLine) {
    PutContent("pictures/Sprites/Torn.png", "no picture");
    Show("components: {Sprite: {sprite: Torn, size: 40}}");
    EXPECT_EQ(PaintedArea(), 0);
    EXPECT_THAT(TakeComplaints(), ElementsAre(testing::HasSubstr("'Sprites/Torn' cannot be read")));
}

TEST_F(Widgets, MarkupColoursNestAndOtherBracketsAreText) {
    const Ref<Label> label = root->Add<Label>();
    // Colours form a stack: c is 00FF0080, the first [-] brings d back to FF0000 and the second
    // clears it. The third finds the stack empty and is ignored. [1/3] and the lone bracket are no
    // colours, so they stay as text.
    label->SetText("a[FF0000]b[00FF0080]c[-]d[-][-]e [1/3] [");
    EXPECT_THAT(LinesOf(label->layout()), ElementsAre("abcde [1/3] ["));
    const auto& letters = label->layout().lines[0].letters;
    EXPECT_FALSE(letters[0].color);
    EXPECT_EQ(letters[2].color, Color::FromHex("00FF0080"));
    EXPECT_EQ(letters[3].color, Color::FromHex("FF0000"));
    EXPECT_FALSE(letters[4].color);

    label->SetText("[FF0000]x");
    label->readsMarkup = false;
    EXPECT_THAT(LinesOf(label->layout()), ElementsAre("[FF0000]x"));
}

TEST_F(Widgets, ALabelGrowsWrapsOrShrinksByWhatSizeItWasGiven) {
    const Ref<Label> label = root->Add<Label>();
    // With no size set, the label takes that of its text, which serves below as the measure of one
    // line.
    label->SetText("one two");
    const Vec2 oneLine = label->size();

    // Only the width is given, so the text wraps and the height grows with it. The empty paragraph
    // counts as a line, which makes six.
    label->SetText("one two one\n\n안녕 하세요 안녕");
    label->SetWidth(oneLine.x + 1);
    EXPECT_THAT(LinesOf(label->layout()), ElementsAre("one two", "one", "", "안녕", "하세요", "안녕"));
    EXPECT_NEAR(label->height(), 6 * oneLine.y, 0.01);

    // A word without spaces that is too wide is broken between letters.
    label->SetText("1234567890");
    EXPECT_EQ(label->layout().lines.size(), 2);
    // With both sides given the font shrinks instead, and the word is whole again.
    label->SetHeight(500);
    EXPECT_THAT(LinesOf(label->layout()), ElementsAre("1234567890"));
    EXPECT_LE(label->layout().size.x, label->width());

    label->SetSize({1, 1});  // nothing fits, and it still ends
    EXPECT_EQ(label->layout().lines.size(), 10);
}

TEST_F(Widgets, ALabelWithAKeyFollowsTheLanguageUntilItIsGivenAText) {
    PutContent("l10n", "KEY\ten\tko\n@GO\tGo\t출발\n");
    const Ref<Label> label = Show("components: {Label: {key: '@GO'}}")->Get<Label>();
    EXPECT_EQ(label->text(), "Go");
    Localization::SetLanguage("ko");
    EXPECT_THAT(LinesOf(label->layout()), ElementsAre("출발"));
    // SetText drops the key; otherwise the next change of language would bring back "Go".
    label->SetText("3");
    Localization::SetLanguage("en");
    EXPECT_EQ(label->text(), "3");
}

TEST_F(Widgets, CentredLinesShareTheWordsOfTheirParagraph) {
    const Ref<Label> label = Show("components: {Label: {size: [440, 0], align: left}}")->Get<Label>();
    // Eight words of two letters and seven spaces make 23 characters. Aligned left, the first line
    // takes all it can hold; centred, the words are split four and four, 4 * 2 + 3 = 11 letters on
    // each line. The empty paragraph and the last one are laid out on their own.
    label->SetText("oo oo oo oo oo oo oo oo\n\noo");
    const auto lengths = [&] {
        std::vector<size_t> counts;
        for (const TextLayout::Line& line : label->layout().lines) counts.push_back(line.letters.size());
        return counts;
    };
    EXPECT_THAT(lengths(), ElementsAre(testing::Gt(11), testing::Lt(11), 0, 2));
    label->align = Pivot::top;
    EXPECT_THAT(lengths(), ElementsAre(11, 11, 0, 2));
}

TEST_F(Widgets, ALabelTellsWhatKeepsItFromBeingRead) {
    const Ref<Label> label = Show("{scale: 0.5, components: {Label: {text: 차 Car, size: [300, 60]}}}")->Get<Label>();
    EXPECT_EQ(label->shownFontSize(), 22);
    EXPECT_EQ(label->missingLetters(), "");
    EXPECT_TRUE(label->layout().keepsWordsWhole);

    // The longer text has to shrink to fit the box. The Thai letter occurs twice but is listed
    // once.
    label->SetText("A much longer text, and twice ก, ก");
    EXPECT_LT(label->shownFontSize(), 16);
    EXPECT_EQ(label->missingLetters(), "ก");

    // A height of 0 leaves the label free to grow, so a narrow width breaks words instead of
    // shrinking the font.
    label->SetSize({60, 0});
    EXPECT_FALSE(label->layout().keepsWordsWhole);

    label->SetKey("@NO_SUCH_KEY");
    EXPECT_THAT(TakeComplaints(), ElementsAre(testing::HasSubstr("@NO_SUCH_KEY")));
}

TEST_F(Widgets, ASpriteMayBeMadeOfOthersEvenOfItself) {
    // Spans multiply through the chain: Quarter is half the height of Half, so a sprite of 100 by
    // 100 paints 50 * 50 = 2500. Knot refers to itself and must end in one complaint and no area,
    // not in endless recursion.
    PutContent("settings/Sprites.yaml",
               "Half: [{span: [0, 0, 0.5, 1]}]\nQuarter: [{sprite: Half, span: [0, 0, 1, 0.5]}]\n"
               "Knot: [{sprite: Knot}]");
    Show("components: {Sprite: {sprite: Quarter, size: 100}}");
    Show("components: {Sprite: {sprite: Knot, size: 100}}");
    EXPECT_NEAR(PaintedArea(), 2500, 5);
    EXPECT_THAT(TakeComplaints(), ElementsAre(testing::HasSubstr("Knot")));
}

TEST_F(Widgets, GridsAndTablesLineUpTheirActiveChildren) {
    // The inactive child takes no cell, so B stands in the second column and C begins the second
    // row. The grid places children by its fixed cells and pays no heed to their sizes or to B's
    // pivot.
    const Ref<Object> group = Show(R"(
components: {Grid: {columns: 2, cellWidth: 100, cellHeight: 50, pivot: top}}
children:
  A: {components: {Widget: {size: [100, 20]}}}
  Off: {active: false}
  B: {components: {Widget: {size: [40, 60], pivot: left}}}
  C: {components: {Widget: {size: [20, 30]}}}
)");
    RunFrames();
    const auto at = [&](const char* name) { return group->FindChild(name)->localPosition(); };
    EXPECT_THAT(at("A"), IsAt(-50, 0));
    EXPECT_THAT(at("B"), IsAt(50, 0));
    EXPECT_THAT(at("C"), IsAt(-50, -50));

    const Ref<Table> table = group->Add<Table>();
    table->columns = 2;
    table->gap = {10, 10};
    // Columns are as wide as their widest child and rows as high as their highest: 100 + 10 + 40
    // by 60 + 10 + 30. From the left edge at -75, A is centred at -25 and B, with its pivot on the
    // left, starts at 35. C lies at 50 - 60 - 10 - 15 = -35.
    table->Reposition();  // 150 by 100
    EXPECT_THAT(at("A"), IsAt(-25, 20));
    EXPECT_THAT(at("B"), IsAt(35, 20));
    EXPECT_THAT(at("C"), IsAt(-25, -35));
}

TEST_F(Widgets, APanelWithoutALayoutGetsWidgetsThatWork) {
    RegisterComponents<BarePanel>();
    const Ref<BarePanel> panel = Show("components: {BarePanel: }")->Get<BarePanel>();
    RunFrames();
    EXPECT_TRUE(panel->volume && panel->widLock && panel->object().Get<DrawPanel>());
    EXPECT_FALSE(panel->camera);
    EXPECT_EQ(panel->lblCoins->text(), "lblCoins");
    // A tweener on a direct child would be one the panel waits for when it opens, so the made one
    // has to sit deeper.
    EXPECT_NE(panel->tweenPop->object().parent().get(), &panel->object());

    std::string clicks;
    panel->btnOk->onClick.Add([&] { clicks += "ok "; });
    panel->btnClose->onClick.Add([&] { clicks += "close"; });
    // Locate answers in pixels; the offset from the centre is doubled to get canvas units.
    for (const char* name : {"btnOk", "btnClose"}) Tap((*Touches::Locate(name) - OnScreen({})) * 2.f);
    EXPECT_EQ(clicks, "ok close");
}

TEST_F(Widgets, APanelOpensEvenWhenTheDefaultWidgetsAreDamaged) {
    RegisterComponents<BarePanel>();
    PutContent("templates/UI/Defaults.yaml", "");
    EXPECT_TRUE(Show("components: {BarePanel: }")->Get<BarePanel>());
    // The complaint has to name the file and line that asked for the widget as well as the damaged
    // defaults.
    EXPECT_THAT(TakeComplaints(), ElementsAre(testing::ContainsRegex("Shown1.yaml:1: .*UI/Defaults")));
}

// A panel waits for the tweeners on its root and its direct children: one that loops would never let it open.
TEST_F(Widgets, EveryFrameEndsItsOpeningInFullView) {
    for (const std::string& file : Package::List("templates/UI/Frames")) {
        SCOPED_TRACE(file);
        const Ref<Object> frame = Show("base: UI/Frames/" + std::filesystem::path(file).stem().string());
        // Long enough for an opening to finish; a tweener that still runs on the root or a direct
        // child fails the test. Deeper ones may loop.
        RunSeconds(0.35);
        for (const Ref<Tweener>& tweener : frame->GetAllBelow<Tweener>()) {
            const bool opens = &tweener->object() == frame.get() || tweener->object().parent() == frame;
            EXPECT_FALSE(opens && tweener->enabled()) << tweener->object().path();
        }
        EXPECT_EQ(frame->Get<DrawPanel>()->alpha(), 1);
        // Removes the frame before the next one is shown, so that each opens alone.
        frame->DestroyNow();
    }
}

TEST_F(Widgets, AListBeginsAtTheTopOfItsFramesBodyAndScrollsInsideIt) {
    Show(R"(
base: UI/Frames/Page
children:
  Body/List:
    base: UI/Pieces/List
    children:
      Rows/Row: {base: UI/Pieces/ListRow, row: {count: 20}}
)");
    RunSeconds(0.5);
    const auto topOf = [](Rect rect) { return rect.max().y * 960; };
    const float top = topOf(The<Widget>("Body")->worldRect());
    // The first row starts 12 units below the top of the body.
    EXPECT_NEAR(topOf(The<Widget>("Row")->worldRect()), top - 12, 1);

    Drag({0, -300}, {0, 300});
    RunSeconds(1);
    EXPECT_GT(topOf(The<Widget>("Row")->worldRect()), top + 400);
    // The rows have moved up past the body, but the clip of the list has not moved with them.
    EXPECT_NEAR(topOf(*The<DrawPanel>("List")->worldClip()), top, 1);
}

TEST_F(Widgets, EveryShippedTemplateLoadsAndDrawsWithoutComplaint) {
    for (const std::string& file : Package::List("templates/UI")) {
        // A file such as templates/UI/Frames/Page.yaml becomes UI/Frames/Page, the form that Load
        // expects.
        const std::string path = std::filesystem::path(file).lexically_relative("templates").replace_extension();
        if (path != "UI/Root") Templates::Load(path)->Instantiate(root);
    }
    RunFrames();
    EXPECT_GT(PaintedArea(), 0);
}

}  // namespace
