// Free coins for players who have run out: a few times a day, each after a wait.
#pragma once

#include "MsgBase.h"
#include "PerPlayer.h"
#include "ReadArgs.h"

namespace Rivu {
struct Bankruptcy {
	int32_t seatId = 0;
	void Read(const Json &in) { READ_REQUIRED(in, seatId); }
};
using MsgBankRupt = Result<Bankruptcy>;

// The player has taken all free coins of the day.
struct BenefitsUseUp {
	void Read(const Json &) {}
};
using MsgBenefitsUseUp = Result<BenefitsUseUp>;

struct BenefitsCountDown {
	// Seconds until the next free coins.
	int32_t cdLeftTime = 0;
	// How often the player can still take free coins today.
	int32_t leftTimes = 0;
	int64_t gainChips = 0, userId = 0;

	void Read(const Json &in)
	{
		READ(in, leftTimes, userId);
		ReadMember(in, "senconds", cdLeftTime);
		ReadMember(in, "sendChips", gainChips);
	}
};
using MsgBenefitsCountDown = Result<BenefitsCountDown>;

// Free coins that were paid: for the day before, or at the player's request.
struct BenefitsPaid {
	int32_t reason = 0;
	int64_t userId = 0, chip = 0;
	void Read(const Json &in) { READ(in, reason, userId, chip); }
	bool IsMine() const;
};
using MsgBenefitsYesterday = Result<BenefitsPaid>;
using MsgBenefitsGet = Result<BenefitsPaid>;

// "get_alms_success"
struct FreeCoinsPaid {
	int64_t userId = 0, coins = 0;
};

struct BenefitsLeftTime {
	int32_t left = 0;
	void Read(const Json &in) { READ_REQUIRED(in, left); }
};
using MsgBenefitsLeftTime = Result<BenefitsLeftTime>;

// The relief: whether the player needs it, and when it can be taken. Others only read its values.
class Benefit : public Shared {
public:
	enum BankRuptType { USEUP, RECEIVED, WAITING };

	// Whether the coins do not pay the cheapest shot.
	static bool IsBelowCheapestShot(int64_t coins);
	// Whether the player cannot pay a shot at a table, or a spin elsewhere, and the server has confirmed it.
	static bool isBankrupt();
	// RECEIVED when free coins can be taken now.
	static BankRuptType bankRuptType();
	static bool CanClaim() { return bankRuptType() == RECEIVED; }
	// Whether the player needs free coins and gets some today, now or after a wait.
	static bool IsOffered() { return isBankrupt() && !isUsedUp; }
	// Seconds until free coins can be taken.
	static int32_t getAlmsLeftTime();

	// The player could not pay a shot.
	static void MarkOutOfCoins() { isOutOfCoins = true; }
	// The server offers free coins after a wait.
	static void Offer(const BenefitsCountDown &msg);
	static void Apply(const BenefitsLeftTime &msg);
	// There are no free coins left today. Raises "show_alms".
	static void MarkUsedUp();
	// The player has got the free coins that were due.
	static void MarkPaid();
	// Each machine has a lowest bet of its own; 0 for an unknown one.
	static void SetLowestBet(int64_t bet) { lowestBet = bet; }

	// How often the player can still take free coins today.
	static inline PerPlayer<int32_t, Benefit> leftTimes = 0;
	// How many coins the player gets each time.
	static inline PerPlayer<int64_t, Benefit> sendChips = 0;
	// Whether the player has run out of coins, as the server says.
	static inline PerPlayer<bool, Benefit> isOutOfCoins = false;
	// Whether there are no free coins left today.
	static inline PerPlayer<bool, Benefit> isUsedUp = true;

private:
	// The lowest bet, as far as it is known: machines tell it, and a player who is offered free coins has less.
	static inline PerPlayer<int64_t> lowestBet = 0;
	// When free coins can be taken, in milliseconds of the device's clock.
	static inline PerPlayer<int64_t> endTick = 0;
};
}
