// A booted session, and objects written in place.
#pragma once

#include "Boot.h"
#include "Common.h"
#include "engine/assets/Templates.h"
#include "support/Testing.h"

class KitTest : public testing::Test {
protected:
    KitTest() { Boot(); }
    // An unread complaint fails the test, so a test that expects one must take it itself.
    void TearDown() override { EXPECT_THAT(TakeComplaints(), testing::IsEmpty()); }

    static Ref<Object> Template(const std::string& name, std::string_view yaml = "{}") {
        PutContent("templates/" + name + ".yaml", yaml);
        return engine::Templates::Load(name);
    }
    Ref<Object> Make(std::string_view yaml, Ref<Object> parent = {}) {
        // The counter gives every object made in a test a template name of its own.
        return Template("Made" + std::to_string(++made_), yaml)->Instantiate(parent);
    }

private:
    int made_ = 0;
};

MATCHER_P(IsNear, wanted, "") {
    *result_listener << "which is (" << arg.x << ", " << arg.y << ", " << arg.z << ")";
    // Bounds the distance over three axes, not each axis.
    return distance(arg, wanted) < 1e-3;
}
