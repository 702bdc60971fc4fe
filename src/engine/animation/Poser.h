// Puts the objects below a clip player into the pose that a clip has at a time, and blends from one clip to the next.
#pragma once

#include "engine/animation/Clip.h"
#include "engine/object/Object.h"

#include <map>

namespace engine {

class Poser {
public:
    /// With a `blend` below 1 the pose lies that far from the one that `BeginBlend` saw.
    void Apply(Object& root, const Clip& clip, float time, float blend = 1);
    void BeginBlend(Object& root, const Clip& clip);
    /// Blends what the clip moves back to where it was before any clip moved it.
    void Release(Object& root, const Clip& clip, float blend);

private:
    /// One property of one object, which several tracks may share.
    struct Channel {
        Vec4 Read() const;
        void Write(const Track& track, Vec4 wanted, float blend);

        Ref<Object> target;
        Track::Property property;
        Vec4 rest, blendFrom;
        Vec4 written;  // angles do not read back as they were written
    };

    /// One for each track; null where the object is missing.
    const std::vector<Channel*>& Bind(Object& root, const Clip& clip);
    Channel* ChannelFor(Object& root, const Track& track);

    std::map<std::pair<Id, Track::Property>, Channel> channels_;
    std::map<const Clip*, std::vector<Channel*>> bound_;
};

}  // namespace engine
