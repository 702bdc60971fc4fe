// A scene that plays one full-screen movie, which is packaged or else downloaded once.
#pragma once

#include "scenes/BaseScene.h"

#include <string>

struct MovieInfo;

class SceneMovieBase : public BaseScene {
public:
    void OnCreated() override;

    std::string filename;
    bool embeded = true;

protected:
    /// Chooses the movie and hands it to `PlayMovie`.
    virtual void LoadMovieInfo() {}
    /// Comes also when the movie is disabled or could not be had.
    virtual void OnEndMovie() {}

    void PlayMovie(const MovieInfo& movie, bool isDisabled);

private:
    void DownloadMovie(const std::string& url, Action callback);
    void DoPlayMovie();
};
