// The fortune quest of new players: a wheel, a tutorial of two small tasks, then three machines with a reward each.
#include "FortuneQuest.h"

#include "FortuneQuestProgress.h"
#include "sandbox/Answer.h"
#include "sandbox/DataFiller.h"
#include "sandbox/shared/Mailbox.h"
#include "sandbox/shared/NewcomerGuide.h"

using namespace std;

namespace Rivu {
namespace {
	using Quest = FortuneQuestProgress;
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
		if(quest.phase == Quest::TUTORIAL)
			server.Send("fortune_quest", {{"action", "novice_task_update"}, {"code", 0}, {"task_list", quest.TutorialToJson()}});
		// The wheel is part of "game_data".
		else if(quest.phase != Quest::WHEEL)
			server.Send("fortune_quest", {{"action", "info"}, {"code", 0}, {"info", quest.StagesToJson(server.NowSeconds())}});
	}

	// Ends the quest when its time is up, and returns its current state; none for a player without a quest.
	optional<Quest> SettleQuest(Sandbox &server)
	{
		optional<Quest> quest = LoadQuest(server.account);
		if(!quest || quest->phase != Quest::MACHINES || server.NowSeconds() < quest->endTime)
			return quest;
		// The chest was reached in time: it comes by mail.
		if(quest->IsStageDone()) {
			Mailbox::WriteMail(server.account, server.Now(), Mailbox::SYSTEM, "string_quest", "string_letter_quest",
				quest->ChestOf(quest->stage));
		}
		quest->phase = Quest::OVER;
		server.account.Write(QUEST, *quest);
		return quest;
	}
}

void FortuneQuest::Begin(Account &account) { account.Write(QUEST, {}); }

UNCLAIMED(QUEST, Sandbox &server) { SettleQuest(server); }

PREPARE("game_data", Sandbox &server)
{
	if(optional<Quest> quest = SettleQuest(server); quest && quest->phase != Quest::OVER)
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
		{"is_end", int(!quest || phase >= Quest::MACHINES)},
		{"spin_reward", Account::Rewards({{CurrencyId::COINS, quest ? quest->wheelCoins : Quest::WHEEL_COINS}})},
	};
}

ON_SPIN(Sandbox &server, const SpinReport &spin)
{
	optional<Quest> quest = SettleQuest(server);
	if(quest && quest->CountSpin(spin))
		SaveAndSend(server, *quest);
}

ANSWER("game_slot_do_novice_guide")
{
	optional<Quest> quest = LoadQuest(account);
	if(!quest || quest->phase != Quest::WHEEL)
		return Refuse();
	quest->phase = Quest::TUTORIAL;
	account.Add(CurrencyId::COINS, quest->wheelCoins);
	Reply({{"step", int(Quest::TUTORIAL)}});
	SaveAndSend(server, *quest);
}

ANSWER("game_slot_do_novice_task")
{
	optional<Quest> quest = LoadQuest(account);
	const int taskId = params.At("task_id").As<int>();
	const optional<int64_t> coins = quest ? quest->ClaimTutorialTask(taskId - 1, NowSeconds()) : nullopt;
	if(!coins)
		return Refuse();
	account.Add(CurrencyId::COINS, *coins);
	Reply({{"task_id", taskId}});
	SaveAndSend(server, *quest);
}

ANSWER("game_slot_fq_get_rewards")
{
	optional<Quest> quest = LoadQuest(account);
	const int task = params.At("task_id").As<int>();
	const bool isCurrent = quest && quest->phase == Quest::MACHINES && task == quest->StageId();
	if(!isCurrent || !quest->IsStageDone())
		return Refuse();
	account.AddRewards(quest->ChestOf(quest->stage));
	Reply({{"task_id", task}});
	quest->EndStage();
	SaveAndSend(server, *quest);
}
}
