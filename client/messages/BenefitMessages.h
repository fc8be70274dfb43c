// The benefit: coins for players who have run out of them.
#pragma once

#include "client/net/MessageReading.h"
#include "client/net/MsgBase.h"
#include "client/player/Me.h"

namespace Rivu {
struct Bankruptcy {
	int seatId = 0;
	void Read(const Json &in) { READ_REQUIRED(in, seatId); }
};
using MsgBankRupt = Result<Bankruptcy>;

// The player has taken all benefits of the day.
struct BenefitsUseUp {
	void Read(const Json &) {}
};
using MsgBenefitsUseUp = Result<BenefitsUseUp>;

struct BenefitsCountDown {
	// Seconds until the next benefit.
	int cdLeftTime = 0;
	// How often the player can still take the benefit today.
	int leftTimes = 0;
	int64_t gainChips = 0, userId = 0;

	void Read(const Json &in)
	{
		READ(in, leftTimes, userId);
		ReadMember(in, "senconds", cdLeftTime);
		ReadMember(in, "sendChips", gainChips);
	}
};
using MsgBenefitsCountDown = Result<BenefitsCountDown>;

// The benefit for the day before, or at the player's request: paid or refused.
struct BenefitPayment {
	// Why the server has refused; 0 if it has paid.
	int reason = 0;
	int64_t userId = 0, chip = 0;

	void Read(const Json &in)
	{
		READ(in, userId, chip);
		ReadReason(in, reason);
	}

	bool HasPaidMe() const { return !reason && userId == Me::userId(); }
};
using MsgBenefitsYesterday = Result<BenefitPayment>;
using MsgBenefitsGet = Result<BenefitPayment>;

struct BenefitsLeftTime {
	int left = 0;
	void Read(const Json &in) { READ_REQUIRED(in, left); }
};
using MsgBenefitsLeftTime = Result<BenefitsLeftTime>;
}
