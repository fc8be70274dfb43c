/*
 * Runs the map window, on which the player enters machines, collects chests and reads hints.
 * OnStart fills in names and coins, then ShowStages, which also runs on each update of the stage
 * list, derives every look from the stage's state. A machine or chest that opens for the first
 * time gets a coroutine instead, which plays the opening, stores that it was seen and sets the
 * state again. UpdateGameItem links collecting to unlocking: it is false from the request until
 * the reward has been seen or refused, and the next machine waits for it.
 */
#include "FortuneQuestMain.h"

#include "FortuneQuestGameItem.h"
#include "QuestReport.h"
#include "client/View.h"
#include "client/core/Numbers.h"
#include "client/player/PlayerSetting.h"
#include "client/player/Where.h"
#include "client/rewards/GameReward.h"
#include "client/slots/messages/SlotsMsgFactory.h"
#include "client/sound/SlotsAudio.h"
#include "client/tables/Items.h"
#include "client/tables/Readable.h"
#include "client/ui/tips/MessageTip.h"
#include "client/ui/windows/Popup.h"
#include "engine/anim/Tween.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	const vector<FQTaskListModel> &Stages() { return SlotFortuneQuestModel::Inst().MainModel().tasks; }

	bool IsAtItsMachine(const FQTaskListModel &stage) { return Where::IsAtMachine() && stage.IsForThisMachine(); }

	// How far along the way a stage's machine and chest stand, from 0 to 1.
	struct StageFractions {
		float machine, chest;
	};
	// The values must rise along the way, because the bar moves from a chest to the next machine:
	// from 0.15 at the first chest to 0.25 at the second machine, then to 0.51 at its chest.
	constexpr StageFractions STAGE_FRACTIONS[]{{0, 0.15f}, {0.25f, 0.51f}, {0.6f, 1}};
	// An index beyond the table uses the last row, so a fourth stage would share {0.6, 1} with the
	// third.
	const StageFractions &FractionsOf(int index) { return STAGE_FRACTIONS[clamp(index, 0, int(size(STAGE_FRACTIONS)) - 1)]; }

	// The player sees each machine and each chest open once. These settings tell which he has seen.
	constexpr const char *MACHINE_OPENED = "kFirstShowTask::", *CHEST_OPENED = "kFirstShowTaskRewards::";
	// No machine's number begins with another's, so the player's id can follow it at once.
	PlayerSetting SeenSetting(const char *show, int gameId) { return {show + to_string(gameId)}; }
	bool IsSeen(const char *show, int gameId) { return SeenSetting(show, gameId).GetInt(); }
	void MarkAsSeen(const char *show, int gameId) { SeenSetting(show, gameId).SetInt(1); }
}

// Exactly one sign remains: the lock, the button with its hand, or the tick.
void QuestMapMachine::Show(QuestLook look)
{
	lock->node->SetActive(look == QuestLook::LOCKED);
	hand->SetActive(look == QuestLook::OPEN);
	btn->SetActive(look == QuestLook::OPEN);
	done->SetActive(look == QuestLook::DONE);
}

// A locked chest has neither button nor mark, only the resting animation.
void QuestMapChest::Show(QuestLook look)
{
	anim->Play(look == QuestLook::OPEN ? "call" : "rest");
	btn->SetActive(look == QuestLook::OPEN);
	collected->SetActive(look == QuestLook::DONE);
}

void FortuneQuestMain::Open() { Popup::Show("ui_fortune_quest", "main"); }

void FortuneQuestMain::OnStart()
{
	QuestReport::Send(QuestStep::MAP_SHOWN);
	int64_t allCoins = 0;

	// Stages, machines and chests are paired by index, and spare places are hidden: with two
	// stages, the third machine and chest disappear. The loop counts the machines, so there must
	// be at least as many chests.
	for(int i = 0; i < m_GameItems.Size(); ++i) {
		const bool hasStage = i < ssize(Stages());
		m_GameItems.At(i)->node->SetActive(hasStage);
		m_RewardItems.At(i)->node->SetActive(hasStage);
		if(!hasStage)
			continue;

		const FQTaskListModel &stage = Stages()[i];
		// Must follow SetActive above, because SetGameInfo hides the card again if its machine is
		// unknown.
		m_GameItems.At(i)->node->Get<FortuneQuestGameItem>()->SetGameInfo(stage.gameId);
		m_RewardItems.At(i)->coins->text = Numbers::Format(CoinsOf(stage.rewards));
		allCoins += CoinsOf(stage.rewards);
	}

	m_CoinCount->text = Numbers::Format(allCoins);
	CallNowAndEvery(&FortuneQuestMain::Tick, 1);
	ShowStages();
}

