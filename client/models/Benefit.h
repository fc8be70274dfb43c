// Free coins for those who have run out: so many times a day, each after a wait.
#pragma once

#include "MsgBase.h"
#include "PerPlayer.h"

namespace Rivu {
struct Bankruptcy {
	int32_t seatId = 0;
	void Read(const Json &in) { DEMAND(in, seatId); }
};
using MsgBankRupt = Result<Bankruptcy>;

struct BenefitsUseUp { void Read(const Json &) {} };
using MsgBenefitsUseUp = Result<BenefitsUseUp>;

struct BenefitsCountDown {
	// Seconds until the next ones can be taken.
	int32_t cdLeftTime = 0, leftTimes = 0;
	int64_t gainChips = 0, userId = 0;
	void Read(const Json &in)
	{
		READ(in, leftTimes, userId);
		ReadMember(in, "senconds", cdLeftTime);
		ReadMember(in, "sendChips", gainChips);
	}
};
using MsgBenefitsCountDown = Result<BenefitsCountDown>;

// Coins that were paid: for the day before, or because he has asked for them.
struct BenefitsPaid {
	int32_t reason = 0;
	int64_t userId = 0, chip = 0;
	void Read(const Json &in) { READ(in, reason, userId, chip); }
	bool IsMine() const;
};
using MsgBenefitsYesterday = Result<BenefitsPaid>;
using MsgBenefitsGet = Result<BenefitsPaid>;

struct BenefitsLeftTime {
	int32_t left = 0;
	void Read(const Json &in) { DEMAND(in, left); }
};
using MsgBenefitsLeftTime = Result<BenefitsLeftTime>;

class Benefit : public Shared {
public:
	enum BankRuptType { USEUP, RECEIVED, WAITING };

	// Less than the cheapest shot costs.
	static bool IsTooFew(int64_t coins);
	// He has too few, for a shot at a table and for a spin elsewhere, and the server has said so.
	static bool isBankrupt();
	// RECEIVED when he may take them now.
	static BankRuptType bankRuptType();
	// In seconds.
	static int32_t getAlmsLeftTime();

	// How often he may still take them today, and what he gets.
	static inline PerPlayer<int32_t> leftTimes = 0;
	static inline PerPlayer<int64_t> sendChips = 0;
	// When they can be taken, in milliseconds of the device's clock.
	static inline PerPlayer<int64_t> endTick = 0;
	static inline PerPlayer<bool> isTold = false, isUsedUp = true;
	// As far as it is known: a machine says it, and whoever is offered free coins has less.
	static inline PerPlayer<int64_t> lowestBet = 0;
};
}
