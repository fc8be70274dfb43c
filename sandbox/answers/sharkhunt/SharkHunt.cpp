// The hunt for the great shark. Each torpedo pays by its damage; the last one pays more, and the shark comes back with full strength.
// The hardest volleys of a day and the best hunters of a week get lasers by mail. Messages call the shark "nian", and torpedoes
// firecrackers.
#include "SharkHunt.h"

#include "SharkPrizes.h"
#include "SharkRanking.h"
#include "client/core/Numbers.h"
#include "client/tables/Readable.h"
#include "engine/core/DateTime.h"
#include "engine/core/Random.h"
#include "sandbox/Answer.h"
#include "sandbox/calendar/ServerDay.h"
#include "sandbox/calendar/Timetable.h"
#include "sandbox/shared/Economy.h"
#include "sandbox/shared/EventRuns.h"
#include "sandbox/shared/FishFacts.h"
#include "sandbox/shared/Mailbox.h"
#include "sandbox/shared/RedDots.h"
#include "sandbox/shared/Relics.h"
#include "sandbox/shared/Wings.h"
#include "sandbox/table/TableServer.h"

using namespace std;

namespace Rivu {
namespace {
	// Every purchase that has not yet brought its torpedoes gives five of them; the three of a day
	// come without one.
	constexpr int64_t TORPEDOES_A_DAY = 3, TORPEDOES_PER_PURCHASE = 5;
	// The damage of a torpedo. A torpedo is worth seven shots or more; the player gets three a day as a gift.
	constexpr int MIN_DAMAGE = 40, MAX_DAMAGE = 119;

	// Six points of damage count as one shot, and twenty coins per point go along as the minimum.
	// A torpedo of 40 damage is thus worth 6.67 shots, with a minimum of 800 coins.
	int64_t CoinsFor(const Account &account, int64_t damage)
	{
		constexpr double DAMAGE_PER_SHOT = 6;
		constexpr int64_t MIN_COINS_PER_DAMAGE = 20;
		return Economy::GiftOfShots(account, double(damage) / DAMAGE_PER_SHOT, damage * MIN_COINS_PER_DAMAGE);
	}

