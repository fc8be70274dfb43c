/*
 * Runs two games, a die and a wheel, that multiply a base amount of coins. Each is free once a
 * day, and further turns cost a boss fragment, which the catch listener hands out by chance. The
 * page, the red dot and the answer share one note per game with the day of its last turn, so a
 * played turn changes what the other two tell.
 */
#include "Captain.h"

#include "ActivityList.h"
#include "FishKind.h"
#include "Random.h"
#include "RedDots.h"
#include "Relics.h"
#include "ServerDay.h"
#include "TableServer.h"
#include "Worth.h"

namespace Rivu {
namespace {
	int64_t Base(const Account &account) { return Relics::WithRewardBonus(account, Worth::GiftOfShots(account, 5, 5000)); }
	constexpr int FACTORS[] = {1, 2, 2, 3, 3, 4, 5, 10};

	bool IsFree(const Account &account, double now, const Text &game) { return !ServerDay::WasDoneToday(account, now, "captain_" + game); }

	// A remnant of these bosses buys another turn.
	struct Fragment {
		int boss, item;
	};
	constexpr Fragment FRAGMENTS[] = {{FishKind::NINE_TAILED_FOX, ItemId::FRAGMENT_ALI}, {FishKind::LOTUS_PRINCE, ItemId::FRAGMENT_NEZHA},
		{FishKind::PIG_MARSHAL, ItemId::FRAGMENT_ZHUBAJIE}, {FishKind::MONKEY_KING, ItemId::FRAGMENT_SUNWUKONG}};

	bool HasOne(const Account &account)
	{
		return std::ranges::any_of(FRAGMENTS, [&](const Fragment &one) { return account.Count(Account::Item(one.item)) > 0; });
	}

	// Stops at the first fragment that can be charged, so one piece goes at most, in the order of
	// FRAGMENTS.
	bool PayOne(Account &account)
	{
		return std::ranges::any_of(FRAGMENTS, [&](const Fragment &one) { return account.Charge(Account::Item(one.item), 1); });
	}

	[[maybe_unused]] const bool isListening = TableServer::AddCatchListener([](Sandbox &server, TableServer::Caught &caught) {
		auto left = std::ranges::find(FRAGMENTS, caught.kind, &Fragment::boss);
		// The chance is the earned share of the shot's cost: a share of 0.25 makes it one in 4.
		if(left == std::end(FRAGMENTS) || !caught.isOwn ||
			!server.Feature<TableServer>().dice.IsOneIn(1 / Worth::EarnedShare(server.account, caught.shot.Cost())))
			return;
		server.account.Add(Account::Item(left->item), 1);
		caught.items.Append({{"itemId", left->item}, {"count", 1}});
	});
}

Json Captain::Page(const Account &account, double now, int64_t end)
{
	return {{"endTime", end}, {"name", "string_captain"}, {"bundle", "ui_warcraft"}, {"prefab", "captain"}, {"base", Base(account)},
		{"die", HasOne(account) || IsFree(account, now, "die")}, {"wheel", HasOne(account) || IsFree(account, now, "wheel")}};
}

// Shows 0 to 2. Turns that a fragment could buy don't count here, though the page offers them.
RED_DOT("captain") { return IsFree(account, now, "die") + IsFree(account, now, "wheel"); }

ANSWER("activity_fish_captain")
{
	Text game = params.At("game").ToText();
	// An unknown game is refused first, and a fragment is charged only once the free turn is used
	// up.
	if((game != "die" && game != "wheel") || (!IsFree(account, Now(), game) && !PayOne(account)))
		return Reply({{"code", 1}});
	// The upper bound is exclusive, as the index into FACTORS needs. So the die gives 1 to 6, 3.5
	// on average, and the wheel's eight places average 3.75.
	int factor = game == "die" ? Random::Range(1, 7) : FACTORS[Random::Range(0, int(std::size(FACTORS)))];
	account.notes.Set("captain_" + game, ServerDay::DayNumber(Now()));
	int64_t base = Base(account);
	account.Add(Account::COINS, base * factor);
	Json answer{{"game", game}, {"base", base}, {"factor", factor}, {"reward", {{Account::COINS, base * factor}}}};
	Relics::AddBonus(account, answer);
	Reply(answer);
	ActivityList::SendAgain(server);
}
}
