// A list of listeners that a template can fill with operations to call by name:
//
//     onClick: OnClick_Close                                  # the nearest object upwards that has the operation
//     onClick: [{call: SetPage, argument: 2, target: Pages}]  # or a named object
//
// In code it is a `Listeners<>`: `Add` extends what the template wrote, `Set` replaces it.
#pragma once

#include "engine/object/Object.h"

#include <string>
#include <vector>

namespace engine {

class CallList : public Listeners<> {
public:
    void ReadFrom(const Node& node, const Reading& reading);
    void CopyFrom(const CallList& other, const Copying& copying);

private:
    struct Call {
        std::string call;
        Value argument;
        Ref<Object> target;

        static void Describe(auto& d) {
            d.Field("call", &Call::call);
            d.Field("argument", &Call::argument);
            d.Field("target", &Call::target);
        }
        void SendFrom(Object& owner) const;
    };

    std::vector<Call> written_;
};

}  // namespace engine
