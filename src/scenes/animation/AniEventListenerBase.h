// The base of components that hear their object's clips. Its list takes the place of the clips' own events, and serves
// the simulated player too.
#pragma once

#include "Common.h"
#include "engine/object/Component.h"

class AniEventListenerBase : public Component {
public:
    struct AnimEventData {
        /// An operation takes one: the text if there is one, else the fraction unless it is 0, else the whole number.
        Value argument() const;

        static void Describe(auto& d) {
            d.Field("clipName", &AnimEventData::clipName);
            d.Field("eventName", &AnimEventData::eventName);
            d.Field("time", &AnimEventData::time);
            d.Field("stringParam", &AnimEventData::stringParam);
            d.Field("intParam", &AnimEventData::intParam);
            d.Field("floatParam", &AnimEventData::floatParam);
        }

        std::string clipName;
        std::string eventName;  // the operation to call
        float time = 0;         // seconds into the clip
        std::string stringParam;
        int intParam = 0;
        float floatParam = 0;
    };

    /// A class that overrides this calls it first.
    virtual void InitAnimEvents();
    void RemoveAllAnimEvent();
    /// An entry for a clip that the object lacks is passed over.
    void InsertAnimEvents();

    void OnCreated() override { InitAnimEvents(); }

    static void Describe(auto& d) { d.Field("animEventDataList", &AniEventListenerBase::animEventDataList); }

    std::vector<AnimEventData> animEventDataList;
};
