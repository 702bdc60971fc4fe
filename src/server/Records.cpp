#include "server/Records.h"

CReward CReward::FromJson(const Dict& json) {
    const auto number = [&](std::string_view key) { return json.Has(key) ? json[key].AsInt() : 0; };
    return {TYPE_REWARD{number("rt")}, number("rp"), number("ra")};
}

Dict CReward::ToJson() const {
    Dict json = engine::ToValue(*this).AsDict();
    if (ext) json.Set("ext", *ext);
    return json;
}

Dict CRewardCond::ToJson() const {
    Dict json = ToReward().ToJson();
    json.Set("cond", cond);
    return json;
}

Dict CUnitSkill::ToJson(bool all) const {
    Dict json{{"ut", ut}, {"rt", rt}, {"rp", rp}};
    if (all || t1 != 0) json.Set("t1", t1);
    if (all || t2 != 0) json.Set("t2", t2);
    if (all || p1 != 0) json.Set("p1", p1);
    if (all || p2 != 0) json.Set("p2", p2);
    return json;
}

Dict CCarStat::ToJson() const {
    return {
        {"pid", pid},
        {"mid", mid},
        {"group", group},
        {"grade", grade},
        {"spd", spd},
        {"acc", acc},
        {"fuel", fuel},
        {"gear", engine::ToValue(gear)},
        {"penalty", engine::ToValue(penalty)},
        {"feverSpd", feverSpd},
        {"feverAcc", feverAcc},
        {"feverDur", feverDur},
        {"feverRT", feverRT},
        {"feverRP", feverRP},
    };
}

CAdventureStage::CAdventureStage(int m, int s1, int s2, int s3, int rt, int rp, int ra, int mt, int mp, int mrt1,
                                 int mrp1, int mra1, int mrt2, int mrp2, int mra2)
    : m(m),
      s1(s1),
      s2(s2),
      s3(s3),
      rt(rt),
      rp(rp),
      ra(ra),
      mt(mt == 1 || mt == 4 ? -mt : mt),
      mp(mp),
      mrt1(mrt1),
      mrp1(mrp1),
      mra1(mra1),
      mrt2(mrt2),
      mrp2(mrp2),
      mra2(mra2) {}
