#include "ui/ingame/hud/widgets/WidMoveDistance.h"

#include "engine/object/Object.h"
#include "model/G.h"
#include "model/events/EventDispatcher.h"
#include "model/events/Payloads.h"
#include "play/car/CarControl.h"
#include "play/car/records/RoadPathChecker.h"

void WidMoveDistance::OnCreated() {
    shape_ = object().FindChild("Shape");
    shape_->SetActive(false);
    progressBar_ = shape_->FindChild("PbarDistance")->Get<engine::ProgressBar>();
    Show(0);
    G.ED->AddEventListener(PlimboEventType::ROAD_PATH_INIT, this, &WidMoveDistance::OnRoadPathInit);
    G.ED->AddEventListener(PlimboEventType::BATTERY_REVIVE_SHOW, this, &WidMoveDistance::OnBatteryReviveShow);
}

void WidMoveDistance::OnFrame() {
    const Leg* now = leg();
    if (!now) return;
    const float left = now->length > 0 ? glm::distance(car_->position(), roadPathChecker_->pos()) : 0;
    Show(now->start + now->length - left);
}

void WidMoveDistance::OnRoadPathInit(const EGameEvent& event) {
    car_ = &event.carControl->object();
    roadPathChecker_ = event.roadPathChecker;
    const std::vector<Vec3>& points = roadPathChecker_->pathList();
    legs_.clear();
    distTotal_ = 0;
    for (size_t i = 0; i < points.size(); ++i) {
        legs_.push_back({glm::distance(i == 0 ? points.back() : points[i - 1], points[i]), distTotal_});
        distTotal_ += legs_.back().length;
    }
    shape_->SetActive(true);
}

void WidMoveDistance::OnBatteryReviveShow(const EGameEvent&) {
    if (const Leg* now = leg()) Show(now->start);
}

const WidMoveDistance::Leg* WidMoveDistance::leg() const {
    if (!car_ || !roadPathChecker_) return nullptr;
    const auto index = static_cast<size_t>(roadPathChecker_->pathIdx());
    return index < legs_.size() ? &legs_[index] : nullptr;
}

void WidMoveDistance::Show(float distance) {
    progressBar_->SetValue(std::clamp(distTotal_ > 0 ? distance / distTotal_ : 0, 0.02f, 0.98f));
}
