/*
 * Works out what share of the stake a table pays back, and from which sources. PlayHour plays one
 * hour on a new server and splits the coins gained by source; PrintHours adds up many such hours
 * and prints the average, its uncertainty and the items won. PrintBestHour then compares the hour
 * with the highest payback to the total. The weak-cannon report runs the same hours with a changed
 * ShotStyle.
 */
#include "HourReports.h"

#include "RichPlayer.h"
#include "client/core/CannonLevel.h"
#include "client/tables/FishTables.h"
#include "engine/core/DateTime.h"
#include "sandbox/shared/ConfigTables.h"
#include "sandbox/shared/FishFacts.h"
#include "sandbox/shared/Levels.h"
#include "sandbox/table/TableRoom.h"

using namespace std;

namespace Rivu {
namespace {
	// The usual level of a player with this cannon.
	int LevelWith(int cannon) { return clamp(int(cbrt(double(ConfigTables::WeaponCost(cannon)) * 10)), 1, 90); }

	// Whether this kind of fish brings cards for the best cannon.
	bool HasCards(int kind) { return FishFacts::Family(kind) == "golden" || FishFacts::TypeOfFish(kind) >= Config::Fish::BONUS; }

	// The costs and gains of an hour at a table.
	struct Hour {
		double staked = 0, paidBack = 0;
		// The entries add up to `paidBack`, since PlayHour books whatever is left over as
		// "others".
		map<Text, double> coinsBySource;
		Account::Counts itemCounts;

		double Payback() const { return paidBack / staked; }

		void Add(const Hour &other)
		{
			// Stakes and gains are added separately, so the payback of a sum weighs each hour by
			// its stake.
			staked += other.staked;
			paidBack += other.paidBack;
			for(const auto &[source, coins] : other.coinsBySource)
				coinsBySource[source] += coins;
			for(const auto &[itemId, count] : other.itemCounts)
				itemCounts[itemId] += count;
		}
	};

	struct ShotStyle {
		// None for the best cannon.
		optional<int> weakCannon = {};
		// Fires only at fish that bring cards.
		bool isPicky = false;
	};

	Hour PlayHour(int cannon, int number, ShotStyle style)
	{
		Obj<Sandbox> server = NewServer();
		Account &account = server->account;
		// These items are set to 0 before the counts are taken, so the hour starts without them.
		for(int item : {ItemId::LOCK, ItemId::FREEZE, ItemId::SUMMON, ItemId::LASER1, ItemId::NBOMB})
			account.Set(item, 0);
		GiveCannon(account, cannon);
		// Somebody who has caught some before: the first golden fish and the first boss pay more than all later ones.
		account.Write(Saved::GOLDEN_CATCHES, 50);
		account.Write(Saved::BOSS_CATCHES, 20);
		Account::Counts before = account.ItemCounts();
		LevelProgress level = account.Read(Saved::LEVEL_PROGRESS);
		// A shot of 5000 coins gives the cube root of 50,000, cut down to level 36. The rest of
		// the progress is written back as it was.
		level.level = LevelWith(cannon);
		account.Write(Saved::LEVEL_PROGRESS, level);

		server->StartAnew<TableServer>(1, unsigned(cannon * 1000 + number + 1));
		TablePlayer player(*server);
		double coinsOfLevels = 0;
		// Coins for a new level are not among the seat's wins, so they are gathered from the
		// messages; the first gain is taken as the coins.
		player.onMessage = [&](const Json &message) {
			if(message.At("cmd").ToText() == "user_level_up")
				coinsOfLevels += double(message.At("result").At("gain").At(0).At("count").As<int64_t>());
		};

		// The room is chosen for the weak cannon, and the cannon is changed once the player sits
		// there.
		player.Sit(style.weakCannon ? TableRoom::DeepestFor(*style.weakCannon, START_COINS).id : 0);
		if(style.weakCannon)
			server->Feature<TableServer>().ChangeCannon(*style.weakCannon);
		if(style.isPicky)
			player.habits.wants = HasCards;

		player.Play(DateTime::HOUR_SECONDS);
		player.Leave();

		const TableSeats::Stats &stats = server->Feature<TableServer>().seats.StatsOf(1);
		Hour hour;
		hour.staked = double(stats.paid);
		// This relies on a wallet that held exactly START_COINS at the beginning. If it ends 300
		// lower after a stake of 1000, then 700 came back.
		hour.paidBack = double(account.Coins() - START_COINS) + hour.staked;

		// What neither levels nor wins explain: of 700 paid back, 50 for levels and 600 in wins
		// leave 50.
		double others = hour.paidBack - coinsOfLevels;
		for(const auto &[source, coins] : stats.winsBySource) {
			hour.coinsBySource[source] = double(coins);
			others -= double(coins);
		}

		hour.coinsBySource["levels"] = coinsOfLevels;
		hour.coinsBySource["others"] = others;
		for(const auto &[itemId, count] : account.ItemCounts())
			hour.itemCounts[itemId] = count - before[itemId];
		return hour;
	}

