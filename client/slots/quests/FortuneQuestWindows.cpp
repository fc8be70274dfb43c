/*
 * Fills the quest's windows from SlotFortuneQuestModel when they start, and turns their buttons
 * into the next step. The first window and the one at the end of a stage lead to the map. The last
 * reward is requested from the server, and its reply comes back through the model as an event that
 * opens the closing window. There the player's goal is either stored in the model for the place
 * that is entered next, or sent along with an event to the machine that is already open.
 */
#include "FortuneQuestWindows.h"

#include "FortuneQuestGameItem.h"
#include "FortuneQuestHall.h"
#include "FortuneQuestMain.h"
#include "QuestReport.h"
#include "client/View.h"
#include "client/core/ItemId.h"
#include "client/core/Listen.h"
#include "client/core/Numbers.h"
#include "client/models/Hall.h"
#include "client/models/PearlGiftData.h"
#include "client/models/SlotsLevelModel.h"
#include "client/player/Where.h"
#include "client/slots/framework/SceneSlotsLoading.h"
#include "client/slots/hall/SlotMachinesModel.h"
#include "client/slots/messages/SlotsMsgFactory.h"
#include "client/sound/SlotsAudio.h"
#include "client/tables/SlotMachines.h"
#include "client/ui/windows/Popup.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	// The node has to carry a FortuneQuestGameItem.
	void ShowMachine(Ref<Node> machine, const FQTaskListModel &stage) { machine->Get<FortuneQuestGameItem>()->SetGameInfo(stage.gameId); }
}

void FortuneQuestStart::OnStart() { QuestReport::Send(QuestStep::QUEST_SHOWN); }

void FortuneQuestStart::GoFortuneQuestMain()
{
	CloseWindow();
	FortuneQuestMain::Open();
}

void FortuneQuestTaskStart::OnStart()
{
	const FQTaskListModel *stage = SlotFortuneQuestModel::Inst().TaskListModel();
	// Without a running stage there is nothing to introduce, so the window closes before it fills
	// its rows or reports a step.
	if(!stage)
		return CloseWindow();

	ShowMachine(machine, *stage);
	QuestReport::SendForMachine(QuestStep::MACHINE_SHOWN, stage->taskId);
	FortuneQuestTaskRow::Fill(taskObj, stage);
}

void FortuneQuestTaskStart::OnHide()
{
	EventCenter::Trigger("EVT_SLOTS_GUIDE_TASK_HIDE_START");
	const vector<FQTaskListModel> &stages = SlotFortuneQuestModel::Inst().MainModel().tasks;
	// Null when no stage runs, and a quest with a single stage has no second one to compare with.
	const FQTaskListModel *current = SlotFortuneQuestModel::Inst().TaskListModel();
	// At the second machine the hand at the bet buttons is no longer needed.
	if(current && stages.size() > 1 && stages[1].taskId == current->taskId)
		EventCenter::Trigger("EVT_SLOTS_GUIDE_CHANGE_BET");
}

void FortuneQuestComplete::OnStart()
{
	// Without a running stage the window still opens and sounds, but shows no machine and reports
	// nothing.
	if(const FQTaskListModel *stage = SlotFortuneQuestModel::Inst().TaskListModel()) {
		ShowMachine(machine, *stage);
		QuestReport::SendForMachine(QuestStep::MACHINE_DONE, stage->taskId);
	}
	SlotsAudio::PlayEffect("task_complete");
}

void FortuneQuestComplete::KeepGoing()
{
	CloseWindow();
	FortuneQuestMain::Open();
}

