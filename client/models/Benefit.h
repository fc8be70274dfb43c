// The benefit: coins for players who have run out of them, a few times a day, each time after a wait.
#pragma once

#include "client/core/PerPlayer.h"
#include "client/core/Raise.h"
#include "client/messages/BenefitMessages.h"

namespace Rivu {
struct BenefitClaimed {
	static constexpr const char *EVENT = "get_alms_success";
	int64_t userId = 0, coins = 0;
};

// The benefit as it was offered last.
struct BenefitTerms {
	// How often the player can still claim it today.
	int leftTimes = 0;
	// How many coins the player gets each time.
	int64_t sendChips = 0;
	// When the benefit can be claimed, in milliseconds of the device's clock.
	int64_t endTick = 0;
};

// Whether the player needs the benefit, and when it can be claimed.
class Benefit : public Shared {
public:
	enum BankRuptType { USEUP, RECEIVED, WAITING };

	// Whether the coins do not pay the cheapest shot.
	static bool IsBelowCheapestShot(int64_t coins);
	// Whether the player cannot pay a shot at a table, or a spin elsewhere, and the server has confirmed it.
	static bool isBankrupt();
	// RECEIVED when the benefit can be claimed now.
	static BankRuptType bankRuptType();
	static bool CanClaim() { return bankRuptType() == RECEIVED; }
	// Whether the player needs the benefit and gets one today, now or after a wait.
	static bool IsOffered() { return isBankrupt() && state == OFFERED; }
	// Seconds until the benefit can be claimed.
	static int getAlmsLeftTime();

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

	static inline PerPlayer<BenefitTerms, Benefit> terms;

private:
	// The server's last word. It does not tell when the player has got coins elsewhere: see isBankrupt.
	enum State { HAS_COINS, OFFERED, NOT_OFFERED };
	static inline PerPlayer<State> state = HAS_COINS;
	// The lowest bet, as far as it is known: machines tell it, and a player who is offered the benefit has less.
	static inline PerPlayer<int64_t> lowestBet = 0;
};
}
