// A movement as a template writes it (content/README.md has the format). All copies of the template share it; what
// changes while it plays is in their `ClipState`.
#pragma once

#include "engine/animation/Ease.h"
#include "engine/assets/Fields.h"

#include <memory>
#include <string>
#include <vector>

namespace engine {

NAMED_ENUM(Wrap, once, loop, pingPong,
           clampForever  // reports its end, but holds the last pose and counts as playing
);

/// The keys of one property of one object.
struct Track {
    NESTED_NAMED_ENUM(Property, position, rotation, scale, color, alpha, active);

    struct Key {
        float time = 0;
        Vec4 value;
        Ease ease = Ease::unset;  // of the way that leads here
    };

    void ReadFrom(const Node& entry, const Reading&);
    /// Before the first key and after the last, their values hold.
    Vec4 ValueAt(float time, Ease usualEase) const;

    std::string path;  // from the player's object; empty for that object
    Property property = Property::position;
    int axis = -1;  // when it moves only one
    std::vector<Key> keys;
    Node source;  // for naming the line when the object is missing
};

/// Calls an operation by name on the components of the player's object; none need have it.
struct ClipEvent {
    float time = 0;  // seconds into the clip
    std::string call;
    Value argument;

    static void Describe(auto& d) {
        d.Field("time", &ClipEvent::time);
        d.Field("call", &ClipEvent::call);
        d.Field("argument", &ClipEvent::argument);
    }
};

struct Clip {
    struct Tracks : std::vector<Track> {
        void ReadFrom(const Node& node, const Reading&);
    };

    static std::shared_ptr<Clip> FromNode(const Node& entry);

    std::string name;
    float length = 0;      // seconds; up to the last key or event unless given
    float frameRate = 60;  // only for callers that count in frames
    Wrap wrap = Wrap::once;
    Ease ease = Ease::linear;  // for keys that name none
    Tracks tracks;
    std::vector<ClipEvent> events;

    static void Describe(auto& d) {
        d.Field("length", &Clip::length);
        d.Field("frameRate", &Clip::frameRate);
        d.Field("wrap", &Clip::wrap);
        d.Field("ease", &Clip::ease);
        d.Field("tracks", &Clip::tracks);
        d.Field("events", &Clip::events);
    }
};

}  // namespace engine
