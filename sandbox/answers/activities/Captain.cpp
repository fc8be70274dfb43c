/*
 * Runs two games of chance that multiply a base amount of coins: each is free once a day, and
 * further turns cost a boss fragment. Catching one of the listed bosses may bring such a fragment,
 * which goes straight to the account. The page and the answer to a turn use the same checks, so a
 * game shown as playable is one the player can start or pay for. The saved days of the two games
 * are separate, while the fragments serve both.
 */
#include "Captain.h"

#include "ActivityList.h"
#include "client/core/FishKind.h"
#include "engine/core/Random.h"
#include "sandbox/calendar/ServerDay.h"
#include "sandbox/shared/Economy.h"
#include "sandbox/shared/RedDots.h"
#include "sandbox/shared/Relics.h"
#include "sandbox/table/TableServer.h"

namespace Rivu {
namespace {
	// The fields of the wheel.
	constexpr int FACTORS[] = {1, 2, 2, 3, 3, 4, 5, 10};

	// The coins that a game multiplies.
	int64_t BaseCoins(const Account &account)
	{
		constexpr double SHOTS = 5;
		// The relics' bonus is already in the base, so the drawn factor multiplies it as well.
		return Relics::WithRewardBonus(account, Economy::GiftOfShots(account, SHOTS, 5000));
	}

	enum CaptainGame { DIE, WHEEL };
	// Requests and the red dot go through this list, so a game that is missing here can't be
	// played.
	constexpr CaptainGame GAMES[] = {DIE, WHEEL};
	// The game's name in messages.
	Text NameOf(CaptainGame game) { return game == DIE ? "die" : "wheel"; }
	// The wheel draws from the list of its fields, in which 2 and 3 take up two of the eight
	// places each.
	int DrawFactor(CaptainGame game) { return game == DIE ? Random::Range(1, 7) : Random::Pick(FACTORS); }

	const SavedValue<int64_t> CAPTAIN_DIE_DAY{"captainDieDay"}, CAPTAIN_WHEEL_DAY{"captainWheelDay"};
	const SavedValue<int64_t> &LastDay(CaptainGame game) { return game == DIE ? CAPTAIN_DIE_DAY : CAPTAIN_WHEEL_DAY; }

	bool IsFree(const Account &account, double now, CaptainGame game) { return !ServerDay::WasDoneToday(account, now, LastDay(game)); }

	// A fragment of these bosses buys another turn.
	struct Fragment {
		int boss, item;
	};
	// The order decides which fragment is spent first if the player owns several kinds.
	constexpr Fragment FRAGMENTS[] = {
		{FishKind::NINE_TAILED_FOX, ItemId::FRAGMENT_ALI},
		{FishKind::LOTUS_PRINCE, ItemId::FRAGMENT_NEZHA},
		{FishKind::PIG_MARSHAL, ItemId::FRAGMENT_ZHUBAJIE},
		{FishKind::MONKEY_KING, ItemId::FRAGMENT_SUNWUKONG},
	};

	bool HasFragment(const Account &account)
	{
		auto owns = [&](const Fragment &fragment) { return account.Count(fragment.item) > 0; };
		return std::ranges::any_of(FRAGMENTS, owns);
	}

	bool PayFragment(Account &account)
	{
		auto pay = [&](const Fragment &fragment) { return account.Spend(fragment.item, 1); };
		// Stops at the first payment that succeeds, so a turn costs one fragment at most. Without
		// a fox fragment but with two of the next kind, one of those two goes.
		return std::ranges::any_of(FRAGMENTS, pay);
	}
}

ON_CATCH(Sandbox &server, TableServer::Caught &caught)
{
	auto fragment = std::ranges::find(FRAGMENTS, caught.kind, &Fragment::boss);
	// Catches of other players and of other fish bring nothing.
	if(fragment == std::end(FRAGMENTS) || !caught.isOwn)
		return;
	const double share = Economy::EarnedShare(server.account, caught.shot.Cost());
	// The chance equals the share: 0.25 becomes one in 4.
	if(!server.Feature<TableServer>().rng.RollOneIn(1 / share))
		return;
	server.account.Add(fragment->item, 1);
	// Adds the fragment to the catch's own items as well; the line above has already booked it.
	caught.items.Append({{"itemId", fragment->item}, {"count", 1}});
}

Json Captain::Page(const Account &account, double now, int64_t endTime)
{
	const bool canPay = HasFragment(account);
	return {
		{"endTime", endTime},
		{"name", "string_captain"},
		{"bundle", "ui_warcraft"},
		{"prefab", "captain"},
		{"base", BaseCoins(account)},
		{"die", canPay || IsFree(account, now, DIE)},
		{"wheel", canPay || IsFree(account, now, WHEEL)},
	};
}

RED_DOT("captain", const Account &account, double now)
{
	// Looks at free turns only, so a player who merely owns fragments sees no dot, though the page
	// still offers the games.
	return std::ranges::any_of(GAMES, [&](CaptainGame game) { return IsFree(account, now, game); });
}

ANSWER("activity_fish_captain")
{
	const auto game = std::ranges::find(GAMES, params.At("game").ToText(), NameOf);
	// The order matters: an unknown name ends the check before `game` is read, and a fragment is
	// spent only when the free turn is gone.
	if(game == std::end(GAMES) || (!IsFree(account, Now(), *game) && !PayFragment(account)))
		return Refuse();

	const int factor = DrawFactor(*game);
	const int64_t base = BaseCoins(account);
	const int64_t coins = base * factor;
	// A paid turn marks the day too, which changes nothing, as it was marked already.
	ServerDay::MarkDone(account, Now(), LastDay(*game));
	account.Add(CurrencyId::COINS, coins);

	Json answer{{"game", NameOf(*game)}, {"base", base}, {"factor", factor}, {"reward", Account::ToJson({{CurrencyId::COINS, coins}})}};
	Relics::AddBonus(account, answer);
	Reply(answer);
	ActivityList::SendAgain(server);
}
}
