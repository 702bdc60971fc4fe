#include "track/signs/tutorial/GameTutorialInfo.h"

#include "track/text/MapFields.h"

namespace {

constexpr size_t FirstStep = 6;
constexpr size_t StepLength = 14;

GameTutorialInfo ReadStep(const MapFields& items, size_t at) {
    return {.focusPos = items.Member<TYPE_GAME_TUTORIAL_POS>(at + 1),
            .textPos = items.Member<TYPE_GAME_TUTORIAL_POS>(at + 2),
            .message = "@" + items.Text(at + 3),
            .pointerPos = items.Member<TYPE_GAME_TUTORIAL_POS>(at + 4),
            .animName = items.Member<TYPE_TUTORIAL_ARROW_ANIM>(at + 5),
            .useArrowAnim = items.Flag(at + 6),
            .useGuideAnim = items.Flag(at + 7),
            .animSpeed = items.Number(at + 8),
            .repeatDelay = items.Number(at + 9),
            .camTarget = items.Member<TYPE_TUTORIAL_ARROW_CAMERA_TARGET>(at + 10),
            .waitTime = items.Number(at + 11),
            .startAction = items.Member<TYPE_GAME_TUTORIAL_ACTION>(at + 12),
            .endAction = items.Member<TYPE_GAME_TUTORIAL_ACTION>(at + 13)};
}

}  // namespace

TutorialLesson TutorialLesson::Decode(const std::vector<std::string>& config) {
    const MapFields items(config);
    TutorialLesson lesson{items.Flag(1), items.Flag(2), items.Flag(3), items.Integer(4),
                          items.Member<TYPE_GAME_TUTORIAL_ACTION>(5)};
    size_t at = FirstStep;
    for (; at < items.size() && items.Text(at) == "I"; at += StepLength) lesson.infos.push_back(ReadStep(items, at));
    if (at == items.size()) return lesson;

    if (items.Text(at) != "A") items.Refuse(at, "neither a step nor an arrow");
    lesson.arrowType = items.Member<TYPE_TUTORIAL_ARROW>(at + 1);
    if (lesson.arrowType == TYPE_TUTORIAL_ARROW::none) return lesson;
    lesson.arrowPos = items.Triple(at + 2);
    lesson.arrowRot = items.Vector(at + 5);
    return lesson;
}

TutorialNote TutorialNote::Decode(const std::vector<std::string>& config) {
    const MapFields items(config);
    return {items.Flag(1), items.Member<TYPE_GAME_TUTORIAL_POS>(2), "@" + items.Text(3), items.Number(4)};
}
