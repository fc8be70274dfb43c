// The fortune quest of new players: a wheel, a tutorial of two small tasks, then three machines with a reward each.
#include "FortuneQuest.h"

#include "sandbox/Answer.h"
#include "sandbox/DataFiller.h"
#include "sandbox/calendar/ServerDay.h"
#include "sandbox/shared/Economy.h"
#include "sandbox/shared/MachineNumber.h"
#include "sandbox/shared/Mailbox.h"
#include "sandbox/shared/NewcomerGuide.h"
#include "sandbox/shared/SpinReport.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr double QUEST_SECONDS = 3 * ServerDay::DAY_SECONDS;
	constexpr int64_t WHEEL_COINS = 50'000;
	// The number of the first stage in messages.
	constexpr int FIRST_ID = 101;

	struct Task {
		SpinTask counts;
		int64_t target;

		// The messages' name for the things that the task counts.
		Text Name() const
		{
			static const map<SpinTask, const char *> NAMES{
				{SpinTask::SPINS, "spin"},
				{SpinTask::WINS, "win"},
				{SpinTask::BET_COINS, "bet"},
				{SpinTask::WON_COINS, "gain"},
				{SpinTask::FEATURES, "feature"},
			};
			return NAMES.at(counts);
		}
	};

	struct Stage {
		// The machine to play.
		int game;
		vector<Task> tasks;
		int64_t coins, diamonds;
	};
	const vector<Stage> STAGES{
		{
			.game = MachineNumber::LION_GOLD,
			.tasks = {{SpinTask::SPINS, 8}, {SpinTask::WINS, 3}},
			.coins = 100'000,
			.diamonds = 20,
		},
		{
			.game = MachineNumber::DRAGON_DRUM,
			.tasks = {{SpinTask::SPINS, 10}, {SpinTask::BET_COINS, 60'000}, {SpinTask::WINS, 3}},
			.coins = 200'000,
			.diamonds = 50,
		},
		{
			.game = MachineNumber::DRAGON_DANCE,
			.tasks = {{SpinTask::WINS, 2}, {SpinTask::FEATURES, 1}},
			.coins = 500'000,
			.diamonds = 100,
		},
	};

	// A small task that shows how to play, and the coins for it.
	struct TutorialTask {
		Task task;
		int64_t coins;
	};
	const vector<TutorialTask> TUTORIAL_TASKS{
		{.task = {SpinTask::SPINS, 3}, .coins = 10'000}, {.task = {SpinTask::WINS, 2}, .coins = 20'000}};

	// How far the player is in a task of the tutorial.
	struct TutorialProgress {
		int64_t done = 0;
		bool isPaid = false;
		// The coins as the client shows them: these are paid.
		int64_t coins = 0;

		SAVED(done, isPaid, coins);
	};

	enum Phase : int32_t { WHEEL, TUTORIAL, MACHINES, OVER };

	struct Quest {
		Phase phase = WHEEL;
		// When the machines close: set with the first of them.
		double endTime = 0;
		// In the order of TUTORIAL_TASKS.
		vector<TutorialProgress> tutorial = vector<TutorialProgress>(TUTORIAL_TASKS.size());
		// The index of the current stage in STAGES.
		int stage = 0;
		// How much of each of its tasks is done. Stages before it are over, those behind it have not begun.
		vector<int64_t> done;
		// The coins of the wheel as the client shows them: these are paid.
		int64_t wheelCoins = WHEEL_COINS;
		// The same for the chests, in the order of STAGES.
		vector<int64_t> chestCoins = vector<int64_t>(STAGES.size());

		SAVED_AS({"part", phase}, {"ends", endTime}, {"learned", tutorial}, {"stage", stage}, {"done", done}, {"wheelCoins", wheelCoins},
			{"chestCoins", chestCoins});

		// An older release may have saved a quest with fewer or more tasks and stages.
		void FitToTasks()
		{
			tutorial.resize(TUTORIAL_TASKS.size());
			stage = clamp(stage, 0, int(STAGES.size()) - 1);
			done.resize(STAGES[stage].tasks.size());
			chestCoins.resize(STAGES.size());
		}

		void UpdatePrizes(const Account &account)
		{
			wheelCoins = Economy::ScaledGift(account, WHEEL_COINS);
			for(size_t i = 0; i < TUTORIAL_TASKS.size(); ++i)
				tutorial[i].coins = Economy::ScaledGift(account, TUTORIAL_TASKS[i].coins);
			for(size_t i = 0; i < STAGES.size(); ++i)
				chestCoins[i] = Economy::ScaledGift(account, STAGES[i].coins);
		}

		Json ChestOf(int stageIndex) const
		{
			return Account::Rewards({{Account::COINS, chestCoins[stageIndex]}, {Account::DIAMONDS, STAGES[stageIndex].diamonds}});
		}

		bool IsStageDone() const
		{
			const vector<Task> &tasks = STAGES[stage].tasks;
			return ranges::equal(tasks, done, {}, &Task::target);
		}

		void BeginStage(int next)
		{
			stage = next;
			done.assign(STAGES[stage].tasks.size(), 0);
		}

		Json TutorialToJson() const
		{
			Json list = Json::Array();
			for(size_t i = 0; i < TUTORIAL_TASKS.size(); ++i) {
				list.Append({
					{"desc", TUTORIAL_TASKS[i].task.Name()},
					{"task_id", i + 1},
					{"process", tutorial[i].done},
					{"target", TUTORIAL_TASKS[i].task.target},
					{"is_got", int(tutorial[i].isPaid)},
					{"rewards", Account::Rewards({{Account::COINS, tutorial[i].coins}})},
				});
			}

			return list;
		}

		// A stage's state, by the numbers that clients know.
		int StateOf(int stageIndex) const
		{
			enum { LOCKED, RUNNING, REACHED, CLAIMED };
			if(stageIndex < stage || phase == OVER)
				return CLAIMED;
			if(stageIndex > stage)
				return LOCKED;
			return IsStageDone() ? REACHED : RUNNING;
		}

		Json TasksToJson(int stageIndex) const
		{
			const vector<Task> &tasks = STAGES[stageIndex].tasks;
			Json list = Json::Array();
			for(size_t i = 0; i < tasks.size(); ++i) {
				int64_t doneOfTask = stageIndex < stage ? tasks[i].target : 0;
				if(stageIndex == stage)
					doneOfTask = done[i];
				list.Append({{"type", tasks[i].Name()}, {"target", tasks[i].target}, {"process", doneOfTask}});
			}
			return list;
		}

		Json StagesToJson(double now) const
		{
			Json list = Json::Array();
			for(int i = 0; i < ssize(STAGES); ++i) {
				list.Append({
					{"game_id", STAGES[i].game},
					{"q_id", FIRST_ID + i},
					{"stage", StateOf(i)},
					{"tasks", TasksToJson(i)},
					{"rewards", ChestOf(i)},
				});
			}
			return {{"ttl", int64_t(max(endTime - now, 0.))}, {"task_list", list}};
		}
	};
	const SavedValue<Quest> QUEST{"quest"};

	optional<Quest> LoadQuest(const Account &account)
	{
		const bool hasBegun = account.Has(QUEST);
		// Newcomers get the quest after the hall's guide has shown them how to spin.
		if(!hasBegun && (!account.IsNewcomer() || !NewcomerGuide::HasSpun(account)))
			return {};
		Quest quest = account.Read(QUEST);
		quest.FitToTasks();
		return quest;
	}

	// The client sees the prizes as they are now, so these are saved, too.
	void SaveAndSend(Sandbox &server, Quest &quest)
	{
		quest.UpdatePrizes(server.account);
		server.account.Write(QUEST, quest);
		if(quest.phase == TUTORIAL)
			server.Send("fortune_quest", {{"action", "novice_task_update"}, {"code", 0}, {"task_list", quest.TutorialToJson()}});
		// The wheel is part of "game_data".
		else if(quest.phase != WHEEL)
			server.Send("fortune_quest", {{"action", "info"}, {"code", 0}, {"info", quest.StagesToJson(server.Now())}});
	}

	// Ends the quest when its time is up, and returns its current state; none for a player without a quest.
	optional<Quest> SettleQuest(Sandbox &server)
	{
		optional<Quest> quest = LoadQuest(server.account);
		if(!quest || quest->phase != MACHINES || server.Now() < quest->endTime)
			return quest;
		// The chest was reached in time: it comes by mail.
		if(quest->IsStageDone()) {
			Mailbox::WriteLetter(server.account, server.Now(), Mailbox::SYSTEM, "string_quest", "string_letter_quest",
				quest->ChestOf(quest->stage));
		}
		quest->phase = OVER;
		server.account.Write(QUEST, *quest);
		return quest;
	}
}

void FortuneQuest::Begin(Account &account) { account.Write(QUEST, {}); }

UNCLAIMED(QUEST, Sandbox &server) { SettleQuest(server); }

PREPARE("game_data", Sandbox &server)
{
	if(optional<Quest> quest = SettleQuest(server); quest && quest->phase != OVER)
		SaveAndSend(server, *quest);
}

// The state of the quest's wheel, as the slots hall reads it.
DATA_VALUE("questGuide", const Account &account, double)
{
	constexpr int NO_QUEST = -1;
	const optional<Quest> quest = LoadQuest(account);
	const int phase = quest ? quest->phase : NO_QUEST;
	return {
		{"step", phase},
		{"is_end", int(!quest || phase >= MACHINES)},
		{"spin_reward", Account::Rewards({{Account::COINS, quest ? quest->wheelCoins : WHEEL_COINS}})},
	};
}

ON_SPIN(Sandbox &server, const SpinReport &spin)
{
	optional<Quest> quest = SettleQuest(server);
	if(!quest)
		return;

	if(quest->phase == TUTORIAL) {
		// The small tasks follow each other.
		auto current = ranges::find(quest->tutorial, false, &TutorialProgress::isPaid);
		if(current != quest->tutorial.end()) {
			const Task &task = TUTORIAL_TASKS[size_t(current - quest->tutorial.begin())].task;
			current->done = min(current->done + spin.CountFor(task.counts), task.target);
		}
		return SaveAndSend(server, *quest);
	}

	if(quest->phase != MACHINES || spin.gameId != STAGES[quest->stage].game || quest->IsStageDone())
		return;
	const vector<Task> &tasks = STAGES[quest->stage].tasks;
	for(size_t i = 0; i < tasks.size(); ++i)
		quest->done[i] = min(quest->done[i] + spin.CountFor(tasks[i].counts), tasks[i].target);
	SaveAndSend(server, *quest);
}

ANSWER("game_slot_do_novice_guide")
{
	optional<Quest> quest = LoadQuest(account);
	if(!quest || quest->phase != WHEEL)
		return Refuse();
	quest->phase = TUTORIAL;
	account.Add(Account::COINS, quest->wheelCoins);
	Reply({{"step", int(TUTORIAL)}});
	SaveAndSend(server, *quest);
}

ANSWER("game_slot_do_novice_task")
{
	optional<Quest> quest = LoadQuest(account);
	const int taskId = params.At("task_id").As<int>();
	if(!quest || quest->phase != TUTORIAL || taskId < 1 || taskId > ssize(TUTORIAL_TASKS))
		return Refuse();
	TutorialProgress &progress = quest->tutorial[taskId - 1];
	if(progress.isPaid || progress.done < TUTORIAL_TASKS[taskId - 1].task.target)
		return Refuse();
	progress.isPaid = true;
	account.Add(Account::COINS, progress.coins);

	Reply({{"task_id", taskId}});
	if(ranges::all_of(quest->tutorial, &TutorialProgress::isPaid)) {
		quest->phase = MACHINES;
		quest->endTime = Now() + QUEST_SECONDS;
		quest->BeginStage(0);
	}
	SaveAndSend(server, *quest);
}

ANSWER("game_slot_fq_get_rewards")
{
	optional<Quest> quest = LoadQuest(account);
	const int task = params.At("task_id").As<int>();
	const bool isCurrent = quest && quest->phase == MACHINES && task == FIRST_ID + quest->stage;
	if(!isCurrent || !quest->IsStageDone())
		return Refuse();
	account.AddRewards(quest->ChestOf(quest->stage));
	Reply({{"task_id", task}});
	if(quest->stage + 1 < ssize(STAGES))
		quest->BeginStage(quest->stage + 1);
	else
		quest->phase = OVER;
	SaveAndSend(server, *quest);
}
}
