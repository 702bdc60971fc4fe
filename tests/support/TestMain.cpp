// Every test is a session of its own, on the back ends that need no device.
#include "support/Testing.h"

namespace {

class SessionPerTest : public testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo&) override { BeginTestSession(); }
    void OnTestEnd(const testing::TestInfo&) override { EndTestSession(); }
};

}  // namespace

int main(int argc, char** argv) {
    testing::InitGoogleMock(&argc, argv);
    testing::UnitTest::GetInstance()->listeners().Append(new SessionPerTest);
    return RUN_ALL_TESTS();
}
