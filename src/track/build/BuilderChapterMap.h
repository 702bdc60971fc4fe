// Loads a lobby map's text and builds it, a few dozen objects a frame, so that the lobby stays lively meanwhile.
#pragma once

#include "Common.h"
#include "engine/object/Component.h"

#include <optional>
#include <string>
#include <vector>

struct DMap;

class BuilderChapterMap : public Component {
public:
    using OnBuild = Delegate<void(Ref<Object> root)>;

    /// A missing or damaged text is named in the log and leads back to the title; `onComplete` is not called then.
    void Init(const DMap& map, OnBuild onComplete, bool withShadow);
    void OnLoadMapData(const std::optional<std::string>& text);
    void Build(const std::string& text);
    /// For what only the builder's owner can miss.
    void GiveUp(std::string_view reason) const;

    bool shadow = false;  // the adventure's map has it, the crazy one not; no block makes use of it
    OnBuild onCompleteBuild;

private:
    Routine ProcBuild(std::vector<std::string> records);

    std::string mapId;  // for the log
    Action dropCopy_;   // so that the next try begins afresh
};
