/*
 * Checks two ways from stored state to the screen: bindings that carry a keyed value into widgets,
 * and the settings that choose the language of texts and fonts. In the first group the fixture's
 * own DataContext is put behind the static DataContext::context, Provide registers a value under a
 * key, Show builds widgets that name that key, and SetData then drives the change; one test takes
 * its flag from the GameData singleton instead. The second group keeps apart three states that can
 * differ: the device's language, the stored code and the language applied at the moment.
 */
#include "KitTesting.h"
#include "engine/platform/Device.h"
#include "engine/render/Font.h"
#include "engine/ui/Localization.h"
#include "flow/cloud/GameData.h"
#include "storage/EncryptedPrefs.h"
#include "ui/kit/binding/BindUILabel.h"
#include "ui/kit/binding/BindUIProgressBar.h"
#include "ui/kit/binding/BindUISprite.h"
#include "ui/kit/binding/BindingInfos.h"
#include "ui/kit/binding/FlagBindings.h"
#include "ui/kit/language/LanguageSelector.h"
#include "ui/kit/language/LanguageSettings.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using Zelkin::DataContext;

class Binding : public KitTest {
protected:
    Binding() {
        // Tab-separated table: the first row names the languages, and the text under @COINS takes
        // the bound value at {0}. It has to be in place before the texts are marked as not loaded,
        // so that a later load finds it.
        PutContent("l10n", "KEY\ten\tko\n@COINS\t{0} coins\t코인 {0}개\n");
        engine::Localization::MarkNotLoaded();
        DataContext::context = &data;
    }

    // Every call makes a new provider, even for a key that already has one. With updates on, a
    // label bound to the key hears of the new value; with it off, the label stays with the
    // provider it knew.
    void Provide(const std::string& key, Value value, bool updates = true) {
        data.AddData(key, std::make_shared<Zelkin::PropertyData>(value), updates);
    }
    // The label starts with the text "none", so a test can tell that nothing has been applied yet.
    // Further components in more land beside the binding, on the same object.
    Ref<Object> ShowLabel(const std::string& binding, const std::string& more = "") {
        return Show("components: {Label: {text: none}, Zelkin.BindUILabel: {dataTypeKey: N, uiLabel: ., " + binding +
                    "}, " + more + "}");
    }
    static std::string TextOf(Ref<Object> object) { return object->Get<engine::Label>()->text(); }

    DataContext data;
};

// The first report reads ">True" because the property holds an empty value until it is set,
// although typedValue() already reads that as false. Setting true a second time changes nothing
// and is not reported.
TEST_F(Binding, AProviderTellsOfChangesOnly) {
    Zelkin::PropertyDataOf<bool> flag;
    Lines heard;
    flag.Subscribe(
        [&](const Value& now, const Value& before) { heard.push_back(before.AsText() + ">" + now.AsText()); });
    EXPECT_FALSE(flag.typedValue());
    for (bool value : {true, true, false}) flag.SetTypedValue(value);
    EXPECT_THAT(heard, ElementsAre(">True", "True>False"));
}

TEST_F(Binding, TheGamesOwnFlagsSwitchWidgets) {
    GameData& game = GameData::instance();
    // Each property that is declared for bindings must have a provider in the game's data,
    // otherwise a widget bound to it would wait without end.
    for (const auto& info : Zelkin::BindingInfos::instance().properties) EXPECT_TRUE(game.GetData(info.name));
    EXPECT_EQ(Zelkin::BindingInfos::instance()["NO_ADS"]->type, Zelkin::BindingFieldType::Bool);
    // Names are matched by case, so the lower-case spelling finds nothing and gives null.
    EXPECT_EQ(Zelkin::BindingInfos::instance()["no_ads"], nullptr);

    // Four kinds of reaction to one flag: the reversed ones are on while it is false, and
    // toggleActive shows or hides the whole button where the default only enables or disables it.
    Show(R"(
components:
  Zelkin.BindObjectToggle: {dataTypeKey: NO_ADS, go: Offer, reversed: true}
  Zelkin.BindUIButton: {dataTypeKey: NO_ADS, uiButton: Buy, reversed: true}
  Zelkin.BindUIButton#2: {dataTypeKey: NO_ADS, uiButton: Thanks, controlType: toggleActive}
  Zelkin.BindUIToggle: {dataTypeKey: NO_ADS, uiToggle: Owned}
children: {Offer: , Buy: {base: UI/Button}, Thanks: {base: UI/Button}, Owned: {base: UI/Toggle}}
)");
    // The flag goes there and back, because a binding that reacted to one direction only would
    // pass with two values.
    for (bool noAds : {false, true, false}) {
        game.ToggleNoAds(noAds);
        EXPECT_EQ(root->FindBelow("Offer")->activeSelf(), !noAds);
        EXPECT_EQ(The<engine::Button>("Buy")->enabled(), !noAds);
        EXPECT_EQ(root->FindBelow("Thanks")->activeSelf(), noAds);
        EXPECT_EQ(The<engine::Toggle>("Owned")->value(), noAds);
    }
}

