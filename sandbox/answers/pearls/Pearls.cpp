// Pearls that fish and spins drop fill a shell, which pays; the next one needs more. Each day begins with the first shell.
#include "Pearls.h"

#include "client/core/GameRules.h"
#include "sandbox/Answer.h"
#include "sandbox/account/TestSettings.h"
#include "sandbox/calendar/ServerDay.h"
#include "sandbox/calendar/Timetable.h"
#include "sandbox/shared/Economy.h"
#include "sandbox/shared/Mailbox.h"
#include "sandbox/shared/SpareItems.h"
#include "sandbox/table/TableServer.h"

using namespace std;

namespace Rivu {
namespace {
	struct Shell {
		// How many pearls fill the shell.
		int pearls;
		Account::Reward reward;
	};
	const Shell SHELLS[] = {
		{.pearls = 10, .reward = {CurrencyId::COINS, 10'000}},
		{.pearls = 20, .reward = {ItemId::LOCK, 5}},
		{.pearls = 30, .reward = {ItemId::RELIC_WING, 1}},
		{.pearls = 40, .reward = {CurrencyId::DIAMONDS, 20}},
		{.pearls = 60, .reward = {ItemId::FREEZE, 5}},
		{.pearls = 80, .reward = {ItemId::FURY, 3}},
		{.pearls = 100, .reward = {CurrencyId::COINS, 100'000}},
	};

	// What the shell pays to this player.
	Account::Reward RewardOf(const Account &account, const Shell &shell)
	{
		const auto &[itemId, count] = shell.reward;
		if(itemId == ItemId::RELIC_WING)
			return {SpareItems::RelicOrLaser(account, ItemId::RELIC_WING), count};
		return {itemId, shell.reward.IsCoins() ? Economy::ScaledGift(account, count) : count};
	}

	// None when the player has opened all shells of the day.
	const Shell *CurrentShell(const PearlDay &day) { return day.shellIndex < ssize(SHELLS) ? &SHELLS[day.shellIndex] : nullptr; }

	bool IsShellFull(const PearlDay &day)
	{
		const Shell *shell = CurrentShell(day);
		return shell && day.pearlCount >= shell->pearls;
	}

	// Opens the current shell, which has to be full, and returns its content.
	Account::Reward OpenShell(const Account &account, PearlDay &day)
	{
		const Shell &opened = SHELLS[day.shellIndex++];
		day.pearlCount -= opened.pearls;
		return RewardOf(account, opened);
	}

	Text TaskIdOf(const PearlDay &day) { return to_string(day.shellIndex + 1); }

	Json TaskToJson(const Account &account, const PearlDay &day)
	{
		const Shell *shell = CurrentShell(day);
		if(!shell)
			return {{"current_peal_count", 0}, {"require_peal_count", 0}, {"task_id", ""}, {"items", Json::Array()}};
		return {
			{"current_peal_count", min(day.pearlCount, shell->pearls)},
			{"require_peal_count", shell->pearls},
			{"task_id", TaskIdOf(day)},
			{"items", Account::Rewards({RewardOf(account, *shell)})},
		};
	}

	int64_t SecondsLeft(const PearlDay &day, double now) { return max<int64_t>(day.endTime - int64_t(now), 1); }

	Json DayToJson(const Sandbox &server, const PearlDay &day, const PearlDrop &drop = {})
	{
		return {
			{"userId", Account::USER_ID},
			{"task_info", TaskToJson(server.account, day)},
			{"countdown_sec", SecondsLeft(day, server.Now())},
			{"fish_id", drop.fishId.value_or(0)},
			{"drop_num", drop.count},
			{"user_level_limit", 1},
			{"slot_bet_limit", GameRules::MIN_BET_WITH_DROPS},
			{"is_enter", !drop.count},
		};
	}

	// Sends by mail the content of full shells that the player has not opened.
	void MailShells(Sandbox &server, PearlDay day)
	{
		Account::Counts itemCounts;
		while(IsShellFull(day)) {
			const Account::Reward reward = OpenShell(server.account, day);
			itemCounts[reward.itemId] += reward.count;
		}
		Mailbox::WriteUnclaimed(server.account, server.Now(), "string_pearl_gift", itemCounts, "string_letter_shell");
	}

	// When the offer of the packs is over, sends the free one to a buyer who has not claimed it.
	void MailFreePack(Sandbox &server, PearlDay &day)
	{
		if(day.packs != PearlPacks::BOUGHT || server.NowSeconds() < day.offerEndTime)
			return;
		Mailbox::WriteMail(server.account, server.Now(), Mailbox::SYSTEM, "string_pearl_gift", "string_letter_pack",
			Pearls::FreePackRewards(server.account));
		day.packs = PearlPacks::BOTH;
	}

	// A day that ends too far ahead comes from a wrong clock.
	bool IsOver(const PearlDay &day, double now)
	{
		return now >= double(day.endTime) || now < double(day.endTime - ServerDay::DAY_SECONDS);
	}

	// The last day on which the lobby's button was shown.
	const SavedValue<int64_t> PEARL_BUTTON_DAY{"pearlButtonDay"};

	// Shows the lobby's button from the day's first pearl on.
	void ShowLobbyButton(Sandbox &server)
	{
		const bool isOpen = Timetable::IsOpen(server.account, server.Now(), "peal_present_gift");
		if(!isOpen || ServerDay::WasDoneToday(server.account, server.Now(), PEARL_BUTTON_DAY))
			return;

		ServerDay::MarkDone(server.account, server.Now(), PEARL_BUTTON_DAY);
		server.Send("game", {{"action", "peal_present_open_check"}, {"userId", Account::USER_ID}, {"is_open", true}});
	}
}

bool Pearls::AreDropped(const Sandbox &server)
{
	if(const optional<Text> staged = server.account.Find(TestSettings::DROPS))
		return staged == "pearls";
	return Timetable::CurrentRun(server.account, server.Now(), "pearls").has_value();
}

PearlDay Pearls::DayAt(const Account &account, double now)
{
	const PearlDay day = account.Read(Saved::PEARL_DAY);
	if(!IsOver(day, now))
		return day;
	const optional<int> stagedSeconds = account.Find(TestSettings::PEARL_SECONDS);
	const bool isFirst = !account.Has(Saved::PEARL_DAY);
	return {.endTime = isFirst && stagedSeconds ? int64_t(now) + *stagedSeconds : ServerDay::EndOfDay(now)};
}

PearlDay Pearls::SettleDay(Sandbox &server)
{
	PearlDay day = server.account.Read(Saved::PEARL_DAY);
	MailFreePack(server, day);
	if(IsOver(day, server.Now())) {
		MailShells(server, day);
		day = DayAt(server.account, server.Now());
	}
	server.account.Write(Saved::PEARL_DAY, day);
	return day;
}

Json Pearls::FreePackRewards(const Account &account)
{
	return Account::Rewards({{CurrencyId::COINS, Economy::PurchaseCoins(account, 60'000)}, {ItemId::FURY, 2}});
}

void Pearls::Add(Sandbox &server, const PearlDrop &drop)
{
	PearlDay day = SettleDay(server);
	if(!CurrentShell(day))
		return;
	day.pearlCount += drop.count;
	server.account.Write(Saved::PEARL_DAY, day);
	Json info = DayToJson(server, day, drop);
	info.Set("action", "notify_peal_task_info");
	server.Send("game", info);
}

UNCLAIMED(Saved::PEARL_DAY, Sandbox &server) { Pearls::SettleDay(server); }

ON_CATCH(Sandbox &server, TableServer::Caught &caught)
{
	TableServer &table = server.Feature<TableServer>();
	constexpr int DROP_ONE_IN = 4;
	const bool canDrop = caught.isOwn && table.HasDrops() && Pearls::AreDropped(server);
	if(!canDrop || !table.rng.RollOneIn(DROP_ONE_IN))
		return;
	ShowLobbyButton(server);
	Pearls::Add(server, {.count = table.rng.Between(1, 3), .fishId = caught.fishId});
}

ANSWER("game_notify_peal_task_info")
{
	if(Pearls::AreDropped(server))
		return Reply(DayToJson(server, Pearls::SettleDay(server)));
	// The client asks until it gets an answer: no time is left.
	Json day = DayToJson(server, Pearls::DayAt(account, Now()));
	day.Set("countdown_sec", 0);
	Reply(day);
}

ANSWER("game_peal_present_notice")
{
	const PearlDay day = Pearls::DayAt(account, Now());
	Reply({{"userId", USER_ID}, {"notice_info", {{"countdown_sec", SecondsLeft(day, Now())}}}});
}

ANSWER("game_peal_present_reward")
{
	PearlDay day = Pearls::SettleDay(server);
	if(!IsShellFull(day) || params.At("task_id").ToText() != TaskIdOf(day))
		return Refuse();

	const Json rewards = Account::Rewards({OpenShell(account, day)});
	account.Write(Saved::PEARL_DAY, day);
	account.AddRewards(rewards);

	Reply({
		{"userId", USER_ID},
		{"countdown_sec", SecondsLeft(day, Now())},
		{"rewards", rewards},
		{"task_info", TaskToJson(account, day)},
	});
}
}
