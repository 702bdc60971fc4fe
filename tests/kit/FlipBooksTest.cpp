/*
 * Plays flip books of sprites and checks which page shows at a given time. Book makes one for
 * widgets and FlatBook one for sprites in the world; the test then lets time run and looks at the
 * picture and at the number of finished passes. Most times are picked to fall in the middle of a
 * page, so that a frame more or less does not matter. Flashes and sprites measured in pixels are
 * checked at the end.
 */
#include "PartsStage.h"
#include "ui/kit/sprites/SpriteAnimation.h"
#include "ui/kit/sprites/SpriteFlash.h"
#include "ui/kit/sprites/SpriteObject.h"
#include "ui/kit/sprites/UISpriteAnimation2.h"
#include "ui/kit/sprites/UISpriteAnimationEx.h"

namespace {

using Zelkin::SpriteAnimation;
using Zelkin::UISpriteAnimationEx;

// A frame lasts a sixtieth of a second.
struct FlipBooks : PartsStage {
    // Three pages, of which the second can be given another duration. Every book made here counts
    // its passes into the same field, so a test with several books sees their sum.
    Ref<UISpriteAnimationEx> Book(const std::string& fields, const std::string& secondDuration = "0.2") {
        const auto book = With<UISpriteAnimationEx>(
            "Sprite: {size: 10}, Zelkin.UISpriteAnimationEx: {sprTarget: ., " + fields +
            ", frames: [{frame: Icon_Coin, duration: 0.1}, {frame: Icon_Gem, duration: " + secondDuration +
            "}, {frame: Icon_Star, duration: 0.1}]}");
        book->onComplete.Add([this] { ++passes; });
        return book;
    }
    // Two pages at 10 a second, so a pass takes 0.2 seconds. Components in before are created
    // ahead of the animation.
    Ref<SpriteAnimation> FlatBook(const std::string& fields, const std::string& before = "") {
        return InWorld<SpriteAnimation>(before + "SpriteRenderer: , Zelkin.SpriteAnimation: {sprTarget: ., fps: 10, " +
                                        fields + ", frames: [{frame: Sprites/Icon_Coin}, {frame: Sprites/Icon_Gem}]}");
    }

