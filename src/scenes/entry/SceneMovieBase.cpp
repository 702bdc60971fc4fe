/*
 * Takes a movie from choice to end: the subclass picks one in LoadMovieInfo, PlayMovie skips,
 * plays or downloads it, and OnEndMovie moves on. A failed download still goes on to DoPlayMovie,
 * so the scene does not get stuck.
 */
#include "scenes/entry/SceneMovieBase.h"

#include "engine/platform/App.h"
#include "engine/platform/services/Phone.h"
#include "model/G.h"
#include "model/settings/TargetInfo.h"
#include "storage/PersistentAssetProvider.h"
#include "storage/StreamingAssetProvider.h"
#include "storage/transfer/RequestUtil.h"

void SceneMovieBase::OnCreated() {
    G.Init();  // or the interface of the scene before would stay
    engine::App::Get().keepsScreenAwake = true;
    sceneType = TYPE_SCENE::Intro;
    InitScene();
    LoadMovieInfo();
}

void SceneMovieBase::PlayMovie(const MovieInfo& movie, bool isDisabled) {
    filename = movie.filename;
    embeded = movie.embeded;
    if (isDisabled) return OnEndMovie();
    if (embeded || Zelkin::StreamingAssetProvider::impl().IsExists(filename)) return DoPlayMovie();
    DownloadMovie(G.CDN_HOST + "intro/" + filename, {this, &SceneMovieBase::DoPlayMovie});
}

void SceneMovieBase::DownloadMovie(const std::string& url, Action callback) {
    // The name is copied into the callback, so the bytes are written under the name that was
    // requested even if the member changes meanwhile.
    Zelkin::RequestUtil::Byte(url, [file = filename, callback](const std::optional<std::string>& bytes) {
        if (bytes) Zelkin::PersistentAssetProvider::impl().WriteBytes(file, *bytes);
        callback();
    });
}

void SceneMovieBase::DoPlayMovie() {
    engine::PlayFullScreenMovie(filename);
    DoAfterDelay(0.4f, {this, &SceneMovieBase::OnEndMovie});
}
