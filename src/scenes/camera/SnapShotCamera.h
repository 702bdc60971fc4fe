// Rides with the car and, for a player who has asked for photos or videos, takes square pictures of a run's moments
// from the places below its child "CamInfos". It keeps the latest of each kind.
#pragma once

#include "engine/render/Texture.h"
#include "scenes/camera/SnapShotCamInfo.h"

#include <array>

struct EActionEvent;
struct EventBase;

class SnapShotCamera : public Component {
public:
    NESTED_NAMED_ENUM(SnapShotType, CheckPoint, MaxCombo, Hit, GameStart, Count);
    using Picture = std::shared_ptr<engine::Texture>;

    /// Makes `instance`, unless it exists.
    static void Init(Ref<Object> parent);
    static Ref<SnapShotCamera> instance();
    /// Those that `instance` has taken, by kind.
    static std::vector<Picture> GetPictureList();

    /// From a place that has not been used yet, while there is one.
    void Take(SnapShotType kind);
    void Take(engine::Texture& target);
    engine::Texture& GetRenderTexture(SnapShotType kind) { return shotOf(kind).rendered; }
    /// The first export of a kind stands, whatever is taken afterwards.
    void ExportPicture(SnapShotType kind);
    void ExportAllPicture();
    /// Pixels of a side.
    int GetTextureSize() const;

    void OnCreated() override;
    void OnDestroyed() override;

    static void Describe(auto& d) { d.Field("pictureRate", &SnapShotCamera::pictureRate); }

    float pictureRate = 50;  // percent of the screen's height

private:
    struct Shot {
        engine::Texture rendered;
        bool isTaken = false;
        Picture exported;
    };

    Shot& shotOf(SnapShotType kind) { return shots_.at(static_cast<size_t>(kind)); }
    const SnapShotCamInfo& ChoosePlace();
    void Listen();
    void OnCombo(const EActionEvent& event);
    void OnClear(const EventBase&);

    Ref<engine::Camera> cam_;
    std::array<Shot, static_cast<size_t>(SnapShotType::Count)> shots_;
    std::vector<Ref<SnapShotCamInfo>> camInfoList_, unusedCamInfos_;
    int maxCombo_ = 0;
    int gameNum_ = 0;
};
