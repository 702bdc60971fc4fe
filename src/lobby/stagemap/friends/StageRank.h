// A scrolling ranking of one stage, from the server's reply. Its rows go into the wrapping list "ScrollView/Container".
#pragma once

#include "Common.h"
#include "engine/object/Object.h"
#include "model/CheckedPtr.h"

#include <vector>

class DUser;

class StageRank : public Component {
public:
    static constexpr int ITEM_MAX_NUM = 5;  // rows, however many users there are

    /// Once. It also brings the ranks of the player's and the friends' records up to date.
    void Init(const List& ranks, const Dict& me);

private:
    void CreateRows(Object& container) const;
    void OnUpdateListItem(Object& item, int realIndex, int dataIndex);

    std::vector<CheckedPtr<DUser>> itemDataList_;
};
