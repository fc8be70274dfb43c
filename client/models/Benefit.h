// The benefit: coins for players who have run out of them, a few times a day, each time after a wait.
#pragma once

#include "client/core/PerPlayer.h"
#include "client/core/Raise.h"
#include "client/net/MsgBase.h"

namespace Rivu {
struct Bankruptcy {
	int32_t seatId = 0;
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
	int32_t cdLeftTime = 0;
	// How often the player can still take the benefit today.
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

// A benefit that was paid: for the day before, or at the player's request.
struct BenefitsPaid {
	// Why the server has refused; 0 if it has paid.
	int32_t reason = 0;
	int64_t userId = 0, chip = 0;
	void Read(const Json &in) { READ(in, reason, userId, chip); }
	// Whether this player has got the coins.
	bool IsMine() const;
};
using MsgBenefitsYesterday = Result<BenefitsPaid>;
using MsgBenefitsGet = Result<BenefitsPaid>;

struct BenefitReceived {
	static constexpr const char *EVENT = "get_alms_success";
	int64_t userId = 0, coins = 0;
};

struct BenefitsLeftTime {
	int32_t left = 0;
	void Read(const Json &in) { READ_REQUIRED(in, left); }
};
using MsgBenefitsLeftTime = Result<BenefitsLeftTime>;

// Whether the player needs the benefit, and when it can be taken.
class Benefit : public Shared {
public:
	enum BankRuptType { USEUP, RECEIVED, WAITING };

	// Whether the coins do not pay the cheapest shot.
	static bool IsBelowCheapestShot(int64_t coins);
	// Whether the player cannot pay a shot at a table, or a spin elsewhere, and the server has confirmed it.
	static bool isBankrupt();
	// RECEIVED when the benefit can be taken now.
	static BankRuptType bankRuptType();
	static bool CanClaim() { return bankRuptType() == RECEIVED; }
	// Whether the player needs the benefit and gets one today, now or after a wait.
	static bool IsOffered() { return isBankrupt() && state == OFFERED; }
	// Seconds until the benefit can be taken.
	static int32_t getAlmsLeftTime();

	// The player could not pay a shot. The server tells next what it offers.
	static void MarkOutOfCoins();
	// The server offers a benefit after a wait. Raises "show_alms".
	static void Offer(const BenefitsCountDown &msg);
	static void Apply(const BenefitsLeftTime &msg);
	// There is no benefit left today. Raises "show_alms".
	static void MarkUsedUp();
	// The player has got the benefit that was due.
	static void MarkPaid() { state = HAS_COINS; }
	// Each machine has a lowest bet of its own; 0 for an unknown one.
	static void SetLowestBet(int64_t bet) { lowestBet = bet; }

	// How often the player can still take the benefit today.
	static inline PerPlayer<int32_t, Benefit> leftTimes = 0;
	// How many coins the player gets each time.
	static inline PerPlayer<int64_t, Benefit> sendChips = 0;

private:
	// The server's last word. It does not tell when the player has got coins elsewhere: see isBankrupt.
	enum State { HAS_COINS, OFFERED, NOT_OFFERED };
	static inline PerPlayer<State> state = HAS_COINS;
	// When the offered benefit can be taken, in milliseconds of the device's clock.
	static inline PerPlayer<int64_t> endTick = 0;
	// The lowest bet, as far as it is known: machines tell it, and a player who is offered the benefit has less.
	static inline PerPlayer<int64_t> lowestBet = 0;
};
}
