/*
 * Ties two account messages to their names and holds the longer readers. VerifyClient hands level
 * and experience on to Me while it is read; MsgCheckIdentify only fills its own fields.
 */
#include "AccountMessages.h"

#include "client/player/Me.h"

namespace Rivu {
MESSAGE(MsgBindUser, "bind_user")
MESSAGE(MsgRatePraise, "game_rate_praise")

void VerifyClient::Read(const Json &in)
{
	// These stay local because the message does not keep them; Me gets them below.
	bool is_new_user_level = false;
	int64_t new_total_exp = 0, new_exp = 0;
	int new_level = 0;
	READ(in, gameId, userId, is_new_user_level, new_total_exp, new_exp, new_level);
	Me::NoteLevelUp({
		.isNewLevel = is_new_user_level,
		.newLevel = new_level,
		.newExp = new_total_exp - new_exp,
		.newTotalExp = new_total_exp,
	});
}

void MsgCheckIdentify::Read(const Json &msg)
{
	READ(msg, verified, is_adult, is_holiday, is_limited, allow_charge, citizen_id, sex, login_limited_msg, charge_limited_msg, age,
		birthday, limit_time, remaining_time, online_time, nextCheckTime, pay_limit, month_pay_limit, day_amount, month_amount,
		remaining_charge, expires_in, login_limited_code, charge_limited_code, tips);
}
}