void FortuneQuestMain::OnStagePaid(const Rewards &rewards) { GameReward::ShowReward(rewards); }

void FortuneQuestMain::SpinButtonClick(int index)
{
	// Comes first, since both branches below leave the map.
	Stages().at(index).SetIntroduced();
	// At the quest's own machine the player just goes on.
	if(IsAtItsMachine(Stages().at(index)))
		CloseWindow();
	else
		m_GameItems.At(index)->node->Get<FortuneQuestGameItem>()->OnBtnEnter();
}

void FortuneQuestMain::CollectButtonClick(int index)
{
	// The last chest, index 2 of three, sends no request from here. The win window takes over.
	if(index + 1 == ssize(Stages())) {
		CloseWindow();
		Popup::Show("ui_fortune_quest", "fortune_quest_win");
		return;
	}
	// Cleared before the request goes out, so that the next machine's unlocking waits until the
	// reward has been seen. A refusal sets it again as well.
	UpdateGameItem = false;
	SlotsMsgFactory::SendFQGetRewards(Stages().at(index).taskId);
}

void FortuneQuestMain::RuleButtonClick() { Popup::Show("ui_fortune_quest", "fortune_quest_rule"); }

void FortuneQuestMain::GameTipsButtonClick(int index)
{
	tips->ShowOrHideTips(m_GameItems.At(index)->node, Config::Str("string_quest_locked"));
}

void FortuneQuestMain::BoxButtonClick(int index)
{
	Text contents;
	for(const MsgGiftItem &item : Stages().at(index).rewards)
		contents += (contents.empty() ? "" : ", ") + Numbers::Format(item._count) + " " + Config::ItemName(item._id);
	tips->ShowOrHideTips(m_RewardItems.At(index)->node, contents);
}

void FortuneQuestMain::OnHide()
{
	const FQTaskListModel *stage = SlotFortuneQuestModel::Inst().TaskListModel();
	if(stage && IsAtItsMachine(*stage)) {
		// The tasks stand beside the reels, so no other window has to introduce them.
		stage->SetIntroduced();
	}
	EventCenter::Trigger("EVT_FORTUNE_QUEST_SHOW");
}

// OnStart calls this at once, so a map opened after the quest's end closes immediately.
void FortuneQuestMain::Tick()
{
	m_TimeCount->text = Readable::FormatCountdown2(SlotFortuneQuestModel::Inst().MainModel().LeftTime());
	if(SlotFortuneQuestModel::Inst().MainModel().leftTime)
		return;
	MessageTip::ShowText("string_benlunhuodongjieshu2");
	CloseWindow();
}

void FortuneQuestMain::ShowStages()
{
	// An update may bring more or fewer stages than OnStart has laid out, so the loop stays within
	// both lists.
	for(int i = 0; i < min(int(Stages().size()), m_GameItems.Size()); ++i) {
		SetGameState(i);
		SetRewardState(i);
	}
}

// The machine is finished one state before its chest. RUNNING gives an open machine and a locked
// chest, READY a finished machine and an open chest, CLAIMED finishes both.
QuestLook FortuneQuestMain::LookOfMachine(FQTaskListModel::State state)
{
	switch(state) {
		case FQTaskListModel::LOCKED: return QuestLook::LOCKED;
		case FQTaskListModel::RUNNING: return QuestLook::OPEN;
		default: return QuestLook::DONE;
	}
}

// The chest opens once the machine's tasks are done.
QuestLook FortuneQuestMain::LookOfChest(FQTaskListModel::State state)
{
	switch(state) {
		case FQTaskListModel::READY: return QuestLook::OPEN;
		case FQTaskListModel::CLAIMED: return QuestLook::DONE;
		default: return QuestLook::LOCKED;
	}
}

void FortuneQuestMain::SetGameState(int index)
{
	const FQTaskListModel &stage = Stages().at(index);
	// The coroutine sets the look itself when it ends. An update in between would cut its
	// animation short or start it a second time.
	if(openingMachines.contains(index))
		return;
	if(stage.stage == FQTaskListModel::RUNNING && !IsSeen(MACHINE_OPENED, stage.gameId)) {
		Run(&FortuneQuestMain::PlayGameItemUnlockAni, index);
		return;
	}
	// Only the running stage moves the bar here. With the states CLAIMED, RUNNING, LOCKED, just
	// index 1 does so, to 0.25.
	if(stage.stage == FQTaskListModel::RUNNING)
		MoveProgress(FractionsOf(index).machine);
	m_GameItems.At(index)->Show(LookOfMachine(stage.stage));
}