	// Says of which source the best hour had most, against the usual: a single lucky prize, or a fault.
	void PrintBestHour(const vector<Hour> &hours, const Hour &all)
	{
		const Hour &best = *ranges::max_element(hours, {}, &Hour::Payback);
		// A source that gave 30 % of the stake in the best hour and 12 % over all hours has an
		// excess of 18. The lookup always finds it, because `all` includes the best hour.
		auto excess = [&](const auto &entry) {
			auto usual = all.coinsBySource.find(entry.first);
			return entry.second / best.staked - usual->second / all.staked;
		};
		const auto source = ranges::max_element(best.coinsBySource, {}, excess);
		printf("        the best hour gave %.0f %%, with %.0f of %s more than usual\n", best.Payback() * 100, excess(*source) * 100,
			source->first.c_str());
	}

	void PrintHours(int cannon, int count, ShotStyle style = {})
	{
		vector<Hour> hours;
		Hour all;
		double squares = 0;
		for(int number = 0; number < count; ++number) {
			hours.push_back(PlayHour(cannon, number, style));
			all.Add(hours.back());
		}
		// A second pass, because the deviations need the payback of all hours together.
		for(const Hour &hour : hours)
			squares += pow(hour.Payback() - all.Payback(), 2);

		if(style.weakCannon) {
			printf("shoots for %d at %s\n", ConfigTables::WeaponCost(*style.weakCannon),
				style.isPicky ? "golden fish, bonus fish and bosses" : "any fish");
		}

		// The margin is the standard error of the mean: 100 hours that are each 10 points off give
		// 1.0.
		printf("%7d  %5.1f %% (give or take %.1f) of %12.0f ", ConfigTables::WeaponCost(cannon), all.Payback() * 100,
			100 * sqrt(squares) / count, all.staked / count);
		for(const auto &[source, coins] : all.coinsBySource)
			printf("  %s %.1f", source.c_str(), coins / all.staked * 100);

		printf("\n        an hour brings");
		// Coins are left out, as the line above has them by source.
		for(const auto &[itemId, number] : all.itemCounts) {
			if(number && itemId != CurrencyId::COINS)
				printf("  %s %.1f", Account::NameOf(itemId).c_str(), double(number) / count);
		}

		printf("\n");
		PrintBestHour(hours, all);
	}
}

void PrintPayback(int cannon, int hours) { PrintHours(cannon, hours); }

void PrintPaybackOfWeakCannons(int cannon, int hours)
{
	constexpr int STEPS[] = {10, 26};
	for(int steps : STEPS) {
		for(bool isPicky : {false, true}) {
			// Steps that would lead below the first cannon are skipped, so a low cannon may print
			// fewer blocks or none.
			if(cannon - steps >= CannonLevel::FIRST)
				PrintHours(cannon, hours, {.weakCannon = cannon - steps, .isPicky = isPicky});
		}
	}
}
}