void FortuneQuestWin::OnStart()
{
	SlotsAudio::PlayEffect("great_reward");
	QuestReport::Send(QuestStep::LAST_CHEST);
	const vector<FQTaskListModel> &stages = SlotFortuneQuestModel::Inst().MainModel().tasks;
	if(stages.empty())
		return CloseWindow();

	// There is one counter beside the coins. With coins alone this stays 0, which hides the
	// counter together with its parent node.
	int64_t otherCount = 0;
	for(const MsgGiftItem &item : stages.back().rewards) {
		if(item._id != CurrencyId::COINS)
			otherCount = item._count;
	}

	m_CoinCount->text = Numbers::Format(CoinsOf(stages.back().rewards));
	m_BCount->node->Parent()->SetActive(otherCount);
	m_BCount->text = to_string(otherCount);
}

// The reply opens the next window, also when the player has closed this one.
void FortuneQuestWin::CollectButtonClick()
{
	// The window isn't closed here. It waits for one of the two events registered for it below.
	const vector<FQTaskListModel> &stages = SlotFortuneQuestModel::Inst().MainModel().tasks;
	if(!stages.empty())
		SlotsMsgFactory::SendFQGetRewards(stages.back().taskId);
}

// The model raises this only when the last stage is paid.
LISTEN("evt_fortune_quest_won") { Popup::Show("ui_fortune_quest", "fortune_quest_all_task_complete"); }

void FortuneQuestAllComplete::OnStart()
{
	SlotsAudio::PlayEffect("godofwealth_reward");
	daily->SetActive(SlotsLevelModel::Inst().IsDailyDashOpen());
	feast->SetActive(Hall::isShowCaiquan() && Asset::FindTemplate("slots_caiquan", "caiquan"));
	// Exactly one of these two entries is shown, depending on the player's level.
	const bool hasPearls = PearlGiftData::IsOpenAt(SlotsLevelModel::Level());
	PearlGiftObj->SetActive(hasPearls);
	CompetitionObj->SetActive(!hasPearls);
}

// The goal is stored first, because the model outlives the change of scene. In the hall no scene
// is loaded, so the hall is called directly.
void FortuneQuestAllComplete::GoToHall(const Text &goal)
{
	SlotFortuneQuestModel::Inst().ChooseGoal(goal);
	CloseWindow();
	if(Where::IsInSlotsHall())
		FortuneQuestHall::TriggerNextView();
	else
		SceneSlotsLoading::LoadScene(SceneSlotsLoading::HALL);
}

// At a machine the goal travels with the event and isn't stored. From elsewhere it is stored
// before the machine is entered.
void FortuneQuestAllComplete::GoToMachine(const Text &goal)
{
	constexpr const char *MACHINE = "ZivezaRevod";
	CloseWindow();
	if(Where::IsAtMachine())
		return EventCenter::Trigger("EVT_FORTUNE_QUEST_NEXT", {goal});
	SlotFortuneQuestModel::Inst().ChooseGoal(goal);
	SlotMachinesModel::Inst().Enter(MACHINE, Config::GetSlotMachineId(MACHINE));
}

REFLECT(FortuneQuestStart, SpinLockingWindow) { METHODS(GoFortuneQuestMain); }
REFLECT(FortuneQuestRule, SpinLockingWindow) { METHODS(CloseButtonClick); }

REFLECT(FortuneQuestTaskStart, SpinLockingWindow)
{
	FIELDS(machine, taskObj);
	METHODS(StartButtonClick);
}

REFLECT(FortuneQuestComplete, SpinLockingWindow)
{
	FIELDS(machine);
	METHODS(KeepGoing);
}

REFLECT(FortuneQuestWin, SpinLockingWindow)
{
	FIELDS(m_CoinCount, m_BCount);
	METHODS(CollectButtonClick);
	// A new list of stages closes the window, as does a refusal of the request.
	ON_EVENT("EVT_SLOTS_GUIDE_TASK_LIST_UPDATE", CloseWindow);
	ON_EVENT("evt_fortune_quest_refused", CloseWindow);
}

REFLECT(FortuneQuestAllComplete, SpinLockingWindow)
{
	FIELDS(daily, feast, PearlGiftObj, CompetitionObj);
	METHODS(LetsGo, GoDailyMission, GoLotteryTicket, GoFish, GoPearlGift, GoCompetition);
}
}
