/*
 * Builds a car or pet from a product id. The text constructor goes through the dictionary one and
 * that through the plain one, so all three end in `Init`; a text without a `pid` gives id 0.
 */
#include "model/records/DUnit.h"

#include "model/records/Reading.h"
#include "storage/tables/Tables.h"

using namespace Reading;

DCar::DCar(const Dict& json, bool inject) : DCar(ReadOr(json, "pid", 0), inject) {}

DCar::DCar(std::string_view jsonText, bool inject) : DCar(ParseDict(jsonText), inject) {}

void DCar::Init(int pid, bool inject) {
    this->pid = pid;
    // Without it only the id is set, which suits a caller that has the table fill a whole list
    // afterwards.
    if (inject) TableCar::instance().InjectInfo(*this);
}

std::string DCar::ToString() const {
    return fmt::format("[DCar] pid:{}, mid:{}, grade:{}", pid, mid, grade);
}

DPet::DPet(const Dict& json, bool inject) : DPet(ReadOr(json, "pid", 0), inject) {}

DPet::DPet(std::string_view jsonText, bool inject) : DPet(ParseDict(jsonText), inject) {}

void DPet::Init(int pid, bool inject) {
    this->pid = pid;
    if (inject) TablePet::instance().InjectInfo(*this);
}

std::string DPet::ToString() const {
    return fmt::format("[DPet] pid:{}, mid:{}, grade:{}", pid, mid, grade);
}
