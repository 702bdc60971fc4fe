#include "Boot.h"
#include "engine/Frame.h"

int main() {
    Boot();
    engine::RunFrame();
    engine::EndSession();
}
