#include "Boot.h"
#include "core/ciphers/ConvertUtil.h"
#include "engine/object/Scene.h"
#include "engine/platform/Device.h"
#include "engine/platform/Files.h"
#include "engine/platform/MemoryFolder.h"
#include "engine/ui/Picture.h"
#include "flow/downloads/GameDownloads.h"
#include "support/LocalServer.h"
#include "support/Testing.h"
#include "ui/common/CommonErrorPanel.h"

using engine::Image;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
namespace Files = engine::Files;
namespace Library = Zelkin::RequestUtil;

namespace {

class Downloads : public testing::Test {
protected:
    Downloads() { Boot(); }

    std::string Answer() {
        RunUntil([&] { return !said.empty(); });
        return std::exchange(said, {}).at(0);
    }

    /// Waits for the next error panel.
    Ref<CommonErrorPanel> Panel() {
        RunFrames(3);  // the last one closes
        RunUntil([] { return !OpenPanels().empty(); });
        return OpenPanels().at(0);
    }
    static std::vector<Ref<CommonErrorPanel>> OpenPanels() { return engine::Scene::FindComponents<CommonErrorPanel>(); }

    LocalServer server;
    std::vector<std::string> said;
    Library::OnText onText = [this](const std::optional<std::string>& text) { said.push_back(text.value_or("none")); };
    RequestUtil::OnError onError = [this](TYPE_ERROR_MSG type) { said.push_back(engine::EnumName(type)); };

    const Image picture{3, 2, Color{1, 0, 0, 1}};
    Ref<engine::Picture> widget = Object::Create("Face")->Add<engine::Picture>();
};

}  // namespace

TEST_F(Downloads, CachePaths) {
    const std::string digest = "0cc175b9c0f1b6a831c399e269772661";
    EXPECT_EQ(Library::GetCacheFilepath("a"), "/memory/" + digest);
    EXPECT_EQ(Library::GetCacheFilepath("a", "cache"), "cache/" + digest);
    EXPECT_EQ(Library::GetCacheFilepath("a", "cache/"), "cache/" + digest);
    EXPECT_EQ(RequestUtil::GetCacheFilepath("a"), "res/" + digest);
}

TEST_F(Downloads, ATextIsFetchedOnceAndAFailureIsNotKept) {
    std::string url = server.Serve("/list", {{404, "gone"}, {200, "first"}, {200, "second"}});
    for (const char* expected : {"none", "first"}) {
        EXPECT_FALSE(Library::IsCached(url));
        Library::Text(url, onText);
        EXPECT_EQ(Answer(), expected);
    }
    Library::Text(url, onText);
    EXPECT_THAT(std::exchange(said, {}), ElementsAre("first"));
    Library::Text(url, "", onText);
    EXPECT_EQ(Answer(), "second");
}

TEST_F(Downloads, OneCallPostsAFormOrFetchesBytesAndFailureIsNone) {
    engine::WebForm form;
    form.AddField("pid", "coins");
    Library::OnJson onJson = [&](const std::optional<Dict>& json) { onText(json ? (*json)["a"].AsText() : "none"); };
    const std::string api = server.Serve("/api", {{200, R"({"a":7})"}, {200, R"({"error":"1"})"}, {503}});
    for (const char* expected : {"7", "none", "none"}) {
        Library::Api(api, form, {{"X-Key", "k"}}, onJson);
        EXPECT_EQ(Answer(), expected);
    }
    EXPECT_THAT(server.heard().at(0).head, HasSubstr("X-Key: k"));
    EXPECT_THAT(server.heard().at(0).body, testing::StartsWith("pid=coins&ZRI="));

    const std::string plain =
        server.Serve("/plain", {{200, R"({"a":1})"}, {200, ConvertUtil::EncryptData(R"({"a":2})", {}, false)}});
    Library::Api(plain, form, onJson);
    EXPECT_EQ(Answer(), "1");
    Library::Api(plain, form, true, onJson);
    EXPECT_EQ(Answer(), "2");

    const std::string archive = server.Serve("/race.zip", {{200, " \n"}, {404}});
    for (const char* expected : {" \n", "none"}) {
        Library::Byte(archive, onText);
        EXPECT_EQ(Answer(), expected);
    }
    EXPECT_THAT(TakeComplaints(), Contains("500: RequestUtil.Byte: internal onFailure"));
}

TEST_F(Downloads, ACacheThatCannotBeWrittenCostsNoAnswer) {
    auto folder = std::make_unique<engine::MemoryFolder>();
    folder->failure = "No space left on device";
    Files::Use(std::move(folder));
    Library::Text(server.Serve("/list", {{200, "text"}}), onText);
    EXPECT_EQ(Answer(), "text");
    RequestUtil::Texture(server.Serve("/face", {{200, picture.EncodePng()}}), widget, [&] { onText("shown"); });
    EXPECT_EQ(Answer(), "shown");
    EXPECT_TRUE(widget->texture);
}

TEST_F(Downloads, OnlyFilesOfTheWritableFolderStandInForAnAddress) {
    Files::Write("list.txt", "mine");
    Library::Text("list.txt", onText);
    EXPECT_EQ(Answer(), "mine");
    WriteFile(ScratchFolder() / "secret", "not mine");
    Library::Text(ScratchFolder() / "secret", onText);
    EXPECT_EQ(Answer(), "none");
}