TEST_F(Binding, ABindingWaitsForItsContextAndItsKey) {
    // The context is taken away before the label is built, so the binding has to look for it again
    // in later frames, and after that for the key, which is still absent when the context returns.
    DataContext::context = nullptr;
    const Ref<Object> label = ShowLabel("");
    int applied = 0;
    label->Get<Zelkin::DataSetter>()->onChanged().AddListener([&] { ++applied; });
    RunFrames(2);
    DataContext::context = &data;
    RunFrames(2);
    // A change of language makes a binding write its text anew. Without a value there is nothing
    // to write, so the label must keep "none".
    engine::Localization::SetLanguage("ko");
    EXPECT_EQ(TextOf(label), "none");

    Provide("N", 7);
    RunFrames();
    EXPECT_EQ(TextOf(label), "7");
    Provide("N", 8);
    Provide("N", 9, false);  // another provider, which the label does not know
    // This reaches the provider holding 9, which replaced the label's own without notice. Only 7
    // and 8 were applied, hence the count of 2 below.
    data.SetData("N", 10);
    EXPECT_EQ(TextOf(label), "8");
    EXPECT_EQ(applied, 2);
}

TEST_F(Binding, ADisabledBindingCatchesUpUnlessItStaysLive) {
    Provide("N", 1);
    // Both labels are bound to the same key and differ in keepLiveOnDisabled: the plain one skips
    // the change to 2 while it is inactive and fetches it on activation, the live one follows at
    // once.
    const Ref<Object> plain = ShowLabel("format: '@COINS'"), live = ShowLabel("keepLiveOnDisabled: true");
    plain->SetActive(false);
    live->SetActive(false);
    data.SetData("N", 2);
    EXPECT_EQ(TextOf(plain), "1 coins");
    EXPECT_EQ(TextOf(live), "2");
    plain->SetActive(true);
    EXPECT_EQ(TextOf(plain), "2 coins");
    // The format is a key into the table, so the same 2 must be put into the Korean text without
    // any change of data.
    engine::Localization::SetLanguage("ko");
    EXPECT_EQ(TextOf(plain), "코인 2개");

    // After the live label is destroyed its provider still exists and changes once more. There is
    // no expectation, as reaching the dead label would be the failure.
    live->DestroyNow();
    data.SetData("N", 3);
}

// A text that cannot be read as a flag switches the lamp off, as false would, and leaves exactly
// one complaint.
TEST_F(Binding, WhatIsNoFlagWarnsAndCountsAsFalse) {
    Provide("N", "perhaps");
    Show("components: {Zelkin.BindObjectToggle: {dataTypeKey: N, go: Lamp}}\nchildren: {Lamp: }");
    EXPECT_FALSE(root->FindBelow("Lamp")->activeSelf());
    EXPECT_THAT(TakeComplaints(), ElementsAre(HasSubstr("Couldn't convert new value 'perhaps' to type 'bool'")));
}

// At 100 per second the way from 500 to 1500 would take 10 seconds and is cut to about 2. The 10
// from 1500 to 1490 would take 0.1 and is stretched, as it is still under way after 0.15. The 100
// to 1390 lies within the limits and takes its 1 second. The first value, 500, appears without
// counting.
TEST_F(Binding, ACountTakesAsLongAsItsWayWithinLimits) {
    Provide("N", 500);
    const Ref<Object> label = ShowLabel("tweenLabel: ., amountPerDuration: 100", "Zelkin.TweenLabelCounter: ");
    EXPECT_EQ(TextOf(label), "500");
    for (auto [goal, seconds] : {std::pair(1500, 2.1f), {1490, 0.3f}, {1390, 1.f}}) {
        data.SetData("N", goal);
        RunSeconds(seconds / 2);
        EXPECT_NE(TextOf(label), std::to_string(goal));
        // The extra 0.05 seconds allow for the frames by which a count may end late.
        RunSeconds(seconds / 2 + 0.05);
        EXPECT_EQ(TextOf(label), std::to_string(goal));
    }
}

TEST_F(Binding, ABarJumpsOrGlides) {
    Provide("N", 0.25f);
    const auto show = [&](const std::string& binding, const std::string& more) {
        return Show("components: {ProgressBar: , Zelkin.BindUIProgressBar: {dataTypeKey: N, uiProgress: ., " + binding +
                    "}, " + more + "}")
            ->Get<engine::ProgressBar>();
    };
    const auto rest = show("reversed: true", ""), gliding = show("tweenProgress: .", "Zelkin.TweenProgressBar: ");
    RunFrames(2);
    EXPECT_EQ(rest->value(), 0.75f);
    EXPECT_EQ(gliding->value(), 0.25f);
    // A value of 3 is cut to 1, the full bar. The reversed bar jumps to 1 - 1 = 0, while the
    // gliding one is halfway from 0.25 to 1 after half a second: 0.25 + 0.75 / 2 = 0.625.
    data.SetData("N", 3);
    RunSeconds(0.5);
    EXPECT_EQ(rest->value(), 0);
    EXPECT_NEAR(gliding->value(), 0.625f, 0.02f);
}

