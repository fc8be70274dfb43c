// Spins at a machine bring things for the season, or pearls, as fish do.
#include "client/core/GameRules.h"
#include "engine/core/Random.h"
#include "sandbox/Answer.h"
#include "sandbox/answers/pearls/Pearls.h"
#include "sandbox/answers/season/Season.h"
#include "sandbox/shared/SpinReport.h"

using namespace std;

namespace Rivu {
namespace {
	// Whether the next spin brings something: every second one does.
	const SavedValue<bool> NEXT_SPIN_BRINGS_ITEM{"nextSpinBringsItem"};
}

ON_SPIN(Sandbox &server, const SpinReport &spin)
{
	if(spin.paidBet < GameRules::MIN_BET_WITH_DROPS)
		return;

	const bool bringsSomething = server.account.Read(NEXT_SPIN_BRINGS_ITEM);
	server.account.Write(NEXT_SPIN_BRINGS_ITEM, !bringsSomething);
	if(!bringsSomething)
		return;
	if(Pearls::AreDropped(server))
		Pearls::Add(server, {.count = 1 + Random::Range(0, 4)});
	else
		Season::Settle(server).AddItems({}, 1 + Random::Range(0, 3));
}

// Tells which things fish and spins bring.
ANSWER("game_update_lottery_types")
{
	const char *type = "lottery";
	if(Season::ScheduledRun(server))
		type = "competition";
	else if(Pearls::AreDropped(server))
		type = "peal_present";
	Reply({{"userId", USER_ID}, {"openType", type}});
}
}
