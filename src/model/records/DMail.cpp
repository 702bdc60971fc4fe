/*
 * Turns a mailbox entry into a record whose title can be shown at once. Init reads the type and
 * the raw message first, because the type decides how Title words the message. The remaining time
 * counts from the moment of reading.
 */
#include "model/records/DMail.h"

#include "core/text/Localization2.h"
#include "model/records/Countdown.h"
#include "model/records/Reading.h"
#include "storage/tables/Tables.h"

using namespace Reading;

namespace {

/// "@EVENT_<event type>_<step>" is put into words; any other message stays as it is.
std::string EventTitle(const std::string& message) {
    // "@EVENT_5_3" splits into the mark, event type 5 and step 3; the type's name comes from the
    // table and the step goes into a localized text.
    List pieces = Pieces(message, "_");
    if (pieces[0].AsText() != "@EVENT") return message;
    return fmt::format("{} {} {}", TableEventType::instance().GetInfo(pieces[1].AsInt()).name(),
                       Localization2::Get("@AC_0033|" + pieces[2].AsText()), Localization2::Get("@AC_0047"));
}

std::string Title(MsgType type, const std::string& message, const std::string& sender) {
    switch (type) {
        case MsgType::KeyRequest: return Localization2::Get("@UI_DYN_MAIL_TITLE_1|" + sender);
        case MsgType::KeyGift: return Localization2::Get("@UI_DYN_MAIL_TITLE_3|" + sender);
        case MsgType::WeeklyRaceReward: return Localization2::Get(message);
        case MsgType::Event: return EventTitle(message);
        default: return message;
    }
}

}  // namespace

DMail::DMail(std::string_view jsonText) : DMail(ParseDict(jsonText)) {}

void DMail::Init(const Dict& json) {
    Require(json, "id", mailId);
    type = convertToMessageType(json["type"].AsText());
    Require(json, "msg", title);
    // A second less than told: 3600 is kept as 3599.
    remain = json["rem"].AsInt() - 1;
    updated = Countdown::Stamp();
    Read(json, "reward", reward);

    // Until here `title` holds the raw message. Without a nick, "{0}" itself is passed as the
    // sender.
    title = Title(type, title, ReadOr<std::string>(json, "nick", "{0}"));
    // Types that Title passes through unchanged may still carry a localization key.
    if (title.starts_with('@')) title = Localization2::Get(title);
}

MsgType DMail::convertToMessageType(std::string_view code) {
    if (code == "R") return MsgType::KeyRequest;
    if (code == "S") return MsgType::KeyGift;
    if (code == "C") return MsgType::WeeklyRaceReward;
    if (code == "8") return MsgType::Event;
    // A code not listed here still gives a mail, with its message as the title.
    return MsgType::Unknown;
}

int DMail::RemainTime() const {
    return Countdown::Left(remain, updated);
}
