// The free coins of the lobby. A relic adds to them.
#include "engine/core/DateTime.h"
#include "sandbox/calendar/Timetable.h"
#include "sandbox/shared/FreeCoinState.h"
#include "sandbox/shared/Levels.h"
#include "sandbox/shared/RedDots.h"
#include "sandbox/shared/Relics.h"

using namespace std;

namespace Rivu {
namespace {
	const FreeCoinState::Rules RULES{
		.progress = Saved::LOBBY_FREE_COINS,
		.waitSeconds = DateTime::HOUR_SECONDS,
		.giftsForDice = 5,
		.giftsForWheel = 4,
	};

	Json StateToJson(const Account &account, double now)
	{
		return {{"action", "get_free_coin_info"}, {"code", 0}, {"res", FreeCoinState(account, RULES).ToJson(now)}};
	}

	Json ClaimCoins(Account &account, double now, FreeCoinState::Gift gift)
	{
		const optional<int> factor = FreeCoinState::Claim(account, RULES, now, gift);
		Json reply{{"action", "get_free_coin_rewards"}, {"code", Sandbox::ResultCode(factor.has_value())}, {"type", gift}};
		if(!factor)
			return reply;

		const int64_t base = Levels::FreeCoins(account);
		const int64_t coins = base * *factor;
		Json res = FreeCoinState::PaymentToJson(base, *factor);
		Relics::PayWithBonus(account, res);
		reply.Set("res", res);

		if(Json more = res.At("artifact_addition")) {
			more.Set("add_chip", Relics::WithRewardBonus(account, coins) - coins);
			reply.Set("artifact_addition", more);
		}
		return reply;
	}
}

// On the first day tasks lead the player; the dot appears on the second one, or after the first gift.
RED_DOT("free_coin_lottery", const Account &account, double now)
{
	const bool isOpen = Timetable::PlayerDay(account, now) != 1 || account.Has(RULES.progress);
	return isOpen && FreeCoinState(account, RULES).IsAnyReady(now);
}

// Tables get the answer under the lobby's name.
ANSWER("game_get_free_coin_info") { Send("game", StateToJson(account, Now())); }
ANSWER("table_call2_get_free_coin_info") { Send("game", StateToJson(account, Now())); }
ANSWER("game_get_free_coin_rewards") { Send("game", ClaimCoins(account, Now(), params.At("type").As<FreeCoinState::Gift>())); }
ANSWER("table_call2_get_free_coin_rewards") { Send("game", ClaimCoins(account, Now(), params.At("type").As<FreeCoinState::Gift>())); }
}
