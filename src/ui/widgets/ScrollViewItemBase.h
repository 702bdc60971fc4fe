// One of the few objects that a `ScrollViewBase` fills with whichever records are in sight. A list's item derives from
// it, with a record of its own:
//
//     void RankItem::SetData(Data record) {
//         ScrollViewItemBase::SetData(record);
//         lbName->SetText(dataAs<RankData>().name);
//     }
#pragma once

#include "Common.h"
#include "engine/object/Object.h"

#include <memory>
#include <vector>

class ScrollViewBase;

class ScrollViewItemBase : public Component {
public:
    struct DataBase {
        explicit DataBase(int dataID) : dataID(dataID) {}
        virtual ~DataBase() = default;

        int dataID;  // no two alike in one list
    };
    using Data = std::shared_ptr<DataBase>;

    void Init(int wrapIndex, Ref<ScrollViewBase> list);

    virtual void SetData(Data record) { SetBaseData(std::move(record)); }
    /// Takes the record without showing it.
    void SetBaseData(Data record) { data = std::move(record); }
    /// -1 before it has a record.
    int GetDataID() const { return data ? data->dataID : -1; }
    template <class Record>
    Record& dataAs() const {
        return dynamic_cast<Record&>(*data);
    }

    // For the list's two effects.
    virtual void SetScale(float scaleFactor) { GetScaleTarget().SetLocalScale(Vec3(scaleFactor)); }
    virtual Object& GetScaleTarget() { return object(); }
    virtual void MoveVisual(float moveX);
    void MoveVisualToLeft(float rate) { MoveVisual(-moveLimit_ * rate); }
    void MoveVisualToRight(float rate) { MoveVisual(moveLimit_ * rate); }

    static void Describe(auto& d) { d.Field("moveLimitMark", &ScrollViewItemBase::moveLimitMark); }

    Ref<Object> moveLimitMark;  // its x is how far the children are spread; without it they stay
    int WrapIndex = 0;          // its place in the pool
    Data data;
    Ref<ScrollViewBase> scrollView;

private:
    struct Child {
        Ref<Object> object;
        float originX;
    };
    std::vector<Child> children_;
    float moveLimit_ = 0;
    float curMoveX_ = 0;
};