TEST_F(Binding, ASpriteIsNamedByItsFormat) {
    Provide("N", "Coin");
    const Ref<Object> icon = Show(
        "components: {Sprite: , Zelkin.BindUISprite: {dataTypeKey: N, uiSprite: ., isNumeric: false, format: "
        "'Icon_{0}'}}");
    // The format would make this "Icon_Unheard", yet the widget must go on showing the coin.
    data.SetData("N", "Unheard");
    EXPECT_EQ(icon->Get<engine::Sprite>()->spriteName(), "Icon_Coin");

    const auto binding = icon->Get<Zelkin::BindUISprite>();
    // While isNumeric is off the value goes in as text, and the pattern 00 has no effect on the 7.
    // With it on, even the text "7" is read as a number and padded to "07". An empty format gives
    // the value itself.
    EXPECT_EQ(binding->GetSpriteName(7, "car{0:00}"), "car7");
    binding->isNumeric = true;
    EXPECT_EQ(binding->GetSpriteName("7", "car{0:00}"), "car07");
    EXPECT_EQ(binding->GetSpriteName("plain", ""), "plain");
}

TEST_F(Binding, ASpanMakesRoomForABannerByItsFlag) {
    Provide("N", false);
    const Ref<Object> span =
        Show("components: {Zelkin.UISpan: {isBannerLocation: true}, Zelkin.BindUISpan: {dataTypeKey: N, uiSpan: .}}");
    // Taken while the flag is false, as the position to compare with; only the flag changes
    // afterwards.
    const Vec3 without = span->localPosition();
    data.SetData("N", true);
    EXPECT_NE(span->localPosition(), without);
}

// Works on the static language settings, where applying a language and storing its code are
// separate steps.
class Languages : public KitTest {
protected:
    using Settings = Zelkin::LanguageSettings;

    /// The language of the texts, and the font of the headings.
    static std::string InUse() {
        return engine::Localization::language() + " " + engine::UiFonts::Get(engine::FontRole::header)->name();
    }
};

TEST_F(Languages, TheDevicesIsStoredAndThenTheStoredOneCounts) {
    // Nothing is stored yet, so Init takes the device's language, applies it and stores it.
    engine::Device::Get().language = "ko";
    Settings::Init();
    EXPECT_EQ(Settings::GetLanguageCode(), "ko");
    EXPECT_EQ(InUse(), "ko Korean/HeaderKo");

    Settings::Apply("en");
    Settings::SetLanguageCode("ko");
    EXPECT_EQ(InUse(), "en Header") << "the stored code is not applied again";
    // Written straight to the preferences, past the settings. With "ko" applied and "ko" on the
    // device, only the stored code can bring "en" back on Init.
    Zelkin::EncryptedPrefs::SetString("_LANGUAGE", "en");
    Settings::Apply("ko");
    Settings::Init();
    EXPECT_EQ(InUse(), "en Header");
}

TEST_F(Languages, FontsAndTextsEachFallBackOnTheirFirst) {
    // The new language has fonts but no column of texts, so its texts fall back on English while
    // its own font is used. The code "yy" is in neither list, so both fall back on the first
    // language.
    Settings::instance().settings.push_back({"xx", "Normal", "Normal", "Normal"});
    EXPECT_THAT(Settings::GetLanguageCodes(), ElementsAre("en", "ko", "xx"));
    for (auto [code, expected] : {std::pair("xx", "en Normal"), {"yy", "en Header"}}) {
        // Korean comes first each time, so that falling back on English shows as a change.
        Settings::Apply("ko");
        Settings::SetLanguageCode(code);
        EXPECT_EQ(InUse(), expected);
    }
}

// Init adds the selector's listener behind those the button already has and replaces none of them.
// A tap therefore runs the earlier one first and then hands the selector's code to the callback.
TEST_F(Languages, ASelectorComesAfterWhatItsButtonDidBefore) {
    const Ref<Object> button = Show("base: UI/Button\ncomponents: {Zelkin.LanguageSelector: {btn: ., language: ko}}");
    Lines heard;
    button->Get<engine::Button>()->onClick.Add([&] { heard.push_back("earlier"); });
    button->Get<Zelkin::LanguageSelector>()->Init([&](const std::string& code) { heard.push_back(code); });
    Tap();
    EXPECT_THAT(heard, ElementsAre("earlier", "ko"));
}

}  // namespace
