/*
 * Measures how long coins last and how often a good catch comes, by letting simulated players fire
 * on new servers. PrintBoughtCoins plays one small pack after another until the wallet is empty or
 * the time is up. PrintFirstHours plays newcomers twice, once at any fish and once at small ones,
 * and averages what PlayFirstHour returns.
 */
#include "HourReports.h"

#include "RichPlayer.h"
#include "bench/Median.h"
#include "engine/core/DateTime.h"
#include "engine/scene/Time.h"
#include "sandbox/shared/ConfigTables.h"
#include "sandbox/shared/Economy.h"
#include "sandbox/shared/FishFacts.h"

using namespace std;

namespace Rivu {
namespace {
	// How many shots a great catch pays at least.
	constexpr int GREAT_CATCH_SHOTS = 20;
	constexpr int PART_SECONDS = 600;
	constexpr size_t PARTS = 6;

	// Holds one player's hour, and also the sums over all players. Parts that a player does not
	// finish keep 0 coins, which lowers the average.
	struct FirstHour {
		// For each part of the hour; the coins are those at its end.
		array<double, PARTS> greatCatches{}, coins{};
		// The longest time from one great catch to the next, in seconds.
		double longestWait = 0;
		// Whether the coins run out within the hour.
		bool isDry = false;
	};

	FirstHour PlayFirstHour(int cannon, int number, bool wantsSmallFish)
	{
		Obj<Sandbox> server = New<Sandbox>();
		server->account.ResetToFirstVisit();
		GiveCannon(server->account, cannon);

		server->StartAnew<TableServer>(1, unsigned(number));
		TablePlayer player(*server);
		// Small fish are those that pay fewer than 20 shots on average, though a single one may
		// still pay more.
		if(wantsSmallFish)
			player.habits.wants = [](int kind) { return FishFacts::MeanMultiple(kind) < GREAT_CATCH_SHOTS; };
		FirstHour hour;
		size_t part = 0;
		double lastCatchTime = Time::RealTime();
		// The handler runs while Play does and shares `part` with the loop below, so a catch is
		// counted in the part being played.
		player.onMessage = [&](const Json &message) {
			if(message.At("cmd").ToText() != "catch_success" || message.At("seatId").As<int>() != 1)
				return;
			// The limit follows the cannon of the catch: at 1000 coins a shot, a catch has to pay
			// 20,000.
			const int64_t shotCost = ConfigTables::WeaponCost(message.At("weaponId").As<int>());
			if(message.At("items").At(0).At("count").As<int64_t>() < GREAT_CATCH_SHOTS * shotCost)
				return;

			++hour.greatCatches[part];
			// The first wait runs from the start of the hour; the time after the last great catch
			// is not counted.
			hour.longestWait = max(hour.longestWait, Time::RealTime() - exchange(lastCatchTime, Time::RealTime()));
		};

		player.Sit();
		// When Play returns false the loop stops before `part` grows, so a value below PARTS
		// afterwards means that the coins ran out.
		for(; part < PARTS && player.Play(PART_SECONDS); ++part)
			hour.coins[part] += double(server->account.Coins());
		hour.isDry = part < PARTS;
		return hour;
	}
}

void PrintBoughtCoins(int cannon, int packs)
{
	constexpr int64_t SMALLEST_PACK_COINS = 60'000;
	constexpr double PLAY_SECONDS = 10, MAX_SECONDS = 3 * DateTime::HOUR_SECONDS;
	vector<double> minutes;
	int64_t shots = 0;

	for(int pack = 0; pack < packs; ++pack) {
		Obj<Sandbox> server = New<Sandbox>();
		GiveCannon(server->account, cannon);
		shots = Economy::PurchaseCoins(server->account, SMALLEST_PACK_COINS) / ConfigTables::WeaponCost(cannon);
		// The wallet gets a whole number of shots, so no rest is left that cannot be fired: 60,000
		// coins at 7000 a shot become 8 shots, or 56,000 coins.
		server->account.Set(CurrencyId::COINS, shots * ConfigTables::WeaponCost(cannon));

		server->StartAnew<TableServer>(1, unsigned(cannon * 1000 + pack + 1));
		TablePlayer player(*server);
		player.habits.usesItems = false;
		player.Sit();
		double lasted = 0;
		// The step in which the coins run out is not added, so the time is rounded down to 10
		// seconds.
		while(lasted < MAX_SECONDS && player.Play(PLAY_SECONDS))
			lasted += PLAY_SECONDS;
		minutes.push_back(lasted / 60);
	}

	printf("%7d  %lld shots last %.0f minutes, a quarter of the packs less than %.0f, a quarter more than %.0f\n",
		ConfigTables::WeaponCost(cannon), static_cast<long long>(shots), Median(minutes), Percentile(minutes, 25), Percentile(minutes, 75));
}

void PrintFirstHours(int cannon, int players)
{
	for(bool wantsSmallFish : {false, true}) {
		FirstHour all;
		int dry = 0;
		// Both rounds use the same numbers from 1 to `players`, so they start their tables alike.
		for(int number = 1; number <= players; ++number) {
			const FirstHour hour = PlayFirstHour(cannon, number, wantsSmallFish);
			for(size_t part = 0; part < PARTS; ++part) {
				all.greatCatches[part] += hour.greatCatches[part];
				all.coins[part] += hour.coins[part];
			}
			all.longestWait += hour.longestWait;
			dry += hour.isDry ? 1 : 0;
		}

		printf("%7d  %s: %d of %d run dry, %.0f s at most without a catch of %dx\n", ConfigTables::WeaponCost(cannon),
			wantsSmallFish ? "small fish" : "any fish", dry, players, all.longestWait / players, GREAT_CATCH_SHOTS);
		// Catches are divided by players and by the 10 minutes of a part: 30 catches of 10 players
		// make 0.3 a minute.
		for(size_t part = 0; part < PARTS; ++part) {
			printf("        after %zu minutes %.0f coins, %.1f such catches a minute\n", (part + 1) * PART_SECONDS / 60,
				all.coins[part] / players, all.greatCatches[part] / players / (PART_SECONDS / 60));
		}
	}
}
}