    int passes = 0;
};

TEST_F(FlipBooks, ALongFrameTurnsSeveralPagesAndReportsEveryPass) {
    // 225 * 2 = 450 pages a second make 7.5 in one frame. Seven steps over three pages end on the
    // second and pass the end twice, and the half page left over is kept in deltaTime for the next
    // frame. Playing also gives the widget the sprite's own size, 256 in place of 10.
    const auto book = Book("fps: 225, speed: 2");  // seven and a half pages a frame
    RunFrames();
    EXPECT_EQ(SpriteOf(book), "Icon_Gem");
    EXPECT_EQ(passes, 2);
    EXPECT_NEAR(book->deltaTime / book->frameTime, 0.5, 0.01);
    EXPECT_EQ(book->sprTarget->size(), Vec2(256));
}

TEST_F(FlipBooks, ASinglePassKeepsEachFramesTimeAndEndsOnTheLast) {
    // Half the speed doubles the durations to 0.2, 0.4 and 0.2 seconds. The looks at 0.1, 0.3, 0.5
    // and so on fall inside the pages, and from 0.8 on the last one simply stays.
    const auto book = Book("useLoop: false, useFrameDuration: true, speed: 0.5");
    for (const char* name : {"Icon_Coin", "Icon_Gem", "Icon_Gem", "Icon_Star", "Icon_Star", "Icon_Star"}) {
        RunSeconds(0.1);
        EXPECT_EQ(SpriteOf(book), name);
        RunSeconds(0.1);
    }
    EXPECT_EQ(passes, 1);
    EXPECT_FALSE(book->isPlaying());
}

TEST_F(FlipBooks, AFrameWithoutTimeDoesNotStep) {
    // Three ways to have no time: a page that lasts 0, a speed of 0 and a rate of 0. Each must
    // leave the book where it is, without dividing by zero or turning pages for ever.
    const auto stuck = Book("useFrameDuration: true", "0"), still = Book("speed: 0"), slow = Book("fps: 30");
    slow->SetFramesPerSecond(0);
    RunSeconds(1);
    EXPECT_EQ(SpriteOf(stuck), "Icon_Gem");
    EXPECT_EQ(passes, 0);

    // The second it stood still is not made up for: it goes on from the first page and is on the
    // next after three frames.
    still->SetAnimationSpeed(1);
    RunFrames(3);
    EXPECT_EQ(SpriteOf(still), "Icon_Gem");
}

TEST_F(FlipBooks, ANewPrefixPlaysItsSpritesAndOneWithoutAnyHarmsNobody) {
    const auto book = Book("playOnAwake: false");
    // Pages count from 0, so 2 is the star. Stopping there leaves the widget at its size of 10.
    book->GotoAndStop(2);
    book->SetNamePrefix("");
    EXPECT_EQ(SpriteOf(book), "Icon_Star");
    EXPECT_EQ(book->sprTarget->size(), Vec2(10));
    EXPECT_FALSE(book->isPlaying());

    book->SetNamePrefix("Icon_Booster");
    EXPECT_EQ(book->totalFrames(), 3);
    EXPECT_EQ(SpriteOf(book), "Icon_Booster01");
    EXPECT_TRUE(book->isPlaying());

    // The prefix changes from within the report of a finished pass, to one that is expected to
    // match no sprite. From then on the book turns no pages, so passes stays 1, and GotoAndStop(7)
    // leaves the last picture.
    book->onComplete.Add([&] { book->SetNamePrefix("NoSuch"); });
    RunSeconds(0.5);
    book->GotoAndStop(7);
    EXPECT_EQ(SpriteOf(book), "Icon_Booster03");
    EXPECT_EQ(passes, 1);
}

TEST_F(FlipBooks, ItOutlivesItsTarget) {
    const auto book = Book("fps: 10");
    // Three pages at 10 a second take 0.3 seconds, and the pass must be reported although there is
    // no widget left to show it.
    book->sprTarget->DestroyNow();
    RunSeconds(0.35);
    EXPECT_EQ(passes, 1);
}

TEST_F(FlipBooks, ThePlainOneKeepsRealTime) {
    // With time at a standstill the two kinds differ: UISpriteAnimation2 plays on, the other book
    // stays on its first page.
    engine::Time::SetScale(0);
    const auto scaled = Book("fps: 10");
    const auto plain = With<Zelkin::UISpriteAnimation2>(
        "Sprite: , Zelkin.UISpriteAnimation2: {namePrefix: Icon_Plimbo, framesPerSecond: 10, useLoop: false}");
    // The first pass is followed by another through Resume. The second drops the listeners from
    // inside a listener, so nothing resumes the book again.
    plain->onComplete.Add([&] { ++passes < 2 ? plain->Resume() : plain->ClearEventHandles(); });
    RunSeconds(1);
    EXPECT_EQ(passes, 2);
    EXPECT_EQ(SpriteOf(plain), "Icon_PlimboSad");
    EXPECT_EQ(SpriteOf(scaled), "Icon_Coin");
    plain->ResetToBeginning();
    EXPECT_NE(SpriteOf(plain), "Icon_PlimboSad");
}

TEST_F(FlipBooks, AFlatOneStopsAtResetAndMayBeDisposedOfByItsListener) {
    const auto book = FlatBook("useLoop: true");
    RunSeconds(0.15);
    EXPECT_EQ(book->target()->sprite, book->frames[1].frame);
    // Reset goes back to the first page and also stops, so after another 0.15 seconds the second
    // page must not have come.
    book->Reset();
    RunSeconds(0.15);
    EXPECT_EQ(book->target()->sprite, book->frames[0].frame);

    const auto other = InWorld<engine::SpriteRenderer>("SpriteRenderer: , Zelkin.SpriteObject: ");
    book->sprTarget = other;
    // The first Dispose, called from the listener, destroys the target, which sits on another
    // object, and the book outlives it. The second call finds no target and takes the book itself.
    book->onComplete.Add([&] { book->Dispose(); });
    book->Play();
    RunSeconds(0.3);
    EXPECT_FALSE(other);
    EXPECT_FALSE(book->ready());
    book->Dispose();
    EXPECT_FALSE(book);
}

TEST_F(FlipBooks, ARandomPlayHidesBetweenPlaysWhicheverIsCreatedFirst) {
    const std::string random =
        "Zelkin.SpriteAnimationRandomPlay: {anim: ., disableOnEnd: true, delayRangeMin: 0.35, delayRangeMax: 0.4";
    // The looks come at 0.1, 0.3, 0.5 and 0.7 seconds. This one plays from 0 to 0.2, hides for
    // 0.35 to 0.4 and plays again from 0.6 at the latest, which gives "#..#". The other starts at
    // 0.2 and would not return before 0.75, which gives ".#..".
    const auto atOnce = FlatBook("useLoop: false, playOnAwake: false", random + "}, ");
    const auto late = FlatBook("useLoop: false", random + ", startDelay: 0.2}, ");
    std::string first, second;
    for (int i = 0; i < 4; ++i) {
        RunSeconds(0.1);
        first += atOnce->isRunning() && atOnce->isPlaying() ? '#' : '.';
        second += late->isRunning() && late->isPlaying() ? '#' : '.';
        RunSeconds(0.1);
    }
    EXPECT_EQ(first, "#..#");
    EXPECT_EQ(second, ".#..");
}

TEST_F(FlipBooks, AFlashBeginsAgainAtFullStrengthAndNeverStays) {
    const auto flash = InWorld<Zelkin::SpriteFlash>("SpriteRenderer: , Zelkin.SpriteFlash: {duration: 1}");
    auto& floats = flash->object().Get<engine::SpriteRenderer>()->sharedMaterial->values.floats;
    RunFrames();
    flash->Flash();
    // The strength falls evenly from 1 to 0 within the duration, so 0.3 is left after 0.7 seconds.
    // The second flash starts from 1 again and has 0.5 left after half a second.
    RunSeconds(0.7);
    EXPECT_NEAR(floats.at("_FlashAmount"), 0.3, 0.04);
    flash->Flash();
    RunSeconds(0.5);
    EXPECT_NEAR(floats.at("_FlashAmount"), 0.5, 0.04);
    RunSeconds(0.6);
    EXPECT_EQ(floats.at("_FlashAmount"), 0);

    flash->Flash();
    // Switching the object off breaks the flash off halfway, and the sprite must not come back
    // still tinted.
    flash->object().SetActive(false);
    flash->object().SetActive(true);
    RunSeconds(1.1);
    EXPECT_EQ(floats.at("_FlashAmount"), 0);
}

TEST_F(FlipBooks, ASpriteObjectCountsInPixels) {
    const auto coin = InWorld<Zelkin::SpriteObject>(
        "SpriteRenderer: {sprite: {texture: Sprites/Icon_Coin, pixelsPerUnit: 64}}, Zelkin.SpriteObject: ");
    // A radius of 16 pixels makes a size of 32, which is 32 / 64 = 0.5 units. unitSize stays that
    // of the whole picture, 256 / 64 = 4. Positions go the other way: 2 units are 128 pixels.
    coin->SetRadius(16);
    coin->SetPosition({2, -1, 0});
    EXPECT_EQ(coin->size(), 32);
    EXPECT_EQ(coin->unitSize, Vec2(4));
    EXPECT_EQ(coin->sprite->bounds().size(), Vec3(0.5, 0.5, 0));
    EXPECT_EQ(Vec2(coin->x(), coin->y()), Vec2(128, -64));
}

}  // namespace
