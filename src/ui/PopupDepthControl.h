// The stack of open panels, which `PopupControl` owns. It puts each panel in front of the one before, hides what lies
// under a whole-screen panel, and tells the scene when it is covered and uncovered.
#pragma once

#include "Common.h"
#include "constants/PopupType.h"

#include <memory>
#include <vector>

class BasePanel;

class PopupDepthControl : public engine::Tracked {
public:
    static constexpr int DEPTH_UNIT = 100;  // draw depths for each panel
    static constexpr float Z_UNIT = -1500;  // from one panel to the next

    struct PopupInfo {
        /// Renumbers the panel's draw panels from this depth on, in their own order.
        void SetDepth(int depth);
        void SetZ(float newZ);
        bool IsSame(const PopupInfo& other) const { return id == other.id; }

        TYPE_POPUP type = TYPE_POPUP::none;
        Ref<BasePanel> panel;
        int id = 0;
        int baseDepth = 0;
        float z = 0;
        bool coversHidden = false;  // a whole-screen panel has closed right below it and left its panels hidden
    };
    using Hook = Delegate<void(const PopupInfo&)>;

    static bool IsWholePopup(TYPE_POPUP popupType);

    void AddPopup(Ref<BasePanel> popup);
    /// The lowest of that type, or none.
    Ref<BasePanel> FindPopup(TYPE_POPUP type) const;
    Ref<BasePanel> GetTopPopup() const;
    bool Empty() const { return !GetTopPopup(); }
    void Clear();

private:
    int GetBaseDepth() const { return DEPTH_UNIT * (count() + 1); }
    float GetZ() const { return Z_UNIT * count(); }
    int count() const { return std::ssize(popupInfoList_); }
    /// -1 when it is not stacked.
    int GetPopupInfoIndex(const PopupInfo& info) const;
    bool IsTopWholePopup(const PopupInfo& info) const { return GetPopupInfoIndex(info) == count() - 1; }
    bool IsBottomWholePopup(const PopupInfo& info) const;
    void RemovePopupInfo(const PopupInfo& info);
    void ShowBelow(int index);

    void OnDestroyWholePopup(const PopupInfo& info);
    void OnDestroyPartPopup(const PopupInfo& info);
    void OnEndOpeningWholePopup(const PopupInfo& info);
    void OnStartClosingWholePopup(const PopupInfo& info);

    std::vector<std::shared_ptr<PopupInfo>> popupInfoList_;  // the lowest first
    int baseID_ = 0;
};