	int64_t FinalHitCoins(const Account &account)
	{
		constexpr double SHOTS = 100;
		return Economy::GiftOfShots(account, SHOTS, 200'000);
	}

	// The player's hunt, in which a new day has begun if the last one is over.
	SharkHuntState HuntAt(const Account &account, double now)
	{
		// This works on a copy and saves nothing, so red dots and the arrival answer can use it
		// with a const account. Settle is what writes the new day.
		SharkHuntState hunt = account.Read(Saved::SHARK_HUNT);
		if(int64_t today = ServerDay::DayNumber(now); hunt.today.day != today) {
			// Only the day right before today counts as yesterday. After a gap of two days or more
			// the old volley is dropped and yesterday gets 0.
			hunt.hardestVolleyYesterday = hunt.today.day == today - 1 ? hunt.today.hardestVolley : 0;
			// All that belongs to a day starts again: volley, claimed torpedoes and the found one.
			// The shark's strength, the total damage and the settled purchases lie outside of it
			// and carry over.
			hunt.today = {.day = today};
		}
		return hunt;
	}

	Json HuntToJson(const Account &account, const SharkHuntState &hunt)
	{
		return {
			{"userId", Account::USER_ID},
			{"big_firecrackers", account.Count(ItemId::TORPEDO_SHARK)},
			{"small_firecrackers", 0},
			{"can_get_sfirecracker", 0},
			{"can_get_bfirecracker", 0},
			{"nian_type", "1"},
			{"nian_hp", hunt.hp},
			{"nian_full_hp", SharkHuntState::FULL_HP},
			{"reason", 0},
			{"dead_award", Account::Reward{CurrencyId::COINS, FinalHitCoins(account)}},
		};
	}

	Json ArrivalToJson(const Account &account, double now)
	{
		// HuntAt gives a fresh day here even if Settle has not run yet, and no mail goes out just
		// because a player arrives.
		Json state = HuntToJson(account, HuntAt(account, now));
		for(const char *name : {"isReceived", "is_last_day", "isUndead"})
			state.Set(name, 0);
		state.Set("vipPrivilege", Json::Object());
		state.Set("fishDrop", Json::Object());
		return state;
	}

	int64_t WaitingTorpedoes(const Account &account, const SharkHuntState &hunt)
	{
		// Any claim today uses up the gift, since a claim takes all that is waiting. Two new
		// purchases on an unclaimed day give 3 + 2 * 5 = 13 torpedoes; another purchase after that
		// claim gives 5 more on the same day.
		const int64_t leftToday = hunt.today.torpedoesClaimed ? 0 : TORPEDOES_A_DAY;
		const int64_t newPurchases = max<int64_t>(account.Read(Saved::PURCHASES) - hunt.purchases, 0);
		return leftToday + newPurchases * TORPEDOES_PER_PURCHASE;
	}

	// The last hit brings a cannon, the next time a box with wings, and later on lasers.
	int TrophyFor(const Account &account)
	{
		// The choice depends on what the account holds now, so it has to be made before the
		// rewards of the same hit are paid.
		if(!account.Count(ItemId::HORNET))
			return ItemId::HORNET;
		return Wings::OwnsPermanently(account, ItemId::WINGBOX_ANGEL) ? ItemId::LASERBOX3 : ItemId::WINGBOX_ANGEL;
	}
}

SharkHuntState SharkHunt::Settle(Sandbox &server)
{
	// The saved state is kept beside the new one because HuntAt clears the volley that the prize
	// is for.
	const SharkHuntState before = server.account.Read(Saved::SHARK_HUNT);
	const SharkHuntState hunt = HuntAt(server.account, server.Now());
	// On the same day nothing is written or mailed, so callers can settle as often as they like.
	// They should do so before they change the hunt, or the change would count for the old day.
	if(before.today.day == hunt.today.day)
		return hunt;
	// With the new day saved, the next call returns early, and a day's prize is mailed once.
	server.account.Write(Saved::SHARK_HUNT, hunt);
	if(before.today.hardestVolley) {
		// The rank is that of the day on which the volley was fired, even if the player comes back
		// much later. In that case the last argument of MailPrize is false, and the mail names no
		// rank.
		const SharkRanking ranking = SharkRanking::OfDay(before.today.hardestVolley, before.today.day);
		SharkPrizes::DAY.MailPrize(server, ranking.PlayersRank(), before.today.day == hunt.today.day - 1);
	}
	return hunt;
}

Json SharkHunt::Page(const Account &account, int64_t endTime)
{
	auto day = [](int64_t moment) { return DateTime::Utc(double(moment)).Format("yyyyMMdd"); };
	auto preview = [](const Text &picture, const char *name, const char *detail, const Text &count) {
		return Json{{"icon_cdn", picture}, {"tips_name", name}, {"tips_detail", detail}, {"subscript", count}, {"show_effects", false}};
	};

	const Text finalCoins = Readable::FormatNumberToFloatKMB(FinalHitCoins(account));
	// In digits, which players of all languages read.
	const Text minCoins = Numbers::Format(CoinsFor(account, MIN_DAMAGE)) + "+";
	const SharkPrize best = SharkPrizes::WEEK.prizes[0];
	const SharkPrize bestOfDay = SharkPrizes::DAY.prizes[0].ForCannonOf(account);
	Json greatPrize = preview("icon_gold5", "string_hunt_last", "string_hunt_last_text", finalCoins);
	greatPrize.Set("show_effects", true);
	const Json previews = Json::Array({
		greatPrize,
		preview(best.Icon(), "string_slots_ranking", "string_hunt_heroes_text", "x" + to_string(best.count)),
		preview(bestOfDay.Icon(), "string_dpsranking", "string_hunt_day_text", "x" + to_string(bestOfDay.count)),
		preview("icon_gold2", "string_jinbi", "string_hunt_coins_text", minCoins),
	});

	return {
		{"endTime", endTime},
		{"startTime", day(endTime - ServerDay::WEEK_DAYS * ServerDay::DAY_SECONDS)},
		{"endData", day(endTime - 1)},
		{"show_rewards", previews},
	};
}

// Once a day a rich fish brings a torpedo.
ON_CATCH(Sandbox &server, TableServer::Caught &caught)
{
	constexpr double RICH_MULTIPLE = 8;
	const bool isRich = FishFacts::MeanMultiple(caught.kind) >= RICH_MULTIPLE;
	// The cheap checks come first; the calendar and the saved hunt are read only for the player's
	// own rich fish.
	if(server.Feature<TableServer>().IsQuiet() || !caught.isOwn || !isRich)
		return;
	if(!Timetable::IsOpen(server.account, server.Now(), "chinese_new_year"))
		return;

	// Settling first makes sure that the mark for a found torpedo is the one of today.
	SharkHuntState hunt = SharkHunt::Settle(server);
	// A player who has not yet hit the shark in this hunt finds no torpedoes.
	if(!hunt.totalDamage || hunt.today.hasFoundTorpedo)
		return;

	hunt.today.hasFoundTorpedo = true;
	server.account.Write(Saved::SHARK_HUNT, hunt);
	server.account.Add(ItemId::TORPEDO_SHARK, 1);
	caught.items.Append({{"itemId", ItemId::TORPEDO_SHARK}, {"count", 1}});
}

// Only the side effect matters here: a prize for a day that is over goes into the mailbox.
UNCLAIMED(Saved::SHARK_HUNT, Sandbox &server) { SharkHunt::Settle(server); }

NEXT_RUN("chinese_new_year", Sandbox &server)
{
	// The last day is settled before the week, so its prize is mailed as well and the state
	// changed below is the current one.
	SharkHuntState hunt = SharkHunt::Settle(server);
	if(!hunt.totalDamage)
		return;
	// Without an elapsed share, OfWeek compares with the rivals' final scores. MailPrize sends
	// nothing for ranks below the third.
	SharkPrizes::WEEK.MailPrize(server, SharkRanking::OfWeek(hunt.totalDamage).PlayersRank());
	// Only the week's damage ends with the run. A wounded shark keeps its remaining strength, and
	// settled purchases stay settled.
	hunt.totalDamage = 0;
	server.account.Write(Saved::SHARK_HUNT, hunt);
}

// Torpedoes that can be claimed, and those that can be fired.
RED_DOT("dbs_charge", const Account &account, double now) { return WaitingTorpedoes(account, HuntAt(account, now)) > 0; }
RED_DOT("chinese_new_year", const Account &account, double) { return account.Count(ItemId::TORPEDO_SHARK) > 0; }

ANSWER("game_enterCNYDefend") { Reply(ArrivalToJson(account, Now())); }

// Tables get the answer under the lobby's name.
ANSWER("table_call2_enterCNYDefend")
{
	Json state = ArrivalToJson(account, Now());
	state.Set("action", "enterCNYDefend");
	Send("game", state);
}

ANSWER("game_hitNian")
{
	constexpr int64_t MANY_HITS = 10;
	// Any number other than 10 counts as a single torpedo, so a request cannot choose its own
	// amount.
	const int64_t times = params.At("hitTimes").As<int64_t>() == MANY_HITS ? MANY_HITS : 1;
	// The torpedoes are paid for before anything else happens; with too few of them the hunt stays
	// as it is.
	if(!account.Spend(ItemId::TORPEDO_SHARK, times))
		return Reply({{"reason", Sandbox::REFUSED}});

	SharkHuntState hunt = SharkHunt::Settle(server);
	int64_t damage = 0;
	// Each torpedo rolls on its own, and the + 1 lets MAX_DAMAGE itself occur. A volley of ten
	// does 400 to 1190 damage, less than FULL_HP, so it can finish one shark at most.
	for(int64_t i = 0; i < times; ++i)
		damage += Random::Range(MIN_DAMAGE, MAX_DAMAGE + 1);
	int64_t coins = CoinsFor(account, damage);

	hunt.hp -= damage;
	const bool isOver = hunt.hp <= 0;
	if(isOver) {
		// Damage beyond the remaining strength does not hurt the next shark. With 50 left, a hit
		// of 90 brings it back at 2000, not 1960, yet all 90 count for coins, the volley and the
		// week.
		hunt.hp = SharkHuntState::FULL_HP;
		coins += FinalHitCoins(account);
	}

	hunt.totalDamage += damage;
	hunt.today.hardestVolley = max(hunt.today.hardestVolley, damage);
	account.Write(Saved::SHARK_HUNT, hunt);

	Json rewards = Account::Rewards({{CurrencyId::COINS, coins}});
	if(isOver)
		rewards.Append(Account::Reward{TrophyFor(account), 1});
	// The torpedoes are spent and the state is updated by now, so the reply shows the number left
	// and, after a last hit, the new shark at full strength.
	Json reply = HuntToJson(account, hunt);
	reply.Merge({{"changed", 1}, {"cost_diamond", 0}, {"isOver", int(isOver)}, {"damage", damage}, {"rwx", rewards}});
	Relics::PayWithBonus(account, reply, "rwx");
	Reply(reply);
}

ANSWER("game_dbs_get_info_by_charge")
{
	const SharkHuntState hunt = SharkHunt::Settle(server);
	Reply({{"info",
		{
			{"charge_record", account.Read(Saved::PURCHASES)},
			{"received_nums", hunt.today.torpedoesClaimed},
			{"base_conch_num", 0},
			{"can_receive_nums", WaitingTorpedoes(account, hunt)},
		}}});
}

ANSWER("game_dbs_get_reward_by_charge")
{
	SharkHuntState hunt = SharkHunt::Settle(server);
	const int64_t count = WaitingTorpedoes(account, hunt);
	if(count < 1)
		return Refuse();
	// These two lines bring both parts of WaitingTorpedoes to zero: a claimed count above zero
	// closes the gift, and the purchase count catches up with the account. Without the second, the
	// same purchases would pay again with the next claim.
	hunt.today.torpedoesClaimed += count;
	hunt.purchases = account.Read(Saved::PURCHASES);
	account.Write(Saved::SHARK_HUNT, hunt);
	account.Add(ItemId::TORPEDO_SHARK, count);
	Reply({{"rewards", Account::Rewards({{ItemId::TORPEDO_SHARK, count}})}});
}
}
