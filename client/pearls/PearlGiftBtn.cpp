/*
 * Runs the shell button that collects pearls, from the first drop to the end of the activity. The
 * state lives in PearlGiftData, and the events registered at the end make the shell read it again.
 * A drop flies to the shell first and is counted when it lands. A check each second notices the
 * end of the activity, announces it and, after a delay, clears the data and tells the docks. The
 * slots variant changes only the flight of the pearls.
 */
#include "PearlGiftBtn.h"

#include "PearlGift.h"
#include "PearlSender.h"
#include "client/View.h"
#include "client/fish/effects/GameEffect.h"
#include "client/fish/effects/ItemFlights.h"
#include "client/models/PearlGiftData.h"
#include "client/models/QuestGoal.h"
#include "client/platform/BI.h"
#include "client/player/Where.h"
#include "client/tables/Items.h"
#include "client/ui/windows/Popup.h"
#include "engine/core/Maths.h"

using namespace std;

namespace Rivu {
void PearlGiftBtnBase::OnStart()
{
	DropRing::OnStart();
	// Draws what is already known, so the shell isn't blank while a request is under way.
	ShowPearls();
	if(!PearlGiftData::IsRunning())
		NetSender::RequestPearlTask();
	WatchForEnd();
}

void PearlGiftBtnBase::OnBtn()
{
	// The order of the cases matters: a due gift comes before the lock, and the lock before the
	// windows. Outside of play the introduction opens, in play the progress, but the latter only
	// while the activity runs.
	BI::ReportBiJustOnce(CLICK_PEARL_ICON);
	// A finished task is paid in any scene and with any bet.
	if(PearlGiftData::IsGiftDue())
		PearlGift::Claim();
	else if(isLocked)
		ShowBubble(LockReason());
	else if(!Where::IsPlaying())
		Popup::Show("slots_pearl", "slots_activity_pearlgift");
	else if(PearlGiftData::IsRunning())
		Popup::Show("slots_pearl", "slots_activity_pearlgift_game");
}

void PearlGiftBtnBase::CreatePearl()
{
	const auto &drop = PearlGiftData::fishCreatePearl();
	if(const int count = drop ? ToInt32(drop->drop_num) : 0; count > 0)
		DropItems(drop->fish_id, count);
}

// A failed claim leaves the flag false, so CheckContinueSetNum then lets nothing fly.
void PearlGiftBtnBase::FinishZhenzhuTask() { storeOpenReward = PearlGiftData::msgPearlPresentReward().success; }

void PearlGiftBtnBase::CheckContinueSetNum()
{
	// Clears the flag before the other checks, so that the next closing of a reward window doesn't
	// start the flight again.
	const bool wasPaid = exchange(storeOpenReward, false);
	const auto &pearls = PearlGiftData::msgPearlGiftTaskInfo();
	const bool hasReward = pearls && !pearls->taskInfo.items.empty();
	if(!wasPaid || !hasReward || !GameEffect::inst)
		return;

	const MsgGrowUpRewardItemData &gift = pearls->taskInfo.items[0];
	if(auto item = Asset::LoadPrefab<GameEffectItemFly>(FlightLayer(), "ui_effect", "item_fly_new")) {
		item->Play({.to = PositionInFlightLayer()}, {.itemId = Config::GetItemId(gift.name), .itemCount = gift.count, .heap = Heap::GREAT});
	}
}

void PearlGiftBtnBase::OnQuestNext(const Text &goal)
{
	if(goal == QuestGoal::PEARLS)
		OnBtn();
}

void PearlGiftBtnBase::FlyItems(Vec2 from, int count)
{
	constexpr int MAX_PEARLS = 5;
	Audio::PlayEffect("activity_pearlgift_drop_pearl");
	// Caps the pictures, not the amount: a drop of 12 lets 5 pearls fly, and OnPearlsLanded still
	// gets 12.
	PearlFly(from, {this, [this, count] { OnPearlsLanded(count); }}, min(count, MAX_PEARLS));
}

void PearlGiftBtnBase::PearlFly(Vec2 from, const Callback<void()> &finish, int flyCount)
{
	if(GameEffect::inst)
		GameEffect::inst->PearlFly(from, PositionInFlightLayer(), finish, flyCount);
}

bool PearlGiftBtnBase::IsClaimable() const { return PearlGiftData::IsGiftDue(); }

int64_t PearlGiftBtnBase::MinBet() const
{
	const auto &pearls = PearlGiftData::msgPearlGiftTaskInfo();
	// Until the task info has come, the limit is 0.
	return pearls ? pearls->bet_limit : 0;
}

Text PearlGiftBtnBase::LockReason() const { return Config::Str("string_zhenzhuqipao"); }

void PearlGiftBtnBase::ShowPearls()
{
	const auto &pearls = PearlGiftData::msgPearlGiftTaskInfo();
	if(!pearls)
		return ShowTask({});
	const TaskInfo &task = pearls->taskInfo;
	ShowTask({
		.collected = task.current_peal_count,
		.needed = task.require_peal_count,
		.reward = task.items.empty() ? "" : task.items[0].name,
	});
}

void PearlGiftBtnBase::OnPearlsLanded(int count)
{
	if(showAddNumText)
		showAddNumText->AddNum(propIcon->sprite, count);
	// By now the gift may be claimed and the next task running, or the activity may be over.
	if(PearlGiftData::CountLandedPearls())
		EventCenter::Trigger("ZHENZHU_UPDATE_TASK");
}

void PearlGiftBtnBase::PearlCountDownFunc()
{
	constexpr float HIDE_DELAY_SECONDS = 5;
	// Missing task info means that nothing is known yet, not that the activity is over.
	if(!PearlGiftData::msgPearlGiftTaskInfo() || PearlGiftData::IsRunning())
		return;
	// Stops the check each second, or the end would be announced again on the next one.
	Cancel(&PearlGiftBtnBase::PearlCountDownFunc);
	EventCenter::Trigger("evt_pearl_hide_window");
	Announce(Config::Str("string_pearls_over"), [] { return !PearlGiftData::IsRunning(); });
	CallIn(&PearlGiftBtnBase::ActivityEndFunc, HIDE_DELAY_SECONDS);
}

void PearlGiftBtnBase::ActivityEndFunc()
{
	// The next activity may have begun meanwhile.
	if(PearlGiftData::IsRunning())
		return WatchForEnd();
	// Clears the data before the events, so that their listeners no longer find the old activity.
	PearlGiftData::EndActivity();
	EventCenter::Trigger("evt_pearl_hide");
	EventCenter::Trigger("evt_pearl_cd_zero");
	// The docks request the next activity.
	EventCenter::Trigger("ZHENZHU_ACTIVITY_OVER");
}

REFLECT(PearlGiftBtnBase, DropRing)
{
	METHODS(OnBtn);
	ON_EVENT("ZHENZHU_UPDATE_TASK", RefrushPrecentUI);
	// Drops at the tables and drops from spins come as different events but share one handler.
	ON_EVENT("ZHENZHU_CREATE", CreatePearl);
	ON_EVENT("evt_spin_create_pearl", CreatePearl);
	ON_EVENT("ZHENZHU_FINISH_TASK", FinishZhenzhuTask);
	ON_EVENT("lottery_reward_ani_finish", CheckContinueSetNum);
	ON_EVENT("EVT_FORTUNE_QUEST_NEXT", OnQuestNext);
}

REFLECT(PearlGiftBtn, PearlGiftBtnBase) {}
}

namespace NS_SLOTS {
void SlotsPearlGiftBtn::PearlFly(Vec2 from, const Callback<void()> &finish, int flyCount)
{
	// Loads its own flight, so unlike the base class it doesn't need GameEffect::inst.
	if(auto pearls = Rivu::Asset::LoadPrefab<Rivu::GameEffectDiamondFly>(FlightLayer(), "slots_pearl", "slots_pearl_fly"))
		pearls->Play({.from = from, .to = PositionInFlightLayer()}, flyCount, finish);
}

REFLECT(SlotsPearlGiftBtn, Rivu::PearlGiftBtnBase) {}
}
