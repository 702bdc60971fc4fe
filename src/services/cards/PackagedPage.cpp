#include "services/cards/PackagedPage.h"

#include <algorithm>

namespace {

constexpr PackagedPage Pages[] = {
    {"terms", "@PAGE_TermsTitle", "@PAGE_Terms", "Icon_Check"},
    {"privacy", "@PAGE_PrivacyTitle", "@PAGE_Privacy", "Icon_Skill_Shield"},
    {"refunds", "@PAGE_RefundsTitle", "@PAGE_Refunds", "Icon_Coin"},
    {"help", "@PAGE_HelpTitle", "@PAGE_Help", "Icon_Question"},
    {"community", "@PAGE_CommunityTitle", "@PAGE_Community", "Icon_Plimbo"},
    {"details", "@PAGE_RatingTitle", "@PAGE_Rating", "Icon_Star"},  // "market://details?id=…"
};
constexpr PackagedPage NoPage{"", "@PAGE_MissingTitle", "@PAGE_Missing", "Icon_PlimboSad"};

}  // namespace

const PackagedPage& PackagedPage::For(std::string_view url) {
    std::string_view word = url.substr(0, url.find_first_of("?#"));
    word = word.substr(word.rfind('/') + 1);
    const auto found = std::ranges::find(Pages, word.substr(0, word.find('.')), &PackagedPage::word);
    return found == std::end(Pages) ? NoPage : *found;
}
