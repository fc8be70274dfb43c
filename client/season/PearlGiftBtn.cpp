/*
 * Runs the pearl button, a ring that fills with the pearls dropped by fish and spins. A drop
 * starts a flight, and its landing writes the new count into the shared task and raises the update
 * event, which redraws the ring. A tap claims a full task or opens the window that fits the scene.
 * A repeating check notices the end of the activity, and after a pause the shared state is cleared
 * and others are told. At machines a derived button flies its pearls with a prefab of its own.
 */
#include "PearlGiftBtn.h"

#include "BI.h"
#include "GameEffect.h"
#include "ItemFlights.h"
#include "Items.h"
#include "Maths.h"
#include "NetSender.h"
#include "PearlGift.h"
#include "PearlGiftData.h"
#include "Popup.h"
#include "View.h"
#include "Where.h"

using namespace std;

namespace Rivu {
using Pearls = PearlGiftData;

void PearlGiftBtnBase::OnStart()
{
	DropRing::OnStart();
	RefrushPrecentUI({});
	// A running activity already has its task here; otherwise the server is asked for one.
	if(!Pearls::IsRunning())
		NetSender::SendFishMsg("game", "notify_peal_task_info");
	CallEvery(&PearlGiftBtnBase::PearlCountDownFunc, 1, 1);
}

void PearlGiftBtnBase::RefrushPrecentUI(Args)
{
	// Without a task the ring is shown empty and without a reward.
	if(!Pearls::msgPearlGiftTaskInfo)
		return ShowTask(0, 0, "", false);
	const TaskInfo &task = Pearls::msgPearlGiftTaskInfo->taskInfo;
	ShowTask(task.current_peal_count, task.require_peal_count, task.items.empty() ? "" : task.items[0].name, Pearls::IsFull());
}

// Without a task, 0 sets no lower limit for the bet.
int64_t PearlGiftBtnBase::LeastBet() const { return Pearls::msgPearlGiftTaskInfo ? Pearls::msgPearlGiftTaskInfo->bet_limit : 0; }
Text PearlGiftBtnBase::WhyLocked() const { return Config::Str("string_zhenzhuqipao"); }

void PearlGiftBtnBase::OnBtn()
{
	BI::ReportBiJustOnce(CLICK_PEARL_ICON);
	// A finished task is paid in any scene and with any bet.
	if(Pearls::IsFull())
		PearlGift::Claim();
	else if(isLocked)
		ShowTip(WhyLocked());
	else if(!Where::IsPlaying())
		Popup::Show("slots_pearl", "slots_activity_pearlgift");
	else if(Pearls::IsRunning())
		Popup::Show("slots_pearl", "slots_activity_pearlgift_game");
}

// Just notes the success. The flight waits for the end of the reward animation, which
// CheckContinueSetNum hears.
void PearlGiftBtnBase::FinishZhenzhuTask(Args) { storeOpenReward = Pearls::msgPearlPresentReward.success; }

void PearlGiftBtnBase::CheckContinueSetNum(Args)
{
	// The note is cleared first, whatever the other checks say, so one claim leads to one flight
	// at most. By now the task is the next one, so its first reward is what flies to the ring.
	if(!exchange(storeOpenReward, false) || !GameEffect::inst || !Pearls::msgPearlGiftTaskInfo ||
		Pearls::msgPearlGiftTaskInfo->taskInfo.items.empty())
		return;
	const MsgGrowUpRewardItemData &next = Pearls::msgPearlGiftTaskInfo->taskInfo.items[0];
	if(auto flight = Asset::LoadPrefab<GameEffectItemFly>(FlightLayer(), "ui_effect", "item_fly_new")) {
		flight->ptTo = PlaceInFlightLayer();
		flight->itemId = Config::GetItemId(next.name);
		flight->itemCount = next.count;
		flight->iconGroupId = 5;
	}
}

void PearlGiftBtnBase::OnQuestNext(Args args)
{
	if(args.At(0).ToText() == "PearlGift")
		OnBtn();
}

void PearlGiftBtnBase::CreatePearl(Args)
{
	// Reads the drop unchecked: whoever raises either of the two events must have stored it
	// before.
	if(int count = ToInt32(Pearls::fishCreatePearl->drop_num); count > 0)
		DropItems(Pearls::fishCreatePearl->fish_id, count);
}

void PearlGiftBtnBase::Fly(Vec2 from, int count)
{
	constexpr int MAX_PEARLS = 5;
	Audio::PlayEffect("activity_pearlgift_drop_pearl");
	// Limits the pearls that are seen, not the count: for 12 dropped, 5 fly and Land still gets
	// 12.
	PearlFly(from, {this, [this, count] { Land(count); }}, min(count, MAX_PEARLS));
}

void PearlGiftBtnBase::PearlFly(Vec2 from, const Callback<void()> &finish, int flyCount)
{
	if(GameEffect::inst)
		GameEffect::inst->PearlFly(from, PlaceInFlightLayer(), finish, flyCount);
}

// By now the gift may be collected and the next task running, or the activity may be over.
void PearlGiftBtnBase::Land(int count)
{
	// The number rises in any case, even when the task below has changed meanwhile.
	if(showAddNumText)
		showAddNumText->AddNum(count);
	// A drop for task 7 that lands while task 8 is running must not overwrite the count of task 8.
	if(!Pearls::msgPearlGiftTaskInfo || !Pearls::fishCreatePearl ||
		Pearls::fishCreatePearl->taskInfo.task_id != Pearls::msgPearlGiftTaskInfo->taskInfo.task_id)
		return;
	// Takes the server's total from the latest drop instead of adding the count, so several
	// flights landing after one another can't count pearls twice.
	Pearls::msgPearlGiftTaskInfo->taskInfo.current_peal_count = Pearls::fishCreatePearl->taskInfo.current_peal_count;
	EventCenter::Trigger("ZHENZHU_UPDATE_TASK");
}

void PearlGiftBtnBase::PearlCountDownFunc()
{
	constexpr float HIDE_AFTER = 5;
	// Waits until there is a task whose time has run out; having no task at all is not an end.
	if(!Pearls::msgPearlGiftTaskInfo || Pearls::IsRunning())
		return;
	// Stopped first, or the next check would announce the same end again and schedule another
	// cleanup.
	Cancel(&PearlGiftBtnBase::PearlCountDownFunc);
	EventCenter::Trigger("evt_pearl_hide_window");
	// The condition goes along with the hint, so that it can be checked whether the activity is
	// still over.
	Hint(Config::Str("string_pearls_over"), [] { return !Pearls::IsRunning(); });
	CallIn(&PearlGiftBtnBase::ActivityEndFunc, HIDE_AFTER);
}

// The docks then request the next activity.
void PearlGiftBtnBase::ActivityEndFunc()
{
	// Cleared before the events, so that their listeners find no task, and pearls landing late
	// find nothing to update.
	Pearls::msgPearlGiftTaskInfo = Pearls::fishCreatePearl = nullopt;
	Pearls::isOpenBankruptGift = false;
	EventCenter::Trigger("evt_pearl_hide");
	EventCenter::Trigger("evt_pearl_cd_zero");
	// Competitiondata::Close raises an event of the same name, so listeners hear the end of either
	// activity.
	EventCenter::Trigger("ZHENZHU_ACTIVITY_OVER");
}

REFLECT(PearlGiftBtnBase, DropRing)
{
	METHODS(OnBtn);
	// Drops from fish and from spins arrive under different names but take the same way through
	// CreatePearl.
	ON_EVENT("ZHENZHU_UPDATE_TASK", RefrushPrecentUI);
	ON_EVENT("ZHENZHU_CREATE", CreatePearl);
	ON_EVENT("evt_spin_create_pearl", CreatePearl);
	ON_EVENT("ZHENZHU_FINISH_TASK", FinishZhenzhuTask);
	ON_EVENT("lottery_reward_ani_finish", CheckContinueSetNum);
	ON_EVENT("EVT_FORTUNE_QUEST_NEXT", OnQuestNext);
}

REFLECT(PearlGiftBtn, PearlGiftBtnBase) {}
}

namespace NS_SLOTS {
// Takes the place of the flight through GameEffect, with the same start, target and number of
// pearls. The finish callback goes to the prefab, as the landing has to follow the flight.
void SlotsPearlGiftBtn::PearlFly(Vec2 from, const Callback<void()> &finish, int flyCount)
{
	if(auto pearls = Rivu::Asset::LoadPrefab<Rivu::GameEffectDiamondFly>(FlightLayer(), "slots_pearl", "slots_pearl_fly")) {
		pearls->ptFrom = from;
		pearls->ptTo = PlaceInFlightLayer();
		pearls->count = flyCount;
		pearls->finishAction = finish;
	}
}

REFLECT(SlotsPearlGiftBtn, Rivu::PearlGiftBtnBase) {}
}
