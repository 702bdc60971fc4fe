// The factories of the car's signs, and of the road path.
#include "constants/Constants.h"
#include "constants/TemplateUtil.h"
#include "model/G.h"
#include "model/records/DUserMe.h"
#include "play/Game.h"
#include "track/build/Placing.h"
#include "track/signs/SignAttack2.h"
#include "track/signs/SignRoadPathTrigger.h"
#include "track/signs/SignTeleport.h"
#include "track/signs/triggers/SignTriggerStart.h"
#include "track/signs/triggers/SignTriggerToggle.h"
#include "track/signs/tutorial/SignBlockAction.h"
#include "track/signs/tutorial/SignTutorial.h"
#include "track/signs/tutorial/SignTutorial2.h"
#include "track/signs/tutorial/SignTutorialMessage.h"
#include "track/text/MapFields.h"

namespace BuilderUtil {
namespace {

// Item 0 is the code and items 1 and 2 are kept for settings, so "SS" and "ST" both list their
// targets from item 3.
constexpr size_t FirstTriggerTarget = 3;

bool IsTutorialSign(std::string_view code) {
    return code == "GT" || code == "AT" || code == "MT" || code == "BA";
}

bool WantsTutorialSigns() {
    const GameRuleItemInfo& rule = *Game.gameRule;
    // With passTutorialSignOnCleared, a player whose last cleared stage is 7 gets no tutorial
    // signs in stage 7 but does in stage 8.
    return rule.useTutorialSign && !(rule.passTutorialSignOnCleared && G.ME->finalClearedStageId >= G.stageId);
}

}  // namespace

bool CreateSign(std::string_view record, Object& root, Uids& uids) {
    const MapObjBlockSignActor decoded = MapObjBlockSignActor::Decode(record);
    const std::string& code = decoded.info.front();
    // False asks the caller to come back with CreateDelayedSign once the other objects are built.
    // A tutorial sign that is not wanted returns true instead: it is dealt with, though nothing
    // was built and no uid entered.
    if (IsDelayedSign(code)) return false;
    if (IsTutorialSign(code) && !WantsTutorialSigns()) return true;

    Object& sign = Place(decoded, root, IsTutorialSign(code) ? "_Tutorial" : "_Sign");
    // Each tutorial code needs its own component on the template, or Require throws. Signs with
    // other codes are placed without further settings.
    if (code == "GT") Require<SignTutorial>(sign).tutorialIdx = MapFields(decoded.info).Integer(1);
    if (code == "AT") Require<SignTutorial2>(sign).Init(decoded.info);
    if (code == "MT") Require<SignTutorialMessage>(sign).Init(decoded.info);
    if (code == "BA") Require<SignBlockAction>(sign).Init(decoded.info);
    Link(sign, decoded, uids);
    return true;
}

void CreateDelayedSign(std::string_view record, Object& root, Uids& uids) {
    const MapObjBlockSignActor decoded = MapObjBlockSignActor::Decode(record);
    const MapFields settings(decoded.info);
    const std::string& code = settings.Text(0);
    Object& sign = Place(decoded, root, "_Sign");

    if (code == "JS") {
        // A teleport must have an exit, so an empty uid fails in Resolve. For "AS" below the exit
        // is optional, and an empty one leaves the template's value.
        Require<SignTeleport>(sign).exit = &Resolve(settings.Text(1), uids);
    } else if (code == "AS") {
        if (!settings.Text(1).empty()) Require<SignAttack2>(sign).exit = &Resolve(settings.Text(1), uids);
    } else if (code == "SS") {
        SignTriggerStart& plate = Require<SignTriggerStart>(sign);
        plate.triggerType = settings.Member<TYPE_TRIGGER>(1);
        plate.duration = settings.Number(2);
        plate.targetList = ResolveAll(decoded.info, FirstTriggerTarget, uids);
        // This comes after the type, the duration and the targets are set, so that it finds them
        // complete. The toggle below keeps the same order.
        plate.InitTriggerTargets();
    } else if (code == "ST") {
        SignTriggerToggle& toggle = Require<SignTriggerToggle>(sign);
        toggle.isOn = settings.Flag(1);
        toggle.targetList = ResolveAll(decoded.info, FirstTriggerTarget, uids);
        toggle.InitTriggerTargets();
    }
    Link(sign, decoded, uids);
}

std::vector<Ref<SignRoadPathTrigger>> CreateRoadPath(std::string_view roadPath, Object& root, Ref<GameModeBase> mode) {
    const std::string path = TemplateUtil::GetStageTemplatePath("P_Sign_98_RoadPathTrigger");
    std::vector<Ref<SignRoadPathTrigger>> triggers;
    for (const RoadPoint& point : RoadPoint::DecodePath(roadPath)) {
        // The index is taken before the trigger is added, so it equals the trigger's place in the
        // returned list. Names count from 1: index 0 is "_RP_001".
        const int index = static_cast<int>(triggers.size());
        // The direction picks a rotation from the table. It is turned into angles because
        // CreateBlock takes those.
        const Vec3 angles = engine::ToEuler(Constants::ROTATIONS[point.direction]);
        const Object& placed = *CreateBlock(fmt::format("_RP_{:03}", index + 1), &root, path, point.pos, angles);
        triggers.emplace_back(&Require<SignRoadPathTrigger>(placed))->Init(mode, index);
    }
    return triggers;
}

}  // namespace BuilderUtil
