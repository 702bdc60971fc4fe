// Turns a map text into the objects of a track, in two calls: the loading scene fetches and checks the text, and the
// mode builds it. Each adds a builder of its own to its object.
#pragma once

#include "Common.h"
#include "engine/object/Component.h"
#include "track/build/ObjectFactories.h"

#include <optional>
#include <string>
#include <vector>

struct DMap;

class BuilderNormalTrack : public Component {
public:
    using Records = std::vector<std::string>;
    using OnLoad = Delegate<void(const Records& records, const std::string& text)>;
    using OnBuild = Delegate<void(const std::string& roadPath)>;

    /// A missing or damaged text is named in the log and leads back to the title; `onComplete` is not called then.
    void LoadMapData(const DMap& map, OnLoad onComplete);
    /// Makes the root "_Track" and what stands still at once, and the rest in the next frame. A record that cannot be
    /// built ends like a damaged text.
    void Build(const Records& records, const std::string& text, OnBuild onComplete);

private:
    void LoadAssetBundle(const DMap& map, const std::optional<std::string>& text);

    Routine ProcBuild(Records records, std::string roadPath);
    /// Returns the records that ride holders.
    Records CreateStandingObjects(Records records);
    void CreateRemainingObjects(const Records& riders, const std::string& roadPath);
    void CreateMapObjects(const Records& records);
    void CreateMapObject(const std::string& record);

    OnLoad onCompleteLoad;
    OnBuild onCompleteBuild;
    Records delayedDataList;  // signs that refer to other objects
    Records bossDataList;
    Records shadowDataList;
    std::vector<Ref<ItemBase>> items;
    Ref<Object> root;
    BuilderUtil::Uids uids;
};

class BuilderNormalTrackForStat : public Component {};
