// What the ceremonies of a failure share: after a moment's silence the car is found crying.
#pragma once

#include "panels/modes/result/sequence/ResultActBase.h"
#include "panels/modes/result/widgets/SmallWidgets.h"
#include "scenes/looks/Base3DView.h"

class ResultActFailBase : public ResultActBase {
public:
    void SetLightActive(bool flag) { resultLight->SetActive(flag); }
    void SetCharacterActive(bool flag);

    static void Describe(auto& d) {
        ResultActBase::Describe(d);
        d.Field("characterViewList", &ResultActFailBase::characterViewList);
        d.Field("resultLight", &ResultActFailBase::resultLight);
        d.Field("tweenResult", &ResultActFailBase::tweenResult);
        d.Field("tweenCoin", &ResultActFailBase::tweenCoin);
        d.Field("coin", &ResultActFailBase::coin);
        d.Field("tweenPosListButton", &ResultActFailBase::tweenPosListButton);
        d.Field("crossPromotion", &ResultActFailBase::crossPromotion);
    }

    std::vector<Ref<Base3DView>> characterViewList;
    Ref<ResultLight> resultLight;
    Tween tweenResult, tweenCoin;
    Ref<ResultCoin> coin;
    Steps::TweenList tweenPosListButton;
    Ref<Object> crossPromotion;

protected:
    /// The car, the pet and their light, which are out of sight until then.
    Steps::Step Character();
};
