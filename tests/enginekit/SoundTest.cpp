// The sound switches, and the components that play sounds.
#include "KitTesting.h"
#include "engine/audio/Audio.h"
#include "engine/audio/Sounds.h"
#include "engine/input/Input.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/Touches.h"
#include "enginekit/sound/SoundPlayBGM.h"
#include "enginekit/sound/SoundPlayEvent.h"
#include "ui/kit/tweens/TweenLabelCounter.h"

namespace {

using namespace Zelkin;
using engine::Sounds::CurrentMusic;
using testing::ElementsAre;
using testing::HasSubstr;

struct Ear : engine::AudioBackend {
    // Notes only the name of each clip that starts, so the tests compare plain text in playing
    // order.
    void Play(engine::Id, std::shared_ptr<const engine::SoundClip> clip, float, bool, float) override {
        heard += clip->name + " ";
    }
    std::string heard;
};

struct KitSounds : KitTest {
    KitSounds() {
        PutContent("settings/Sounds.yaml", R"(
SFX: {items: {Click: , Coin: }}
BGM: {volume: 0.8, items: {Day: {clip: Boost, loop: true}, Night: {clip: Bump, loop: true}}})");
        // The audio system owns the backend from here on. The fixture keeps the plain pointer for
        // reading only and must not delete it.
        engine::Audio::Use(std::unique_ptr<Ear>(ear));
    }
    /// The clips that have started since the last call, one more frame included.
    std::string Heard() {
        RunFrames();
        return std::exchange(ear->heard, "");
    }
    Ref<Object> Widget(const std::string& fields, const std::string& others = "") {
        // The other components go on the same object as the SoundPlayUI, which is where it meets
        // its button or toggle.
        return Make("components: {Zelkin.SoundPlayUI: {target: {itemId: Click}, " + fields + "}, " + others + "}");
    }

