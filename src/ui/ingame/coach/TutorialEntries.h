// The entries of the coach's panels. A step names one of each kind by its `pos`.
#pragma once

#include "Common.h"
#include "engine/object/Object.h"
#include "engine/ui/Label.h"
#include "track/signs/tutorial/GameTutorialInfo.h"

#include <vector>

/// A hand over something to tap. Entries may share their objects.
struct GameTutorialFocusInfo {
    void SetShown(bool isShown) const {
        root->SetActive(isShown);
        widBackdrop->SetActive(isShown);
    }

    static void Describe(auto& d) {
        d.Field("pos", &GameTutorialFocusInfo::pos);
        d.Field("root", &GameTutorialFocusInfo::root);
        d.Field("widBackdrop", &GameTutorialFocusInfo::widBackdrop);
        d.Field("widHandReady", &GameTutorialFocusInfo::widHandReady);
        d.Field("widHandTab", &GameTutorialFocusInfo::widHandTab);
        d.Field("widHandTab2", &GameTutorialFocusInfo::widHandTab2);
    }

    TYPE_GAME_TUTORIAL_POS pos{};
    Ref<Object> root, widBackdrop;
    Ref<Object> widHandReady, widHandTab, widHandTab2;  // at rest, at the first tap, at the second
};

struct GameTutorialTextInfo {
    void SetShown(bool isShown) const { widContainer->SetActive(isShown); }

    static void Describe(auto& d) {
        d.Field("pos", &GameTutorialTextInfo::pos);
        d.Field("widContainer", &GameTutorialTextInfo::widContainer);
        d.Field("lblText", &GameTutorialTextInfo::lblText);
        d.Field("widSkip", &GameTutorialTextInfo::widSkip);
    }

    TYPE_GAME_TUTORIAL_POS pos{};
    Ref<Object> widContainer;
    Ref<engine::Label> lblText;
    Ref<Object> widSkip;  // says that a tap goes on; a message has none
};

struct GameTutorialPointerInfo {
    void SetShown(bool isShown) const { widContainer->SetActive(isShown); }

    static void Describe(auto& d) {
        d.Field("pos", &GameTutorialPointerInfo::pos);
        d.Field("widContainer", &GameTutorialPointerInfo::widContainer);
        d.Field("widPointer", &GameTutorialPointerInfo::widPointer);
    }

    TYPE_GAME_TUTORIAL_POS pos{};
    Ref<Object> widContainer, widPointer;
};

/// Shows the entry for `pos` alone, and gives it; null when there is none. `none` hides the whole group.
template <class Entry>
const Entry* ShowTutorialEntry(Object& group, const std::vector<Entry>& entries, TYPE_GAME_TUTORIAL_POS pos) {
    for (const Entry& entry : entries) entry.SetShown(false);
    group.SetActive(pos != TYPE_GAME_TUTORIAL_POS::none);
    const auto match = std::ranges::find(entries, pos, &Entry::pos);
    if (match == entries.end()) return nullptr;
    match->SetShown(true);
    return &*match;
}
