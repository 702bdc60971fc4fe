#include "storage/tables/TableReader.h"

void TableReader::InitDBM() {
    if (!dbm_) dbm_ = &SQLiteManager::instance();
}

void TableReader::Clear() {
    if (dbm_) dbm_->Clear();
    dbm_ = {};
}
