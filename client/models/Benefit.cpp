/*
 * Follows the player from running out of coins to being paid. The handlers move the state: "bkrpt"
 * on the player's own seat ends HAS_COINS, a countdown sets OFFERED, and a payment brings
 * HAS_COINS back. isBankrupt and bankRuptType only read that state, together with the coins and
 * the device's clock.
 */
#include "Benefit.h"

#include "client/core/EventCenter.h"
#include "client/core/ItemId.h"
#include "client/net/NetCenter.h"
#include "client/platform/SDKInterface.h"
#include "client/player/Me.h"
#include "client/player/TableSeat.h"
#include "client/player/Where.h"
#include "client/tables/Weapons.h"
#include "client/wallet/Wallet.h"
#include "engine/core/Clock.h"
#include "engine/reflect/Reflect.h"

using namespace std;

namespace Rivu {
namespace {
	// How long a fountain shows the coins at a table before the balance has them.
	constexpr float FOUNTAIN_SECONDS = 3;
	// How long the coins take elsewhere, where only the balance shows them.
	constexpr float WALLET_SECONDS = 1;
}

// The minimum of 1 keeps a player with 0 coins below the limit even if the cost is 0.
bool Benefit::IsBelowCheapestShot(int64_t coins) { return coins < max(Config::GetWeaponCost(Config::minWeaponId), 1); }

bool Benefit::isBankrupt()
{
	// With 300 coins and a lowest bet of 500 this holds at a machine, but not in a table scene,
	// where only the cheapest shot counts.
	const bool isBelowLowestBet = !Where::IsInTableScene() && Me::gold() < lowestBet;
	return state != HAS_COINS && (isBelowLowestBet || IsBelowCheapestShot(Me::gold()));
}

Benefit::BankRuptType Benefit::bankRuptType()
{
	// This includes HAS_COINS, so USEUP alone does not mean that the player needs coins.
	if(state != OFFERED)
		return USEUP;
	return getAlmsLeftTime() > 0 ? WAITING : RECEIVED;
}

int Benefit::getAlmsLeftTime()
{
	const int64_t milliseconds = max<int64_t>(terms().endTick - Clock::UnixMillis(), 0);
	// Rounds up: 1500 ms give 2 seconds and 1 ms gives 1, so 0 appears only when the wait is
	// really over.
	return int(min<int64_t>((milliseconds + 999) / 1000, INT32_MAX));
}

void Benefit::MarkOutOfCoins()
{
	// An offer that has already arrived stays.
	if(state == HAS_COINS)
		state = NOT_OFFERED;
}

void Benefit::Offer(const BenefitsCountDown &msg)
{
	state = OFFERED;
	// A player with 300 coins raises the bet to at least 301, so that isBankrupt holds outside the
	// tables too.
	lowestBet = max<int64_t>(lowestBet, Me::gold() + 1);
	// The wait becomes a point in time, so nothing has to count down. It is multiplied in 64 bits,
	// as milliseconds could overflow an int.
	terms = BenefitTerms{
		.leftTimes = msg.leftTimes,
		.sendChips = msg.gainChips,
		.endTick = Clock::UnixMillis() + max(msg.cdLeftTime, 0) * int64_t(1000),
	};
	EventCenter::Trigger("show_alms");
}

void Benefit::Apply(const BenefitsLeftTime &msg)
{
	terms.leftTimes = msg.left;
	if(msg.left <= 0)
		MarkUsedUp();
}

void Benefit::MarkUsedUp()
{
	state = NOT_OFFERED;
	EventCenter::Trigger("show_alms");
}

HANDLE("bkrpt", const MsgBankRupt &msg)
{
	// Other players' seats leave the state alone, but still raise the event below.
	if(TableSeat::IsOwnSeat(msg.seatId)) {
		Benefit::MarkOutOfCoins();
		SDKInterface::Inst().Report("bkrpt", "bkrpt");
	}
	EventCenter::Trigger("bankrupt", {msg.seatId});
}

HANDLE("fish_benefits_useup", const MsgBenefitsUseUp &) { Benefit::MarkUsedUp(); }

HANDLE("fish_benefits_countdown", const MsgBenefitsCountDown &msg)
{
	if(msg.userId == Me::userId())
		Benefit::Offer(msg);
}

HANDLE("fish_benefits_timesLeft", const MsgBenefitsLeftTime &msg) { Benefit::Apply(msg); }

HANDLE("fish_benefits_get", const MsgBenefitsGet &msg)
{
	if(!msg.HasPaidMe())
		return;
	Benefit::MarkPaid();
	const float showSeconds = Where::IsAtTable() ? FOUNTAIN_SECONDS : WALLET_SECONDS;
	Wallet::HoldBack(CurrencyId::COINS, msg.chip, showSeconds);
	Raise(BenefitClaimed{.userId = msg.userId, .coins = msg.chip});
}

// This payment does not touch the state: a benefit offered today remains open.
HANDLE("fish_benefits_yesterday_send", const MsgBenefitsYesterday &msg)
{
	if(msg.HasPaidMe())
		Wallet::HoldBack(CurrencyId::COINS, msg.chip, WALLET_SECONDS);
}

REFLECT(Benefit, Shared)
{
	STATICS(isBankrupt, bankRuptType, getAlmsLeftTime);
	STATICS_OF(terms, leftTimes, sendChips);
}
}
