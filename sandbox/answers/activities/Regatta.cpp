// The regatta: for some days, all that the player catches counts for three races with a reward each.
#include "client/core/FishKind.h"
#include "sandbox/Answer.h"
#include "sandbox/calendar/Timetable.h"
#include "sandbox/shared/Economy.h"
#include "sandbox/shared/EventRuns.h"
#include "sandbox/shared/Mailbox.h"
#include "sandbox/table/TableServer.h"

using namespace std;

namespace Rivu {
namespace {
	// One race. Its id is the key of its catches in the saved object, and also its mark among the
	// claimed tasks.
	struct Task {
		const char *id, *name, *icon;
		int target, coins;
		// The kinds of fish that count; none when all do.
		vector<int> kinds{};

		// A shark counts for the first race, which has no kinds, and for the third, but not for
		// the second.
		bool Counts(int kind) const { return kinds.empty() || ranges::count(kinds, kind); }
	};

	// Players who fish for some minutes a day reach the first two targets on the last day.
	const Task TASKS[] = {
		{.id = "1", .name = "string_regatta_sail", .icon = "blue-dolphin", .target = 400, .coins = 10'000},
		{
			.id = "2",
			.name = "string_regatta_fish",
			.icon = "clownfish",
			.target = 150,
			.coins = 25'000,
			.kinds = {FishKind::CLOWNFISH, FishKind::CORAL_PERCH},
		},
		{
			.id = "3",
			.name = "string_regatta_shark",
			.icon = "grey-shark",
			.target = 3,
			.coins = 100'000,
			.kinds = {FishKind::SHARK, FishKind::GOLDEN_SHARK},
		},
	};
	// The ids of tasks whose reward was claimed, one behind the other: "13".
	const SavedValue<Text> CLAIMED_REGATTA_TASKS{"claimedRegattaTasks"};

	// The saved object is emptied between two runs, so a missing member is normal and leaves the
	// count at 0.
	int CatchesFor(const Account &account, const Text &taskId)
	{
		int count = 0;
		ReadMember(account.Read(Saved::REGATTA_CATCHES), taskId, count);
		return count;
	}

	// The saved count goes on past the target, and only this view of it is capped: five sharks for
	// a target of 3 show as 3.
	int Progress(const Account &account, const Task &task) { return min(CatchesFor(account, task.id), task.target); }
	int64_t RewardOf(const Account &account, const Task &task) { return Economy::ScaledGift(account, task.coins); }
	// Searches the joined ids for this one, so no id may be contained in another or arise from two
	// neighbours. A task "13" would seem claimed as soon as "1" and "3" were.
	bool IsClaimed(const Account &account, const Task &task) { return account.Read(CLAIMED_REGATTA_TASKS).find(task.id) != Text::npos; }

	bool IsReady(const Account &account, const Task &task) { return Progress(account, task) >= task.target && !IsClaimed(account, task); }

	optional<Timetable::Run> CurrentRace(const Sandbox &server) { return Timetable::CurrentRun(server.account, server.Now(), "regatta"); }
}

// Writes the counts of all tasks anew, raised by one where the kind counts. Catches of others, and
// those outside a run, change nothing.
ON_CATCH(Sandbox &server, TableServer::Caught &caught)
{
	if(!caught.isOwn || !CurrentRace(server))
		return;
	Json catches = Json::Object();
	for(const Task &task : TASKS)
		catches.Set(task.id, CatchesFor(server.account, task.id) + int(task.Counts(caught.kind)));
	server.account.Write(Saved::REGATTA_CATCHES, catches);
}

// The mail has to come first, since IsReady needs both the catches and the claims that are cleared
// after it. Rewards that were reached but not taken are summed: with the first two open, one mail
// brings the coins of both.
NEXT_RUN("regatta", Sandbox &server)
{
	int64_t coins = 0;
	for(const Task &task : TASKS)
		coins += IsReady(server.account, task) ? RewardOf(server.account, task) : 0;
	Mailbox::WriteUnclaimed(server.account, server.Now(), "string_regatta_button", {{CurrencyId::COINS, coins}}, "string_letter_regatta");
	server.account.Write(Saved::REGATTA_CATCHES, Json::Object());
	server.account.Write(CLAIMED_REGATTA_TASKS, "");
}

ANSWER("activity_fish_regatta")
{
	Json tasks = Json::Array();
	optional<Timetable::Run> race = CurrentRace(server);
	// Without a run the reply keeps its shape, with no time left and no tasks.
	if(!race)
		return Reply({{"left", 0}, {"tasks", tasks}});

	for(const Task &task : TASKS) {
		tasks.Append({
			{"id", task.id},
			{"name", task.name},
			{"icon", task.icon},
			{"done", Progress(account, task)},
			{"target", task.target},
			{"prize", RewardOf(account, task)},
			{"taken", IsClaimed(account, task)},
		});
	}
	// The time that is left goes out in seconds, not as a moment.
	Reply({{"left", race->endTime - NowSeconds()}, {"tasks", tasks}});
}

ANSWER("activity_fish_regatta_take")
{
	const Text id = params.At("id").ToText();
	// The id is compared as text. An unknown one ends at the end of TASKS and is refused before
	// the pointer is used.
	auto task = ranges::find_if(TASKS, [&](const Task &other) { return other.id == id; });
	if(task == end(TASKS) || !IsReady(account, *task))
		return Refuse();
	// The claim is appended, so "1" becomes "13" after the third task. From here on IsReady is
	// false for this task, and a second request is refused.
	account.Write(CLAIMED_REGATTA_TASKS, account.Read(CLAIMED_REGATTA_TASKS) + id);
	const int64_t coins = RewardOf(account, *task);
	account.Add(CurrencyId::COINS, coins);
	Reply({{"reward", Account::ToJson({{CurrencyId::COINS, coins}})}});
}
}
