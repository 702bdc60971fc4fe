// One of the few objects that a `ScrollViewBase` fills with whichever records are in sight. A list's item derives from
// it, with a record of its own:
//
//     void RankItem::SetData(Data record) {
//         ScrollViewItemBase::SetData(record);
//         lbName->SetText(dataAs<RankData>().name);
//     }
#pragma once

#include "ui/kit/lists/RecycledItem.h"

#include <memory>

class ScrollViewBase;

class ScrollViewItemBase : public Zelkin::RecycledItem {
public:
    struct DataBase {
        explicit DataBase(int dataID) : dataID(dataID) {}
        virtual ~DataBase() = default;

        int dataID;  // no two alike in one list
    };
    using Data = std::shared_ptr<DataBase>;

    void Init(int wrapIndex, Ref<ScrollViewBase> list) {
        WrapIndex = wrapIndex;
        scrollView = list;
        RecordChildren();
    }

    virtual void SetData(Data record) { SetBaseData(std::move(record)); }
    /// Takes the record without showing it.
    void SetBaseData(Data record) { data = std::move(record); }
    /// -1 before it has a record.
    int GetDataID() const { return data ? data->dataID : -1; }
    template <class Record>
    Record& dataAs() const {
        return dynamic_cast<Record&>(*data);
    }

    int WrapIndex = 0;  // its place in the pool
    Data data;
    Ref<ScrollViewBase> scrollView;
};
