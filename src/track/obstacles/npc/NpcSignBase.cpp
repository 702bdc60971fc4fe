/*
 * Looks up whether the collider that entered or left belongs to an obstacle, and passes only those
 * on to the sign's actions.
 */
#include "track/obstacles/npc/NpcSignBase.h"

#include "track/build/IdentityQuery.h"
#include "track/obstacles/Obstacle.h"

void NpcSignBase::OnTriggerEnter(engine::Collider& other) {
    if (Ref<Obstacle> obstacle = IdentityQuery::instance().GetObstacle(other)) OnSignAction(*obstacle);
}

void NpcSignBase::OnTriggerExit(engine::Collider& other) {
    if (Ref<Obstacle> obstacle = IdentityQuery::instance().GetObstacle(other)) OnSignActionEnd(*obstacle);
}
