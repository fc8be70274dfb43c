#pragma once

#include "client/core/CannonLevel.h"
#include "sandbox/Sandbox.h"
#include "sandbox/answers/gifts/Festival.h"
#include "sandbox/calendar/ServerDay.h"
#include "sandbox/shared/Economy.h"
#include "tests/sandbox/GameTables.h"

namespace Rivu {
// A player with a strong cannon, who has logged in.
struct StrongPlayer : GameTables {
	static constexpr int STRONG = CannonLevel::X25000, WEAK = CannonLevel::X100;

	StrongPlayer()
	{
		server->account.Write(Saved::FESTIVAL_GIFTS, {});
		server->account.Write(Saved::BEST_CANNON, STRONG);
		server->Ask("bind_user", "");
	}

	// Sends a request, and returns its gain in coins. Diamonds count as many coins as the shop sells for the same money.
	int64_t GainOf(const char *cmd, const char *action, Json params = Json::Object())
	{
		constexpr int64_t COINS_PER_DIAMOND = 1000;
		auto worth = [&] {
			return server->account.Coins() +
				Economy::PurchaseCoins(server->account, COINS_PER_DIAMOND) * server->account.Count(CurrencyId::DIAMONDS);
		};
		const int64_t before = worth();
		server->Ask(cmd, action, params);
		return worth() - before;
	}

	// Adds coins for an evening at that bet.
	void Afford(int64_t bet) { server->account.Add(CurrencyId::COINS, 1000 * bet); }

	void NextDay()
	{
		Sandbox::SkipTime(ServerDay::DAY_SECONDS);
		server->Update();
	}

	Obj<Sandbox> server = New<Sandbox>("", [](Json) {});
};
}
