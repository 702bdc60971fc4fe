// What the player gets for nothing: the pots that cars and pets fill each day, the wheel, the prizes for collections,
// and the coupon.
#pragma once

#include "server/rules/ServerRequest.h"

#include <string_view>

namespace ClaimRules {

/// One day's filling: by each car that has such a skill, and by each group of which five pets are owned.
void CheckPotDaily(ServerRequest& request);
Dict ClaimPotRewards(ServerRequest& request);

Reply ClaimSpinRewards(ServerRequest& request);

/// `cpe` is 1 for a group of cars, 2 for one of pets. Who owns the prize has had it.
Reply ClaimCollectionRewards(ServerRequest& request, int cpe, int groupId);

struct Coupon {
    std::string code;  // empty: there is no coupon
    int lastDay = 0;   // UTC, as yyMMdd
};

/// The client has a text for each number.
enum class CouponFault { unknown = 202, expired = 204, used = 222 };

/// Sets `fault` when it refuses.
Reply VerifyCoupon(ServerRequest& request, const Coupon& coupon, std::string_view code, CouponFault& fault);

}  // namespace ClaimRules
