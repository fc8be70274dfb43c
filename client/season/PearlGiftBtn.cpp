#include "PearlGiftBtn.h"

#include "BI.h"
#include "GameEffect.h"
#include "ItemFlights.h"
#include "Items.h"
#include "NetSender.h"
#include "PearlGift.h"
#include "PearlGiftData.h"
#include "Popup.h"
#include "View.h"
#include "Where.h"

using namespace std;

namespace Rivu {
using Data = PearlGiftData;

void PearlGiftBtnBase::OnStart()
{
	DropRing::OnStart();
	RefrushPrecentUI({});
	if(!Data::IsRunning())
		NetSender::SendFishMsg("game", "notify_peal_task_info");
	CallEvery(&PearlGiftBtnBase::PearlCountDownFunc, 1, 1);
}

void PearlGiftBtnBase::RefrushPrecentUI(Args)
{
	OnEventBetPowerChanged({});
	if(!Data::msgPearlGiftTaskInfo)
		return ShowTask(0, 0, "", false);
	const TaskInfo &task = Data::msgPearlGiftTaskInfo->taskInfo;
	ShowTask(task.current_peal_count, task.require_peal_count, task.items.empty() ? "" : task.items[0].name, Data::IsFull());
}

int64_t PearlGiftBtnBase::LeastBet() const { return Data::msgPearlGiftTaskInfo ? Data::msgPearlGiftTaskInfo->bet_limit : 0; }
Text PearlGiftBtnBase::WhyLocked() const { return Config::Str("string_zhenzhuqipao"); }

void PearlGiftBtnBase::OnBtn()
{
	BI::ReportBiJustOnce(CLICK_PEARL_ICON);
	// What has been earned is paid wherever he is, and whatever he bets.
	if(Data::IsFull())
		PearlGift::Claim();
	else if(isLocked)
		Tell(WhyLocked());
	else if(!Where::IsPlaying())
		Popup::Show("slots_pearl", "slots_activity_pearlgift");
	else if(Data::IsRunning())
		Popup::Show("slots_pearl", "slots_activity_pearlgift_game");
}

void PearlGiftBtnBase::FinishZhenzhuTask(Args) { storeOpenReward = Data::msgPearlPresentReward.success; }

void PearlGiftBtnBase::CheckContinueSetNum(Args)
{
	if(!exchange(storeOpenReward, false) || !GameEffect::inst || !Data::msgPearlGiftTaskInfo || Data::msgPearlGiftTaskInfo->taskInfo.items.empty())
		return;
	const MsgGrowUpRewardItemData &next = Data::msgPearlGiftTaskInfo->taskInfo.items[0];
	if(auto flight = Asset::LoadPrefab<GameEffectItemFly>(Layer(), "ui_effect", "item_fly_new")) {
		flight->ptTo = PlaceThere();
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
	if(int count = int(Data::fishCreatePearl->drop_num); count > 0)
		Drop(Data::fishCreatePearl->fish_id, count);
}

void PearlGiftBtnBase::Fly(Vec2 from, int count)
{
	constexpr int MOST = 5;
	Audio::PlayEffect("activity_pearlgift_drop_pearl");
	PearlFly(from, {this, [this, count] { Land(count); }}, min(count, MOST));
}

void PearlGiftBtnBase::PearlFly(Vec2 from, const Callback<void()> &finish, int flyCount)
{
	if(GameEffect::inst)
		GameEffect::inst->PearlFly(from, PlaceThere(), finish, flyCount);
}

// A gift that was taken meanwhile has begun another task, and the button may have gone with its day.
void PearlGiftBtnBase::Land(int count)
{
	if(showAddNumText)
		showAddNumText->AddNum(count);
	if(!Data::msgPearlGiftTaskInfo || !Data::fishCreatePearl || Data::fishCreatePearl->taskInfo.task_id != Data::msgPearlGiftTaskInfo->taskInfo.task_id)
		return;
	Data::msgPearlGiftTaskInfo->taskInfo.current_peal_count = Data::fishCreatePearl->taskInfo.current_peal_count;
	EventCenter::Trigger("ZHENZHU_UPDATE_TASK");
}

void PearlGiftBtnBase::PearlCountDownFunc()
{
	constexpr float GOODBYE = 5;
	if(!Data::msgPearlGiftTaskInfo || Data::IsRunning())
		return;
	Cancel(&PearlGiftBtnBase::PearlCountDownFunc);
	EventCenter::Trigger("evt_pearl_hide_window");
	Hint(Config::Str("string_pearls_over"), [] { return !Data::IsRunning(); });
	CallIn(&PearlGiftBtnBase::ActivityEndFunc, GOODBYE);
}

// The docks ask what comes next.
void PearlGiftBtnBase::ActivityEndFunc()
{
	Data::msgPearlGiftTaskInfo = Data::fishCreatePearl = nullopt;
	Data::isOpenBankruptGift = false;
	EventCenter::Trigger("evt_pearl_hide");
	EventCenter::Trigger("ZHENZHU_ACTIVITY_OVER");
}

REFLECT(PearlGiftBtnBase, DropRing)
{
	METHODS(OnBtn);
	HEARS("ZHENZHU_UPDATE_TASK", RefrushPrecentUI);
	HEARS("ZHENZHU_CREATE", CreatePearl);
	HEARS("evt_spin_create_pearl", CreatePearl);
	HEARS("ZHENZHU_FINISH_TASK", FinishZhenzhuTask);
	HEARS("lottery_reward_ani_finish", CheckContinueSetNum);
	HEARS("EVT_FORTUNE_QUEST_NEXT", OnQuestNext);
}
REFLECT(PearlGiftBtn, PearlGiftBtnBase) {}
}

namespace NS_SLOTS {
void SlotsPearlGiftBtn::PearlFly(Vec2 from, const Callback<void()> &finish, int flyCount)
{
	if(auto pearls = Rivu::Asset::LoadPrefab<Rivu::GameEffectDiamondFly>(Layer(), "slots_pearl", "slots_pearl_fly")) {
		pearls->ptFrom = from;
		pearls->ptTo = PlaceThere();
		pearls->count = flyCount;
		pearls->finishAction = finish;
	}
}

REFLECT(SlotsPearlGiftBtn, Rivu::PearlGiftBtnBase) {}
}
