// The fortune quest of new players: a wheel, two small tasks, then three machines with a reward each.
#include "Answer.h"
#include "Mailbox.h"
#include "Novice.h"
#include "ServerDay.h"
#include "SpinReport.h"
#include "Worth.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr double QUEST_SECONDS = 3 * ServerDay::DAY_SECONDS;
	constexpr int64_t WHEEL_COINS = 50'000;
	// The number of the first stage in messages.
	constexpr int FIRST_ID = 101;

	struct Task {
		// As SpinReport::CountFor names it.
		const char *counts;
		int64_t target;
	};

	struct Stage {
		int game;
		vector<Task> tasks;
		int64_t coins, diamonds;
	};
	// Quest keeps an index into this list, and messages use FIRST_ID plus that index, so the order
	// matters to quests under way.
	const vector<Stage> STAGES{
		{308, {{"spin", 8}, {"win", 3}}, 100'000, 20},
		{310, {{"spin", 10}, {"bet", 60'000}, {"win", 3}}, 200'000, 50},
		{311, {{"win", 2}, {"feature", 1}}, 500'000, 100},
	};

	// A small task, and the coins for it.
	struct Lesson {
		Task task;
		int64_t coins;
	};
	// The number of lessons sets the sizes of the lists in Quest, and their order is the order in
	// which they are played.
	const vector<Lesson> LESSONS{{{"spin", 3}, 10'000}, {{"win", 2}, 20'000}};

	// The order counts: the part is saved as a number, sent as "step", and compared with < and >=.
	enum Part { TURNS_WHEEL, LEARNS, PLAYS, OVER };

	// The whole state of a player's quest, kept in one note. Changes to a loaded copy last only
	// once it is written, which SendQuest and EndInTime do.
	struct Quest {
		int part = TURNS_WHEEL;
		// When the machines close: set with the first of them.
		double endTime = 0;
		// The progress of each small task.
		vector<int64_t> lessons = vector<int64_t>(LESSONS.size());
		// 1 for each small task whose coins were paid.
		vector<int> paid = vector<int>(LESSONS.size());
		// The index of the present stage.
		int stage = 0;
		// The progress of each of its tasks.
		vector<int64_t> done;
		// The coins of wheel, tasks and chests as the client shows them: these are paid.
		int64_t wheelCoins = WHEEL_COINS;
		vector<int64_t> lessonCoins = vector<int64_t>(LESSONS.size());
		// These lists need their full size from the start, because UpdatePrizes writes into them
		// without adding elements.
		vector<int64_t> chestCoins = vector<int64_t>(STAGES.size());

		NOTED_AS("part, ends, lessons, paid, stage, done, wheelCoins, lessonCoins, chestCoins", part, endTime, lessons, paid, stage, done,
			wheelCoins, lessonCoins, chestCoins);

		// Scales the coins anew for the account. SendQuest calls this just before it saves and
		// sends, so that the sums shown are the ones paid later.
		void UpdatePrizes(const Account &account)
		{
			wheelCoins = Worth::ScaledGift(account, WHEEL_COINS);
			auto presentCoins = [&](const auto &prize) { return Worth::ScaledGift(account, prize.coins); };
			ranges::transform(LESSONS, lessonCoins.begin(), presentCoins);
			ranges::transform(STAGES, chestCoins.begin(), presentCoins);
		}

		Json ChestOf(int which) const
		{
			return Account::Rewards({{Account::COINS, chestCoins[size_t(which)]}, {Account::DIAMONDS, STAGES[size_t(which)].diamonds}});
		}

		bool IsStageDone() const
		{
			const vector<Task> &tasks = STAGES[size_t(stage)].tasks;
			// Equality is enough because progress is capped at the target: the first stage is done
			// at exactly 8 and 3. Before any stage has begun, "done" is empty, and the different
			// sizes make this false.
			return ranges::equal(tasks, done, {}, &Task::target);
		}

		// Both steps belong together: "done" needs one entry for each task of the present stage,
		// as ON_SPIN and TasksToJson use the same index for both.
		void BeginStage(int next)
		{
			stage = next;
			done.assign(STAGES[size_t(stage)].tasks.size(), 0);
		}

		Json LessonsToJson() const
		{
			Json list = Json::Array();
			for(size_t i = 0; i < LESSONS.size(); ++i) {
				list.Append({
					{"desc", LESSONS[i].task.counts},
					{"task_id", i + 1},
					{"process", lessons[i]},
					{"target", LESSONS[i].task.target},
					{"is_got", paid[i]},
					{"rewards", Account::Rewards({{Account::COINS, lessonCoins[i]}})},
				});
			}
			return list;
		}

		// A stage's state, by the numbers that clients know.
		int StateOf(int which) const
		{
			enum { LOCKED, RUNNING, REACHED, COLLECTED };
			// The last stage keeps its index when the quest is over, so the part has to be checked
			// too. A quest that ran out of time shows all its stages as collected.
			if(which < stage || part == OVER)
				return COLLECTED;
			if(which > stage)
				return LOCKED;
			return IsStageDone() ? REACHED : RUNNING;
		}

		Json TasksToJson(int which) const
		{
			const vector<Task> &tasks = STAGES[size_t(which)].tasks;
			Json list = Json::Array();
			for(size_t i = 0; i < tasks.size(); ++i) {
				// Only the present stage has stored progress. Earlier ones are shown as full,
				// later ones as 0.
				int64_t progress = which < stage ? tasks[i].target : 0;
				if(which == stage)
					progress = done[i];
				list.Append({{"type", tasks[i].counts}, {"target", tasks[i].target}, {"process", progress}});
			}
			return list;
		}

		Json StagesToJson(double now) const
		{
			Json list = Json::Array();
			for(int i = 0; i < int(STAGES.size()); ++i) {
				list.Append({
					{"game_id", STAGES[size_t(i)].game},
					{"q_id", FIRST_ID + i},
					{"stage", StateOf(i)},
					{"tasks", TasksToJson(i)},
					{"rewards", ChestOf(i)},
				});
			}
			// The time left never goes below 0.
			return {{"ttl", int64_t(max(endTime - now, 0.))}, {"task_list", list}};
		}
	};
	const Note<Quest> QUEST{"quest"};
	// What the hall needs to know of the wheel.
	const Note<Json> WHEEL_GUIDE{"questGuide"};

	// Newcomers get the quest after the hall's guide has shown them how to spin.
	optional<Quest> Load(const Account &account)
	{
		// A quest that was saved once goes on, even if the player no longer counts as a newcomer.
		// Without a note, the result is a fresh quest that isn't saved yet.
		const bool hasBegun = account.notes.At(QUEST.name).IsObject();
		if(!hasBegun && (!account.IsNewcomer() || !Novice::HasSpun(account)))
			return {};
		return account.Read(QUEST);
	}

	// The wheel comes with the game's data.
	void SendQuest(Sandbox &server, Quest &quest)
	{
		// New sums come first, then the note, then the message, so that all three agree. Callers
		// rely on this to save their own changes to the quest. While the wheel is still to be
		// turned, nothing is sent.
		quest.UpdatePrizes(server.account);
		server.account.Write(QUEST, quest);
		if(quest.part == LEARNS)
			server.Send("fortune_quest", {{"action", "novice_task_update"}, {"code", 0}, {"task_list", quest.LessonsToJson()}});
		else if(quest.part != TURNS_WHEEL)
			server.Send("fortune_quest", {{"action", "info"}, {"code", 0}, {"info", quest.StagesToJson(server.Now())}});
	}

	// Rewards that were reached in time come by mail.
	void EndInTime(Sandbox &server, Quest &quest)
	{
		// The time limit holds only for the machines; the wheel and the small tasks can wait.
		if(quest.part != PLAYS || server.Now() < quest.endTime)
			return;
		if(quest.IsStageDone()) {
			Mailbox::WriteLetter(server.account, server.Now(), Mailbox::SYSTEM, "string_quest", "string_letter_quest",
				quest.ChestOf(quest.stage));
		}
		// Saving OVER keeps the letter from being written twice. The caller's quest changes as
		// well, so its later checks see the end.
		quest.part = OVER;
		server.account.Write(QUEST, quest);
	}
}

UNCOLLECTED(QUEST)
{
	if(optional<Quest> quest = Load(server.account))
		EndInTime(server, *quest);
}

PREPARE("game_data")
{
	optional<Quest> quest = Load(server.account);
	// No quest is -1, which "is_end" also reports as ended.
	const int part = quest ? quest->part : -1;
	if(quest) {
		EndInTime(server, *quest);
		if(quest->part < OVER)
			SendQuest(server, *quest);
	}
	// This has to follow SendQuest, which may have changed the wheel's coins.
	server.account.Write(WHEEL_GUIDE,
		{
			{"step", part},
			{"is_end", int(!quest || part >= PLAYS)},
			{"spin_reward", Account::Rewards({{Account::COINS, quest ? quest->wheelCoins : WHEEL_COINS}})},
		});
}

ON_SPIN
{
	optional<Quest> quest = Load(server.account);
	if(!quest)
		return;
	EndInTime(server, *quest);

	if(quest->part == LEARNS) {
		// Only the first unpaid task counts. With 3 of 3 spins done but not collected, further
		// spins change nothing, and wins don't count for the second task yet.
		for(size_t i = 0; i < LESSONS.size(); ++i) {
			if(!quest->paid[i]) {
				// The small tasks follow each other.
				quest->lessons[i] = min(quest->lessons[i] + spin.CountFor(LESSONS[i].task.counts), LESSONS[i].task.target);
				break;
			}
		}
		return SendQuest(server, *quest);
	}

	if(quest->part != PLAYS || spin.gameId != STAGES[size_t(quest->stage)].game || quest->IsStageDone())
		return;
	const vector<Task> &tasks = STAGES[size_t(quest->stage)].tasks;
	for(size_t i = 0; i < tasks.size(); ++i)
		quest->done[i] = min(quest->done[i] + spin.CountFor(tasks[i].counts), tasks[i].target);
	SendQuest(server, *quest);
}

ANSWER("game_slot_do_novice_guide")
{
	optional<Quest> quest = Load(account);
	if(!quest || quest->part != TURNS_WHEEL)
		return Reply({{"code", 1}});
	quest->part = LEARNS;
	// The coins have to be added before SendQuest, which would replace the sum that the client has
	// shown.
	account.Add(Account::COINS, quest->wheelCoins);
	Reply({{"step", int(LEARNS)}});
	SendQuest(server, *quest);
}

ANSWER("game_slot_do_novice_task")
{
	optional<Quest> quest = Load(account);
	// Ids count from 1. An id of 0 or less turns into a huge unsigned number, which the size check
	// below refuses.
	const size_t lesson = size_t(params.At("task_id").As<int>() - 1);
	// The order of these checks matters: the quest has to exist and the index has to be in range
	// before "paid" is read.
	const bool isOpen = quest && quest->part == LEARNS && lesson < LESSONS.size() && !quest->paid[lesson];
	if(!isOpen || quest->lessons[lesson] < LESSONS[lesson].task.target)
		return Reply({{"code", 1}});
	quest->paid[lesson] = 1;
	account.Add(Account::COINS, quest->lessonCoins[lesson]);

	Reply({{"task_id", lesson + 1}});
	// The machines open once all small tasks are paid, not just done, and their three days begin
	// at that moment.
	const bool isOver = ranges::count(quest->paid, 1) == int(LESSONS.size());
	if(isOver) {
		quest->part = PLAYS;
		quest->endTime = Now() + QUEST_SECONDS;
		quest->BeginStage(0);
	}
	SendQuest(server, *quest);
}

ANSWER("game_slot_fq_get_rewards")
{
	optional<Quest> quest = Load(account);
	int task = params.At("task_id").As<int>();
	// Only the present stage can be collected: with stage 1 running, the id has to be 102. As the
	// stage then moves on, the same id is refused the next time.
	if(!quest || quest->part != PLAYS || task != FIRST_ID + quest->stage || !quest->IsStageDone())
		return Reply({{"code", 1}});
	// The chest has to be paid before BeginStage changes the stage it is looked up by.
	account.AddRewards(quest->ChestOf(quest->stage));
	Reply({{"task_id", task}});
	if(quest->stage + 1 < int(STAGES.size()))
		quest->BeginStage(quest->stage + 1);
	else
		quest->part = OVER;
	SendQuest(server, *quest);
}
}