TEST_F(Downloads, ADamagedCachedPictureIsFetchedAgain) {
    std::string url = server.Serve("/face", {{200, picture.EncodePng()}});
    Library::OnShown onShown = [&](bool isShown) { onText(isShown ? "done" : "failed"); };
    const std::pair<std::string, Action> layers[] = {
        {Library::GetCacheFilepath(url), [&] { Library::Texture(url, widget, onShown); }},
        {RequestUtil::GetCacheFilepath(url), [&] { RequestUtil::Texture(url, widget, [&] { onText("done"); }); }},
    };
    for (const auto& [cachePath, show] : layers) {
        Files::Write(cachePath, picture.EncodePng().substr(0, 40));
        show();
        EXPECT_FALSE(Files::Exists(cachePath));
        EXPECT_EQ(Answer(), "done");
        EXPECT_EQ(std::exchange(widget->texture, {})->image(), picture);

        show();
        EXPECT_THAT(std::exchange(said, {}), ElementsAre("done")) << "within the call";
        EXPECT_EQ(std::exchange(widget->texture, {})->image(), picture);
    }
    EXPECT_EQ(server.heard().size(), 2u);
}

TEST_F(Downloads, APictureMayBeNoPictureAndMayOutliveItsWidget) {
    std::string url = server.Serve("/face", {{200, "<html>"}, {200, picture.EncodePng()}});
    RequestUtil::Texture(url, widget, [&] { onText("done"); });
    EXPECT_EQ(Answer(), "done");
    EXPECT_FALSE(widget->texture || RequestUtil::IsCached(url));

    EXPECT_FALSE(RequestUtil::Profile("res/face", widget));
    EXPECT_TRUE(RequestUtil::Profile(url, widget));
    widget->DestroyNow();
    RunUntil([&] { return RequestUtil::IsCached(url); });
}

TEST_F(Downloads, AwaitedBytesComeOrFailOrAreCancelled) {
    engine::WebForm form;
    form.AddField("stageId", 4);
    auto posted = Library::ByteAsync(server.Serve("/ghost", {{200, "kept"}}), form);
    RunUntil([&] { return posted.isDone(); });
    EXPECT_EQ(posted.result(), "kept");
    EXPECT_EQ(server.heard().at(0).body, "stageId=4");

    auto refused = Library::ByteAsync(server.Serve("/no", {{403}}));
    std::string slow = server.Serve("/slow", {{200, "half", LocalServer::Reply::stalled}});
    auto abandoned = Library::ByteAsync(slow, engine::CancellationToken(*widget));
    RunUntil([&] { return refused.isDone() && server.heard().size() == 3; });
    widget->DestroyNow();
    RunUntil([&] { return server.hangUps() == 1; });
    EXPECT_THAT([&] { refused.result(); }, testing::ThrowsMessage<std::runtime_error>(HasSubstr("403")));
    EXPECT_THROW(abandoned.result(), engine::Cancelled);
    EXPECT_THAT(TakeComplaints(), ElementsAre("403: RequestUtil.ByteAsync1: internal onFailure"));

    auto lost = Library::ByteAsync(server.Serve("/gone", {{404}}), engine::CancellationToken());
    RunUntil([&] { return lost.isDone(); });
    EXPECT_THAT(TakeComplaints(), ElementsAre("404: RequestUtil.ByteAsync2: internal onFailure"));
}

TEST_F(Downloads, ServerErrorsAskTwiceAndReachTheCallerAfterOk) {
    RequestUtil::AssetBundle(server.Serve("/cars", {{503}}), 1, {}, onError);
    for (int question = 0; question < 2; ++question) {
        Ref<CommonErrorPanel> panel = Panel();
        EXPECT_TRUE(panel->isConfirmPopup);
        panel->OnClick_Yes();
    }
    Ref<CommonErrorPanel> panel = Panel();
    EXPECT_FALSE(panel->isConfirmPopup);
    EXPECT_THAT(said, IsEmpty());
    panel->OnClick_OK();
    EXPECT_THAT(said, ElementsAre("server"));
    EXPECT_THAT(TakeComplaints(), Contains("503: RequestUtil.AssetBundle: internal onFailure"));
}

TEST_F(Downloads, OfflineNeverReachesTheCaller) {
    engine::Device::Get().isOnline = false;
    RequestUtil::Byte(server.Serve("/face", {}), onText, onError, false);
    Panel()->OnClick_Yes();
    Panel()->OnClick_No();
    Ref<CommonErrorPanel> panel = Panel();
    EXPECT_EQ(panel->currErrorType, TYPE_ERROR_MSG::offline);
    EXPECT_FALSE(panel->isConfirmPopup);
    panel->OnClick_OK();
    EXPECT_THAT(said, IsEmpty());
}

TEST_F(Downloads, SomeEndsShowNoFurtherPanel) {
    std::string url = server.Serve("/map", {{500}});
    RequestUtil::TextJson(url, {}, onError, true);
    Panel()->OnClick_No();  // to the title

    Ref<Request> request = RequestUtil::AssetBundle(url, 1, {}, onError);
    Ref<CommonErrorPanel> panel = Panel();
    request->Kill();
    panel->OnClick_Yes();

    RequestUtil::TextDataOnce(url, onText, {});
    RunUntil([] { return engine::Scene::FindComponents<Request>().empty(); });
    RunFrames(3);
    EXPECT_THAT(OpenPanels(), IsEmpty());
    EXPECT_THAT(said, IsEmpty());
    EXPECT_EQ(server.heard().size(), 3u);
}