void FortuneQuestMain::SetRewardState(int index)
{
	const FQTaskListModel &stage = Stages().at(index);
	if(openingChests.contains(index))
		return;
	if(stage.stage == FQTaskListModel::READY && !IsSeen(CHEST_OPENED, stage.gameId)) {
		Run(&FortuneQuestMain::PlayCollectRewards, index);
		return;
	}
	// A claimed chest leaves the bar to the next machine. The last one has no successor, so it
	// keeps the bar at its own fraction: 1 for the third of three.
	if(stage.stage == FQTaskListModel::READY || (stage.stage == FQTaskListModel::CLAIMED && index + 1 == ssize(Stages())))
		MoveProgress(FractionsOf(index).chest);
	m_RewardItems.At(index)->Show(LookOfChest(stage.stage));
}

void FortuneQuestMain::MoveProgress(float fraction)
{
	// Shorter than the 0.4 seconds that both coroutines wait after moving the bar, so it has
	// arrived before the lock or the chest opens.
	constexpr float MOVE_SECONDS = 0.3f;
	Tween::Fill(m_Progress->node, fraction, MOVE_SECONDS);
}

Routine FortuneQuestMain::PlayGameItemUnlockAni(int index)
{
	constexpr float START_PAUSE_SECONDS = 0.6f;
	constexpr float UNLOCK_PAUSE_SECONDS = 0.4f;
	constexpr float MAX_WAIT_SECONDS = 15;
	// Copied before the first wait: an update may change the stages meanwhile, and the mark must
	// go to the machine whose opening was played.
	const int gameId = Stages()[index].gameId;
	openingMachines.insert(index);
	m_GameItems.At(index)->Show(QuestLook::LOCKED);
	// The bar starts from the previous chest, so the second machine sees it move from 0.15 to
	// 0.25. The first machine starts at 0.
	MoveProgress(index ? FractionsOf(index - 1).chest : 0);
	co_await Seconds(START_PAUSE_SECONDS);

	// The previous reward is shown first, if its reply arrives in time.
	co_await Until([this] { return UpdateGameItem; }, MAX_WAIT_SECONDS);
	// Reached after 15 seconds at the latest, even if no event has set the flag, so a lost reply
	// does not keep the machine locked.
	MoveProgress(FractionsOf(index).machine);
	co_await Seconds(UNLOCK_PAUSE_SECONDS);

	Ref<Animator> lock = m_GameItems.At(index)->lock;
	lock->Play("lock_unlock");
	SlotsAudio::PlayEffect("level_unlock");
	// The open look hides the lock's node, so the clip has to end first.
	co_await Seconds(lock->ClipLength("lock_unlock"));
	// Both the mark and the erasing must precede SetGameState. Without the mark it would start
	// this coroutine again, and with the index still in the set it would return without changing
	// the look.
	MarkAsSeen(MACHINE_OPENED, gameId);
	openingMachines.erase(index);
	SetGameState(index);
}

// Unlike the machine's unlocking, this does not wait for UpdateGameItem, as a chest opens before
// its reward is requested.
Routine FortuneQuestMain::PlayCollectRewards(int index)
{
	constexpr float START_PAUSE_SECONDS = 0.5f, OPEN_PAUSE_SECONDS = 0.4f;
	const int gameId = Stages()[index].gameId;
	openingChests.insert(index);
	m_RewardItems.At(index)->Show(QuestLook::LOCKED);
	co_await Seconds(START_PAUSE_SECONDS);
	MoveProgress(FractionsOf(index).chest);
	SlotsAudio::PlayEffect("progress_increase");
	co_await Seconds(OPEN_PAUSE_SECONDS);
	SlotsAudio::PlayEffect("treasure_unlock");
	// The same order as for the machine: mark, erase, then set the state, which now shows the open
	// chest.
	MarkAsSeen(CHEST_OPENED, gameId);
	openingChests.erase(index);
	SetRewardState(index);
}

REFLECT(QuestMapMachine, Component) { FIELDS(lock, hand, btn, done); }
REFLECT(QuestMapChest, Component) { FIELDS(coins, btn, collected, anim); }

REFLECT(FortuneQuestMain, SpinLockingWindow)
{
	FIELDS(m_Progress, m_CoinCount, m_TimeCount, m_GameItems, m_RewardItems, tips);
	METHODS(SpinButtonClick, CollectButtonClick, RuleButtonClick, GameTipsButtonClick, BoxButtonClick);
	ON_EVENT("EVT_SLOTS_GUIDE_TASK_LIST_UPDATE", ShowStages);
	ON_EVENT("evt_fortune_quest_stage_paid", OnStagePaid);
	ON_EVENT("evt_fortune_quest_refused", OnRefused);
	ON_EVENT("lottery_reward_ani_finish", OnRewardSeen);
}
}
