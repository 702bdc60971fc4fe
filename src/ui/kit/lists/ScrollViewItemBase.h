// One of the few objects that a `ScrollViewListBase` fills with whichever records are in sight. A list's item derives
// from it, with a record of its own:
//
//     void FriendItem::SetData(Data record) {
//         ScrollViewItemBase::SetData(record);
//         lbName->SetText(dataAs<Friend>().name);
//     }
#pragma once

#include "ui/kit/lists/RecycledItem.h"

#include <memory>

namespace Zelkin {

class ScrollViewListBase;

class ScrollViewItemBase : public RecycledItem {
public:
    struct DataBase {
        explicit DataBase(int dataId) : dataId(dataId) {}
        virtual ~DataBase() = default;

        int dataId;  // no two alike in one list
    };
    using Data = std::shared_ptr<DataBase>;

    void Init(int poolIndex, Ref<ScrollViewListBase> list) {
        wrapIndex = poolIndex;
        scrollView = list;
        RecordChildren();
    }

    virtual void SetData(Data record) { SetBaseData(std::move(record)); }
    /// Takes the record without showing it.
    void SetBaseData(Data record) { data_ = std::move(record); }
    const Data& data() const { return data_; }
    /// -1 before it has a record.
    int GetDataId() const { return data_ ? data_->dataId : -1; }
    template <class Record>
    Record& dataAs() const {
        return dynamic_cast<Record&>(*data_);
    }

    virtual void SetFocus(bool /*focus*/) {}
    /// Just before the list destroys its object.
    virtual void OnBeforeDestroy() {}

    int wrapIndex = 0;  // its place in the pool
    Ref<ScrollViewListBase> scrollView;

private:
    Data data_;
};

}  // namespace Zelkin
