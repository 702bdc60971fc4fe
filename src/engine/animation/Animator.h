// Clips seen as states, in layers that play side by side. A layer is a clip player that the animator takes charge of:
// each of its clips is a state, one that does not loop holds its last pose, and a cross-fade is a transition. Naming
// a layer or a state that it lacks throws `std::out_of_range`.
#pragma once

#include "engine/animation/ClipPlayer.h"

#include <map>

namespace engine {

/// All zero for no state.
struct AnimatorStateInfo {
    int nameHash = 0;          // of "Run"
    int fullPathHash = 0;      // of "Base Layer.Run"
    float normalizedTime = 0;  // counts the rounds of a loop
    float length = 0;          // seconds
    float speed = 0;
    bool loop = false;
    std::shared_ptr<const Clip> clip;
};

class Animator : public Component {
public:
    static constexpr std::string_view BaseLayer = "Base Layer";

    struct Layer {
        std::string name;
        Ref<ClipPlayer> player;

        static void Describe(auto& d) {
            d.Field("name", &Layer::name);
            d.Field("player", &Layer::player);
        }
    };

    static int Hash(std::string_view name);

    /// Layer 0 is the first clip player of the animator's own object; `upperLayers` follow.
    Layer layer(int index) const;
    /// Of all layers, in order.
    std::vector<std::shared_ptr<const Clip>> clips() const;

    /// Takes that pose at once, also when the state is playing already.
    void Play(std::string_view state, int layerIndex = 0, float normalizedTime = 0);
    void CrossFade(std::string_view state, float seconds, int layerIndex = 0);
    /// Of every state.
    void SetSpeed(float speed);

    bool IsInTransition(int layerIndex = 0) const;
    /// During a transition the state being left, as it was when that began.
    AnimatorStateInfo CurrentState(int layerIndex = 0) const;
    /// The state being entered; none outside a transition.
    AnimatorStateInfo NextState(int layerIndex = 0) const;

    void OnEnabled() override;
    void OnDisabled() override;

    std::vector<Layer> upperLayers;
    std::vector<std::string> parameters;  // the names that the template declares

    static void Describe(auto& d) {
        d.Field("upperLayers", &Animator::upperLayers);
        d.Field("parameters", &Animator::parameters);
    }

private:
    std::vector<Ref<ClipPlayer>> players() const;
    AnimatorStateInfo PlayingState(int layerIndex) const;

    std::map<int, AnimatorStateInfo> left_;  // by layer
};

}  // namespace engine
