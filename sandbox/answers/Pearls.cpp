// Pearls that fish and spins drop fill a shell, which pays; the next one needs more. Each day begins with the first shell. A player who
// runs out of coins meanwhile is offered two packs: one for coupons, and a free one for buyers of the first.
#include "Pearls.h"

#include "Answer.h"
#include "Cashier.h"
#include "Mailbox.h"
#include "Random.h"
#include "Season.h"
#include "ServerDay.h"
#include "SpareItems.h"
#include "SpinReport.h"
#include "Staging.h"
#include "TableServer.h"
#include "Worth.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr int64_t LEAST_BET = 10000;
	constexpr const char *PACK = "QX28PG006010001", *FREE = "QX28PG000010001";
	constexpr int64_t PRICE = 60;

	struct Shell {
		int needs;
		const char *thing;
		int64_t count;
		int64_t Count(const Account &account) const { return thing == Text(Account::COINS) ? Worth::ScaledGift(account, count) : count; }
	};
	constexpr Shell SHELLS[] = {{10, Account::COINS, 10'000}, {20, Account::LOCK, 5}, {30, Account::RELIC_WING, 1},
		{40, Account::DIAMONDS, 20}, {60, Account::FREEZE, 5}, {80, Account::FURY, 3}, {100, Account::COINS, 100'000}};
	constexpr int ALL = int(size(SHELLS));

	Text Thing(const Account &account, const Shell &shell)
	{
		return shell.thing == Text(Account::RELIC_WING)
			? Account::Item(SpareItems::RelicOrLaser(account, ItemId::RELIC_WING))
			: shell.thing;
	}

	// The pack for coupons, then the free one.
	constexpr int PACK_DIAMONDS = 30, PACK_LOCKS = 5;
	int64_t PackCoins(const Account &account) { return Worth::PurchaseCoins(account, 90'000); }

	Json First(const Account &account)
	{
		return Account::Rewards({{Account::COINS, PackCoins(account)}, {Account::DIAMONDS, PACK_DIAMONDS}, {Account::LOCK, PACK_LOCKS}});
	}

	Json Second(const Account &account)
	{
		return Account::Rewards({{Account::COINS, Worth::PurchaseCoins(account, 60'000)}, {Account::FURY, 2}});
	}

	struct Shells {
		explicit Shells(Sandbox &server) : server(server), end((ServerDay::DayNumber(server.Now()) + 1) * ServerDay::DAY)
		{
			Json &notes = server.account.notes;
			if(optional<int> seconds = Staging::TakePearlSeconds(server.account))
				end = int64_t(server.Now()) + *seconds;
			if(Json kept = notes.At("pearls")) {
				READ(kept, end, shell, count, bought, hasFree, offerEnd);
				// The buyer of the first pack gets the free one, too.
				if(bought && !hasFree && int64_t(server.Now()) >= offerEnd) {
					Mailbox::WriteLetter(server.account, server.Now(), Mailbox::SYSTEM, "string_pearl_gift", "string_letter_pack",
						Second(server.account));
					hasFree = true;
				}
				// A day that ends too far ahead comes from a wrong clock.
				if(server.Now() >= double(end) || server.Now() < double(end - ServerDay::DAY)) {
					map<Text, int64_t> left;
					for(; IsFull(); count -= SHELLS[shell++].needs)
						left[Thing(server.account, SHELLS[shell])] += SHELLS[shell].Count(server.account);
					Mailbox::WriteUncollected(server.account, server.Now(), "string_pearl_gift", left, "string_letter_shell");
					end = (ServerDay::DayNumber(server.Now()) + 1) * ServerDay::DAY;
					shell = count = bought = 0;
					hasFree = false;
					offerEnd = 0;
				}
			}
			Save();
		}

		void Save() const
		{
			server.account.notes.Set("pearls",
				{{"end", end}, {"shell", shell}, {"count", count}, {"bought", bought}, {"hasFree", hasFree}, {"offerEnd", offerEnd}});
		}

		bool IsFull() const { return shell < ALL && count >= SHELLS[shell].needs; }
		int64_t Left() const { return max<int64_t>(end - int64_t(server.Now()), 1); }

		Json Task() const
		{
			if(shell == ALL)
				return Json::Object();
			const Shell &now = SHELLS[shell];
			return {{"current_peal_count", min(count, now.needs)}, {"require_peal_count", now.needs}, {"task_id", to_string(shell + 1)},
				{"items", Account::Rewards({{Thing(server.account, now), now.Count(server.account)}})}};
		}

		Json Info(int fishId, int dropped) const
		{
			Json task = Task();
			if(shell == ALL)
				task = {{"current_peal_count", 0}, {"require_peal_count", 0}, {"task_id", ""}, {"items", Json::Array()}};
			return {{"userId", Account::USER}, {"task_info", task}, {"countdown_sec", Left()}, {"fish_id", fishId}, {"drop_num", dropped},
				{"user_level_limit", 1}, {"slot_bet_limit", LEAST_BET}, {"is_enter", !dropped}};
		}

		void Drop(int fishId, int dropped)
		{
			if(shell == ALL)
				return;
			count += dropped;
			Save();
			Json info = Info(fishId, dropped);
			info.Set("action", "notify_peal_task_info");
			server.Send("game", info);
		}

		// None when the shell is not full.
		Json Open(const Text &taskId)
		{
			if(!IsFull() || taskId != to_string(shell + 1))
				return {};
			const Shell &full = SHELLS[shell++];
			count -= full.needs;
			Save();
			Json rewards = Account::Rewards({{Thing(server.account, full), full.Count(server.account)}});
			server.account.AddRewards(rewards);
			return rewards;
		}

		Json Offer()
		{
			constexpr int64_t LASTS = 600;
			if(!offerEnd && server.account.Coins() < 10)
				offerEnd = min(int64_t(server.Now()) + LASTS, end);
			Save();
			if(hasFree || int64_t(server.Now()) >= offerEnd)
				return {{"code", 1}};
			return {{"userId", Account::USER},
				{"discount_info",
					{{"left_second", offerEnd - int64_t(server.Now())},
						{"product_list",
							Json::Array({
								{{"product_items", First(server.account)}, {"exchange_count", PRICE}, {"exchange_item", Account::COUPONS},
									{"product_id", PACK}, {"buy_count", bought}, {"buy_limit", 1}},
								{{"product_items", Second(server.account)}, {"exchange_count", 0}, {"exchange_item", ""},
									{"product_id", FREE}, {"buy_count", 0}, {"buy_limit", 1}},
							})}}}};
		}

		Sandbox &server;
		int64_t end, offerEnd = 0;
		int32_t shell = 0, count = 0, bought = 0;
		bool hasFree = false;
	};

	void SendOffer(Sandbox &server)
	{
		Json offer = Shells(server).Offer();
		offer.Set("action", "peal_present_discount_gift_info");
		server.Send("game", offer);
	}

	optional<Goods> Sell(Sandbox &server, const Text &prodId)
	{
		if(prodId != PACK || Shells(server).bought)
			return {};
		return Goods{.price = PRICE,
			.content = {{"chip", PackCoins(server.account)}, {"diamond", PACK_DIAMONDS}, {Account::LOCK, PACK_LOCKS}},
			.onDelivery = [&server] {
				Shells pearls(server);
				pearls.bought = 1;
				pearls.Save();
				SendOffer(server);
			}};
	}

	SELLER(Sell);

	// Shows the lobby's button from the day's first pearl on.
	void ShowDoor(Sandbox &server)
	{
		constexpr const char *SHOWN = "pearlDoor";
		if(ServerDay::WasDoneToday(server.account, server.Now(), SHOWN) ||
			!Timetable::IsOpen(server.account, server.Now(), "peal_present_gift"))
			return;
		server.account.notes.Set(SHOWN, ServerDay::DayNumber(server.Now()));
		server.Send("game", {{"action", "peal_present_open_check"}, {"userId", Account::USER}, {"is_open", true}});
	}

	[[maybe_unused]] const bool isListening = TableServer::AddCatchListener([](Sandbox &server, TableServer::Caught &caught) {
		TableServer &table = server.Feature<TableServer>();
		if(caught.isOwn && table.HasActivities() && Pearls::CurrentDay(server) && table.dice(4) == 0) {
			ShowDoor(server);
			Shells(server).Drop(caught.fishId, 1 + table.dice(3));
		}
	});
}

optional<Timetable::Run> Pearls::CurrentDay(const Sandbox &server)
{
	optional<Text> chosen = Staging::Contest(server.account);
	if(chosen && chosen != "pearls")
		return {};
	int64_t today = ServerDay::DayNumber(server.Now());
	return chosen ? Timetable::Run{today * ServerDay::DAY, (today + 1) * ServerDay::DAY, 0}
				  : Timetable::CurrentRun(server.account, server.Now(), "pearls");
}

UNCOLLECTED("pearls") { Shells{server}; }

// Every second spin brings pearls. Small bets bring none.
ON_SPIN
{
	if(spin.paidBet < LEAST_BET)
		return;
	Json &notes = server.account.notes;
	bool isLucky = notes.Has("spinBrings") && notes.At("spinBrings").As<bool>();
	notes.Set("spinBrings", !isLucky);
	if(!isLucky)
		return;
	if(Pearls::CurrentDay(server))
		Shells(server).Drop(0, 1 + Random::Range(0, 4));
	else
		Season(server).AddItems(0, 1 + Random::Range(0, 3));
}

// Tells which things fish drop at tables.
ANSWER("game_update_lottery_types")
{
	Reply({{"userId", USER},
		{"openType",
			Season::CurrentRun(server)       ? "competition"
				: Pearls::CurrentDay(server) ? "peal_present"
											 : "lottery"}});
}

ANSWER("game_notify_peal_task_info")
{
	if(Pearls::CurrentDay(server))
		Reply(Shells(server).Info(0, 0));
}

ANSWER("game_peal_present_notice") { Reply({{"userId", USER}, {"notice_info", {{"countdown_sec", Shells(server).Left()}}}}); }

ANSWER("game_peal_present_reward")
{
	Shells pearls(server);
	if(Json rewards = pearls.Open(params.At("task_id").ToText()))
		Reply({{"userId", USER}, {"countdown_sec", pearls.Left()}, {"rewards", rewards}, {"task_info", pearls.Task()}});
	else
		Reply({{"code", 1}});
}

ANSWER("table_call2_peal_present_discount_gift_info") { SendOffer(server); }

ANSWER("game_peal_present_free_discount_rewards")
{
	Shells pearls(server);
	if(!pearls.bought || exchange(pearls.hasFree, true))
		return Reply({{"code", 1}});
	pearls.Save();
	Json rewards = Second(account);
	account.AddRewards(rewards);
	Reply({{"userId", USER}, {"rewards", rewards}});
}
}