    Ear* ear = new Ear;
    // The last argument marks an item as music.
    SoundItemInfo click{"SFX", "Click"}, day{"BGM", "Day", true}, night{"BGM", "Night", true};
};

TEST_F(KitSounds, APauseHoldsWhatIsPlaying) {
    SoundUtil::Play(day);
    EXPECT_EQ(Heard(), "Boost ");
    SoundUtil::Pause();
    // A paused sound still counts as playing. On Resume it is handed to the backend once more,
    // which is why its name is heard again.
    EXPECT_TRUE(SoundUtil::IsPlaying(day));
    EXPECT_EQ(Heard(), "");
    SoundUtil::Resume();
    EXPECT_EQ(Heard(), "Boost ");
}

TEST_F(KitSounds, MusicIsNeverRestartedAndTheSwitchesOnlyKeepNewSoundsOut) {
    SoundUtil::Play(day);
    // Music that is already playing is left to run on, so the second call starts nothing.
    SoundUtil::Play(day);
    SoundUtil::Play(click);
    EXPECT_EQ(Heard(), "Boost Click ");

    // The switches are read when a sound is about to start. The night music and the coin stay out,
    // but the day music goes on.
    SoundUtil::useBGM = SoundUtil::useSFX = false;
    SoundUtil::Play(night);
    SoundUtil::PlaySFX("Coin");
    EXPECT_EQ(Heard(), "");
    EXPECT_TRUE(SoundUtil::IsPlaying(day));

    SoundUtil::useBGM = true;
    SoundUtil::Play(night);
    EXPECT_EQ(Heard(), "Bump ");
    // Starting other music ended the music before it.
    EXPECT_FALSE(SoundUtil::IsPlaying("Day"));
    SoundUtil::Stop(day);
    EXPECT_FALSE(SoundUtil::IsPlayingMusic());
    EXPECT_TRUE(SoundUtil::HasAudio("SFX", "Coin"));
    EXPECT_FALSE(SoundUtil::HasAudio("BGM", "Coin") || SoundUtil::HasAudio("None", "Coin"));
    EXPECT_THAT(SoundUtil::GetCategoryNames(), ElementsAre("SFX", "BGM"));
    EXPECT_THAT(SoundUtil::GetCategoryItemIds("BGM"), ElementsAre("Day", "Night"));

    RestartSession();
    // The switches are static and would otherwise carry over, so a new session has to set them
    // back to on.
    EXPECT_TRUE(SoundUtil::useSFX);
}

TEST_F(KitSounds, ASingleSoundComesAtItsMomentOfTheObjectsLife) {
    // Made, first frame, off, on again.
    const std::map<std::string, std::string> stories{
        {"None", "...."}, {"OnAwake", "x..."}, {"OnStart", ".x.."}, {"OnActivate", "x..x"}, {"OnDeactivate", "..x."}};
    for (const auto& [trigger, story] : stories) {
        std::string told;
        auto listen = [&] {
            told += SoundUtil::IsPlaying(click) ? 'x' : '.';
            // Stops the sound after each look, so that an x means it started since the last one.
            SoundUtil::Stop(click);
        };
        Ref<Object> object =
            Make("components: {Zelkin.SoundPlaySingle: {target: {itemId: Click}, trigger: " + trigger + "}}");
        listen();
        RunFrames();
        listen();
        for (bool active : {false, true}) {
            object->SetActive(active);
            listen();
        }
        EXPECT_EQ(told, story) << trigger;
    }
}

TEST_F(KitSounds, ADisabledButtonIsSilentUnlessToldOtherwise) {
    Widget("", "Button: {}")->Send("OnClick");
    EXPECT_EQ(Heard(), "Click ");
    Widget("", "Button: {enabled: false}")->Send("OnClick");
    EXPECT_EQ(Heard(), "");
    // The flag drops the check of the button's enabled state, so the click sounds all the same.
    Widget("passCheckEnabled: true", "Button: {enabled: false}")->Send("OnClick");
    EXPECT_EQ(Heard(), "Click ");
}

TEST_F(KitSounds, RepeatedNoticesSoundOnceAndSelectionOnlyWithKeys) {
    for (auto [trigger, notice] : {std::pair{"OnPress", "OnPress"}, {"OnMouseOver", "OnHover"}}) {
        Ref<Object> widget = Widget(std::string("trigger: ") + trigger);
        // The repeated true is no change and stays silent. Only the two changes to true sound, so
        // letting go is silent too.
        for (bool state : {true, true, false, true}) widget->Send(notice, state);
        EXPECT_EQ(Heard(), "Click Click ") << trigger;
    }
    engine::Touches::Select(Widget("trigger: OnMouseOver"));
    // Being selected counts as hovering only once a key has been in use. The first widget was
    // selected before this key press and stays silent.
    engine::Input::Post({.kind = engine::InputEvent::Kind::keyDown, .key = engine::Key::down});
    EXPECT_EQ(Heard(), "");
    engine::Touches::Select(Widget("trigger: OnMouseOver"));
    EXPECT_EQ(Heard(), "Click ");
}

TEST_F(KitSounds, ChangesSoundAfterTheirDelayButNotTheFirstReport) {
    auto toggle = Widget("trigger: OnChange, checkChangedValue: true", "Toggle: {value: true}")->Get<engine::Toggle>();
    RunSeconds(0.2);
    toggle->SetValue(false);
    RunSeconds(0.2);
    toggle->SetValue(true);
    // The object is destroyed before anything has sounded. The Click that still comes 0.1 seconds
    // later shows that a delayed sound does not need its widget any more.
    toggle->object().DestroyNow();
    EXPECT_EQ(Heard(), "");
    RunSeconds(0.1);
    EXPECT_EQ(Heard(), "Click ");

    Widget("trigger: OnChange, eventDelay: 0", "Label: {}, Zelkin.TweenLabelCounter: {uiLabel: ., to: 3, delay: 0.1}");
    RunSeconds(2);
    // Without the check for a changed value and without a delay, counting up to 3 gives three
    // sounds.
    EXPECT_EQ(Heard(), "Click Click Click ");
}

TEST_F(KitSounds, ACountSoundsOnceAtItsEndWhicheverWayItGoes) {
    for (std::string count : {"from: 0, to: 3", "from: 3, to: 0", "from: 0, to: 5000"}) {
        Widget("trigger: OnChange, checkChangedValue: true",
               "Label: {}, Zelkin.TweenLabelCounter: {uiLabel: ., duration: 1, " + count + "}");
        RunSeconds(0.6);
        // The count is still under way at 0.6 of its one second, and no intermediate number may
        // sound, be it 3 steps or 5000.
        EXPECT_EQ(Heard(), "") << count;
        RunSeconds(1);
        EXPECT_EQ(Heard(), "Click ") << count;
    }
}

NAMED_ENUM(Mood, day, night, dusk);

template <class T>
Ref<T> Table(std::vector<SoundItemEntry> items) {
    Ref<Object> object = Object::Create("Table");
    // Switched off while it is filled, because the component reads its items when the object
    // becomes active.
    object->SetActive(false);
    Ref<T> table = object->Add<T>();
    table->items = std::move(items);
    return table;
}

TEST_F(KitSounds, TablesPlayByKeyAndByEvent) {
    // Keys are stored as text and converted to the key type of the table, here to int.
    auto numbered = Table<SoundPlayMultiBase<int>>({{"7", click}, {"8", click}});
    numbered->object().SetActive(true);
    numbered->UpdateInfo(8, SoundItemInfo{"SFX", "Coin"});
    // Updates only a key that is in the table. 9 is not, so nothing is added and playing it is
    // silent.
    numbered->UpdateInfo(9, click);
    for (int key : {7, 8, 9}) numbered->Play(key);
    EXPECT_EQ(Heard(), "Click Coin ");

    Table<SoundPlayEvent<Mood>>({{"night", click}})->object().SetActive(true);
    // Both events are sent but only night has an entry, so one sound is heard.
    for (Mood mood : {Mood::day, Mood::night}) EventBusSystem::EventBus::Dispatch(mood);
    EXPECT_EQ(Heard(), "Click ");

    // Faulty tables are reported when they become active: a key given twice, and a name that the
    // enum does not have.
    Table<SoundPlayEvent<Mood>>({{"day", click}, {"day", click}})->object().SetActive(true);
    Table<SoundPlayEvent<Mood>>({{"noon", click}})->object().SetActive(true);
    EXPECT_THAT(TakeComplaints(), ElementsAre(HasSubstr("two sounds for 'day'"), HasSubstr("'noon'")));
}

TEST_F(KitSounds, AScenesMusicStartsByItselfAndFadesUnderTheNext) {
    // An index past the end or before the start plays nothing. Only 1 points to an entry, Night.
    for (int index : {2, -1, 1}) {
        auto music = Table<SoundPlayBGM<Mood>>({{"day", day}, {"night", night}});
        music->autoPlay = true;
        music->autoPlayTargetIndex = index;
        music->fadeOut = 1;
        music->object().SetActive(true);
        EXPECT_EQ(CurrentMusic(), index == 1 ? "Night" : "");
    }
    // Night is playing already and is not restarted, Day starts, and dusk has no entry and changes
    // nothing.
    for (Mood mood : {Mood::night, Mood::day, Mood::dusk}) SoundPlayBGM<Mood>::instance()->Play(mood);
    EXPECT_EQ(Heard(), "Bump Boost ");
    // Night fades for a second, so just after the change both are still playing.
    EXPECT_TRUE(SoundUtil::IsPlaying("Night") && SoundUtil::IsPlaying(day));
}

TEST_F(KitSounds, AVolumeChangerLowersItsCategoryWhileEnabled) {
    // Returns the category's volume with the changer on and again after it is switched off, to
    // show that the old value comes back.
    auto volumes = [&](const std::string& check) {
        Ref<Object> changer = Make(
            "components: {Zelkin.SoundVolumeChanger: {target: {categoryName: BGM, itemId: Day, isMusic: true}, "
            "checkItemId: " +
            check + "}}");
        float during = engine::Sounds::CategoryVolume("BGM");
        changer->SetActive(false);
        return std::array{during, engine::Sounds::CategoryVolume("BGM")};
    };
    EXPECT_THAT(volumes("false"), ElementsAre(0.3f, 0.8f));
    // With checkItemId the volume is lowered only while the item itself is playing. Day is silent
    // here, so 0.8 stays until it is played below.
    EXPECT_THAT(volumes("true"), ElementsAre(0.8f, 0.8f));
    SoundUtil::Play(day);
    EXPECT_THAT(volumes("true"), ElementsAre(0.3f, 0.8f));
    engine::Sounds::SetCategoryVolume("BGM", 0);
    // A volume of 0 is not raised to the changer's 0.3, and it is still 0 afterwards.
    EXPECT_THAT(volumes("false"), ElementsAre(0, 0));
}

}  // namespace
