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
	// Smaller bets are ignored before the turn of the lucky spin changes, so they don't use it up.
	// Clients get the limit as slot_bet_limit.
	constexpr int64_t MIN_BET = 10'000;

	struct Shell {
		// How many pearls fill the shell.
		int pearls;
		Account::Reward reward;
		// Only coins are scaled for the player; other items are paid as listed.
		int64_t Count(const Account &account) const { return reward.IsCoins() ? Worth::ScaledGift(account, reward.count) : reward.count; }
	};
	// Opened in this order, with shellIndex as the place in the list. All seven together take 340
	// pearls.
	const Shell SHELLS[] = {
		{.pearls = 10, .reward = {Account::COINS, 10'000}},
		{.pearls = 20, .reward = {Account::LOCK, 5}},
		{.pearls = 30, .reward = {Account::RELIC_WING, 1}},
		{.pearls = 40, .reward = {Account::DIAMONDS, 20}},
		{.pearls = 60, .reward = {Account::FREEZE, 5}},
		{.pearls = 80, .reward = {Account::FURY, 3}},
		{.pearls = 100, .reward = {Account::COINS, 100'000}},
	};
	constexpr int SHELL_COUNT = int(size(SHELLS));

	// The list, the payout and the letters all take the name from here, so that they treat the
	// wing relic alike.
	Text ItemNameOf(const Account &account, const Shell &shell)
	{
		if(shell.reward.itemName == Account::RELIC_WING)
			return Account::Item(SpareItems::RelicOrLaser(account, ItemId::RELIC_WING));
		return shell.reward.itemName;
	}

	constexpr const char *FREE_PACK_ID = "QX28PG000010001";
	// The pack for coupons.
	constexpr const char *PACK_ID = "QX28PG006010001";
	constexpr int64_t PACK_PRICE = 60;

	// The sale and the offer's list both use this content, so what is shown is what is sold.
	Json PackContent(const Account &account)
	{
		return {
			{Account::COINS, Worth::PurchaseCoins(account, 90'000)},
			{Account::DIAMONDS, 30},
			{Account::LOCK, 5},
		};
	}

	// The pack's content in the form in which the offer lists it.
	Json PackRewards(const Account &account)
	{
		const Json content = PackContent(account);
		Json rewards = Json::Array();
		for(const auto &[itemName, count] : content.Members())
			rewards.Append({{"name", itemName}, {"count", count}});
		return rewards;
	}

	// Shared by the offer, the direct claim and the letter that replaces a missed claim.
	Json FreePackRewards(const Account &account)
	{
		return Account::Rewards({{Account::COINS, Worth::PurchaseCoins(account, 60'000)}, {Account::FURY, 2}});
	}

	// The player's pearls of one day.
	struct PearlDay : PearlProgress {
		// The index then lies one past the last shell, so SHELLS must not be read with it.
		bool HasAllShells() const { return shellIndex == SHELL_COUNT; }
		bool IsFull() const { return !HasAllShells() && pearlCount >= SHELLS[shellIndex].pearls; }
		// A day that ends too far ahead comes from a wrong clock.
		bool IsOver(double now) const { return now >= double(endTime) || now < double(endTime - ServerDay::DAY_SECONDS); }
		// At least 1, even when the day is just ending.
		int64_t SecondsLeft(double now) const { return max<int64_t>(endTime - int64_t(now), 1); }

		// Only for a full shell. Surplus pearls go on to the next: with 12 pearls the first shell
		// takes 10, and the second begins with 2.
		const Shell &OpenShell()
		{
			const Shell &opened = SHELLS[shellIndex++];
			pearlCount -= opened.pearls;
			return opened;
		}

		Json TaskToJson(const Account &account) const
		{
			if(HasAllShells())
				return Json::Object();
			const Shell &shell = SHELLS[shellIndex];
			// Pearls beyond the shell's size are not shown, though they are kept. The task_id is
			// the index plus one, which a claim must send back.
			return {
				{"current_peal_count", min(pearlCount, shell.pearls)},
				{"require_peal_count", shell.pearls},
				{"task_id", to_string(shellIndex + 1)},
				{"items", Account::Rewards({{ItemNameOf(account, shell), shell.Count(account)}})},
			};
		}
	};

	// The last day on which the lobby's button was shown.
	const Note<int64_t> BUTTON_SHOWN{"pearlDoor"};
	// Whether the next spin brings pearls.
	const Note<bool> NEXT_SPIN_BRINGS{"spinBrings"};

	// Sends by mail the content of full shells that the player has not opened.
	void MailShells(Sandbox &server, PearlDay day)
	{
		map<Text, int64_t> itemCounts;
		// Several shells may be full at once: 35 pearls at the start of a day open the first two,
		// for 10 and 20, and 5 remain. The day is a copy, so the caller's state stays unchanged.
		while(day.IsFull()) {
			const Shell &shell = day.OpenShell();
			itemCounts[ItemNameOf(server.account, shell)] += shell.Count(server.account);
		}
		Mailbox::WriteUncollected(server.account, server.Now(), "string_pearl_gift", itemCounts, "string_letter_shell");
	}

	// Ends a day of the activity that is over, and returns the current one.
	PearlDay SettlePearls(Sandbox &server)
	{
		// Other methods call this before they use the day's state. It saves what it returns, but
		// the result is a copy: whoever changes it must write it again.
		Account &account = server.account;
		const double now = server.Now();
		const optional<int> stagedSeconds = Staging::TakePearlSeconds(account);

		PearlDay day{account.Read(Pearls::PROGRESS)};
		if(!account.Has(Pearls::PROGRESS))
			day.endTime = stagedSeconds ? int64_t(now) + *stagedSeconds : ServerDay::EndOfDay(now);

		// The buyer of the first pack gets the free one, too.
		if(day.hasBoughtPack && !day.hasFreePack && int64_t(now) >= day.offerEndTime) {
			// Comes before the change of day below, since a fresh day no longer knows that the
			// pack was bought.
			Mailbox::WriteLetter(account, now, Mailbox::SYSTEM, "string_pearl_gift", "string_letter_pack", FreePackRewards(account));
			day.hasFreePack = true;
		}

		if(day.IsOver(now)) {
			// Full shells are mailed before the state is replaced; pearls that fill no shell end
			// with the day.
			MailShells(server, day);
			day = PearlDay{{.endTime = ServerDay::EndOfDay(now)}};
		}

		account.Write(Pearls::PROGRESS, day);
		return day;
	}

	// A count of 0 means that nothing dropped and the state was merely asked for; it is sent as
	// is_enter.
	struct Drop {
		int count = 0;
		// None for a spin at a machine.
		optional<int> fishId{};
	};

	Json DayToJson(const Sandbox &server, const PearlDay &day, const Drop &drop = {})
	{
		Json task = day.TaskToJson(server.account);
		// Replaces the empty object of TaskToJson, so that clients find the usual fields with
		// zeros.
		if(day.HasAllShells())
			task = {{"current_peal_count", 0}, {"require_peal_count", 0}, {"task_id", ""}, {"items", Json::Array()}};

		return {
			{"userId", Account::USER_ID},
			{"task_info", task},
			{"countdown_sec", day.SecondsLeft(server.Now())},
			{"fish_id", drop.fishId.value_or(0)},
			{"drop_num", drop.count},
			{"user_level_limit", 1},
			{"slot_bet_limit", MIN_BET},
			{"is_enter", !drop.count},
		};
	}

	void DropPearls(Sandbox &server, const Drop &drop)
	{
		// Settled first, so that the pearls count for the current day and not for one that is
		// over.
		PearlDay day = SettlePearls(server);
		if(day.HasAllShells())
			return;
		// Not capped at the shell's size: 9 pearls and a drop of 3 make 12, and the 2 too many
		// count for the next shell.
		day.pearlCount += drop.count;
		server.account.Write(Pearls::PROGRESS, day);
		Json info = DayToJson(server, day, drop);
		info.Set("action", "notify_peal_task_info");
		server.Send("game", info);
	}

	Json OfferToJson(const Sandbox &server, const PearlDay &day)
	{
		// An offer that never began has an end of 0 and is refused by the same comparison.
		if(day.hasFreePack || int64_t(server.Now()) >= day.offerEndTime)
			return {{"code", Sandbox::REFUSED}};

		const Json pack{
			{"product_items", PackRewards(server.account)},
			{"exchange_count", PACK_PRICE},
			{"exchange_item", Account::COUPONS},
			{"product_id", PACK_ID},
			{"buy_count", int(day.hasBoughtPack)},
			{"buy_limit", 1},
		};
		const Json freePack{
			{"product_items", FreePackRewards(server.account)},
			{"exchange_count", 0},
			{"exchange_item", ""},
			{"product_id", FREE_PACK_ID},
			{"buy_count", 0},
			{"buy_limit", 1},
		};

		const int64_t secondsLeft = day.offerEndTime - int64_t(server.Now());
		return {
			{"userId", Account::USER_ID},
			{"discount_info", {{"left_second", secondsLeft}, {"product_list", Json::Array({pack, freePack})}}},
		};
	}

	void SendOffer(Sandbox &server)
	{
		constexpr int64_t OFFER_SECONDS = 600;
		constexpr int64_t NO_COINS = 10;
		PearlDay day = SettlePearls(server);
		// The offer begins when the player has no coins left.
		if(!day.offerEndTime && server.account.Coins() < NO_COINS) {
			// The offer can't outlast the day: with 200 seconds left, it runs for 200 instead of
			// 600. The end stays set afterwards, so there is one offer a day at most.
			day.offerEndTime = min(int64_t(server.Now()) + OFFER_SECONDS, day.endTime);
			server.account.Write(Pearls::PROGRESS, day);
		}
		Json offer = OfferToJson(server, day);
		offer.Set("action", "peal_present_discount_gift_info");
		server.Send("game", offer);
	}

	optional<Goods> DescribeGoods(Sandbox &server, const Text &prodId)
	{
		// Read without settling, as describing goods should change nothing. A pack bought on a day
		// that is over therefore must not block a new sale, which is why IsOver is asked here.
		const PearlDay day{server.account.Read(Pearls::PROGRESS)};
		if(prodId != PACK_ID || (day.hasBoughtPack && !day.IsOver(server.Now())))
			return {};
		auto deliver = [&server] {
			// The day may have changed since the goods were described, so the purchase is noted in
			// the state current at delivery.
			PearlDay today = SettlePearls(server);
			today.hasBoughtPack = true;
			server.account.Write(Pearls::PROGRESS, today);
			// Sent again to show the pack as bought.
			SendOffer(server);
		};
		return Goods{.price = PACK_PRICE, .content = PackContent(server.account), .onDelivery = deliver};
	}

	SELLER(DescribeGoods);

	// Shows the lobby's button from the day's first pearl on.
	void ShowLobbyButton(Sandbox &server)
	{
		const bool isOpen = Timetable::IsOpen(server.account, server.Now(), "peal_present_gift");
		if(!isOpen || ServerDay::WasDoneToday(server.account, server.Now(), BUTTON_SHOWN))
			return;

		// Marked for today, so that later pearls don't send the button again.
		ServerDay::MarkDone(server.account, server.Now(), BUTTON_SHOWN);
		server.Send("game", {{"action", "peal_present_open_check"}, {"userId", Account::USER_ID}, {"is_open", true}});
	}
}

ON_CATCH
{
	TableServer &table = server.Feature<TableServer>();
	constexpr int DROP_ONE_IN = 4;
	const bool canDrop = caught.isOwn && table.HasDrops() && Pearls::CurrentDay(server);
	if(!canDrop || !table.rng.RollOneIn(DROP_ONE_IN))
		return;
	ShowLobbyButton(server);
	DropPearls(server, {.count = table.rng.Between(1, 3), .fishId = caught.fishId});
}

optional<Timetable::Run> Pearls::CurrentDay(const Sandbox &server)
{
	// A staged contest overrides the timetable: another name means no pearls, while "pearls" opens
	// them for the whole of today.
	optional<Text> chosen = Staging::Contest(server.account);
	if(chosen && chosen != "pearls")
		return {};
	if(!chosen)
		return Timetable::CurrentRun(server.account, server.Now(), "pearls");
	return Timetable::Run{.startTime = ServerDay::StartOfDay(server.Now()), .endTime = ServerDay::EndOfDay(server.Now())};
}

// Settling mails full shells of a day that is over and a free pack that was not claimed in time.
UNCOLLECTED(Pearls::PROGRESS) { SettlePearls(server); }

// Every second spin brings pearls, or things for the contest. Small bets bring none.
ON_SPIN
{
	if(spin.paidBet < MIN_BET)
		return;

	const bool isLucky = server.account.Read(NEXT_SPIN_BRINGS);
	server.account.Write(NEXT_SPIN_BRINGS, !isLucky);
	if(!isLucky)
		return;
	if(Pearls::CurrentDay(server))
		DropPearls(server, {.count = 1 + Random::Range(0, 4)});
	else
		Season::Settle(server).AddItems({}, 1 + Random::Range(0, 3));
}

// Tells which things fish drop at tables.
ANSWER("game_update_lottery_types")
{
	// The season's contest goes before pearls if both run; "lottery" is the answer when neither
	// does.
	const char *type = "lottery";
	if(Season::CurrentRun(server))
		type = "competition";
	else if(Pearls::CurrentDay(server))
		type = "peal_present";
	Reply({{"userId", USER_ID}, {"openType", type}});
}

ANSWER("game_notify_peal_task_info")
{
	if(Pearls::CurrentDay(server))
		Reply(DayToJson(server, SettlePearls(server)));
}

ANSWER("game_peal_present_notice")
{
	Reply({{"userId", USER_ID}, {"notice_info", {{"countdown_sec", SettlePearls(server).SecondsLeft(Now())}}}});
}

ANSWER("game_peal_present_reward")
{
	PearlDay day = SettlePearls(server);
	// The task_id ties a claim to one shell. With 35 pearls, a repeated claim for "1" is refused
	// once "2" is current, instead of opening that one as well.
	if(!day.IsFull() || params.At("task_id").ToText() != to_string(day.shellIndex + 1))
		return Refuse();

	const Shell &shell = day.OpenShell();
	// Saved with the shell already opened, before its reward is paid. The answer's task_info then
	// describes the next shell.
	account.Write(Pearls::PROGRESS, day);
	const Json rewards = Account::Rewards({{ItemNameOf(account, shell), shell.Count(account)}});
	account.AddRewards(rewards);

	Reply({
		{"userId", USER_ID},
		{"countdown_sec", day.SecondsLeft(Now())},
		{"rewards", rewards},
		{"task_info", day.TaskToJson(account)},
	});
}

ANSWER("table_call2_peal_present_discount_gift_info") { SendOffer(server); }

ANSWER("game_peal_present_free_discount_rewards")
{
	PearlDay day = SettlePearls(server);
	// Once the offer's time is up, settling has sent the free pack by mail and set hasFreePack, so
	// a late claim is refused and not paid twice.
	if(!day.hasBoughtPack || day.hasFreePack)
		return Refuse();
	day.hasFreePack = true;
	account.Write(Pearls::PROGRESS, day);
	const Json rewards = FreePackRewards(account);
	account.AddRewards(rewards);
	Reply({{"userId", USER_ID}, {"rewards", rewards}});
}
}
