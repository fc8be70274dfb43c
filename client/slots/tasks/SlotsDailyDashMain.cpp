/*
 * Runs the window of the dash: it switches between the tasks and the rewards, keeps the red dot,
 * the pass button and the countdown current, and shows what has been paid. The state itself lies
 * in SlotsDailyDashModel, whose events lead back here once an answer has been read. Events with
 * new data end in ShowState, those with a payment also or instead in GameReward. A tick each
 * second rewrites the time and lets SlotsTaskSender renew the dash.
 */
#include "SlotsDailyDashMain.h"

#include "SlotsTaskSender.h"
#include "client/View.h"
#include "client/platform/BI.h"
#include "client/rewards/GameReward.h"
#include "client/tables/Readable.h"
#include "client/ui/windows/Popup.h"

using namespace std;

namespace NS_SLOTS {
void SlotsDailyDashMain::OnStart()
{
	// The rewards come first if there is one to take.
	const Page first = SlotsDailyDashModel::collectNum() > 0 ? REWARDS : TASKS;
	troggler_rewards->SetOn(first == REWARDS);
	troggler_mission->SetOn(first == TASKS);
	ShowPage(first);
	ShowState();
	CallNowAndEvery(&SlotsDailyDashMain::Tick, 1);
}

// The tab that is deselected calls this, too.
void SlotsDailyDashMain::OnTab(int tab)
{
	const Ref<Toggle> toggle = tab == REWARDS ? troggler_rewards : troggler_mission;
	const Ref<Node> page = tab == REWARDS ? Go_rewards : Go_mission;
	// A switch of tabs calls this for both toggles, and the deselected one fails IsOn. The check
	// of the page keeps a repeated call from reporting the same view to BI again.
	if(toggle->IsOn() && !page->IsActive())
		ShowPage(Page(tab));
}

void SlotsDailyDashMain::OnBtnPass()
{
	HideRewardDescriptions();
	if(!SlotsDailyDashModel::pass().isOwned)
		Popup::Show("slots_daily_dash", "daily_dash_pass");
}

void SlotsDailyDashMain::OnBtnRule()
{
	HideRewardDescriptions();
	Popup::Show("slots_daily_dash", "daily_dash_rule");
}

void SlotsDailyDashMain::OnPaid(const Rewards &rewards)
{
	// The model sets the flag of the pass or the jar before it raises the event, so the dot and
	// the button are already right here.
	ShowState();
	GameReward::ShowReward(rewards);
}

// Leaves the dot alone: the page of rewards requests the track on the same event, and that answer
// leads to ShowState.
void SlotsDailyDashMain::OnRewardClaimed(const DashRewardClaimed &claimed) { GameReward::ShowReward(claimed.paid->value); }
void SlotsDailyDashMain::OnAnimEnd() { SlotsTaskSender::RequestDash(); }

void SlotsDailyDashMain::OnTipsShow(const DashRewardTip &tip)
{
	constexpr float OFFSET_Y = 96;
	// The tip brings a world position, while the box is placed in the space of its parent.
	const Vec3 point = Go_Tips->Parent()->ToLocal(tip.point);
	Go_Tips->SetPosFromPivot({point.x, point.y + OFFSET_Y, 0});
	TMP_desc->text = Config::Str(tip.key);
	Go_Tips->SetActive(true);
}

void SlotsDailyDashMain::HideRewardDescriptions() { EventCenter::Trigger("evt_daily_hide_mission_reward_desc"); }

void SlotsDailyDashMain::ShowState()
{
	Go_red_dot->SetActive(SlotsDailyDashModel::collectNum() > 0);
	Go_red_dot_text->text = to_string(SlotsDailyDashModel::collectNum());
	Go_has_get->SetActive(SlotsDailyDashModel::pass().isOwned);
	Go_btn_get->SetActive(!SlotsDailyDashModel::pass().isOwned);
	// Writes a changed end time at once instead of up to a second later.
	Tick();
}

void SlotsDailyDashMain::ShowPage(Page page)
{
	Go_mission->SetActive(page == TASKS);
	Go_rewards->SetActive(page == REWARDS);
	BI::Report(POP_SHOW_WINDOW, {{"view_name", "daily_mission"}, {"tap_name", page == REWARDS ? "rewards" : "mission"}});
}

void SlotsDailyDashMain::Tick()
{
	text_time->text = Config::Str("string_daily_dash_left") + " " + Readable::FormatCountdown2(SlotsDailyDashModel::SecondsLeft());
	SlotsTaskSender::RenewDash();
}

REFLECT(SlotsDailyDashMain, WindowBase)
{
	FIELDS(troggler_mission, troggler_rewards, Go_mission, Go_rewards, text_time, Go_Tips, TMP_desc, Go_btn_get, Go_has_get, Go_red_dot,
		Go_red_dot_text);
	METHODS(OnTab, OnBtnPass, OnBtnRule, OnBtnMask);
	ON_EVENT("evt_daily_task_system_get_task_info", ShowState);
	ON_EVENT("evt_daily_task_system_get_pass_info", ShowState);
	ON_EVENT("evt_daily_task_system_buy_pass", OnPaid);
	ON_EVENT("evt_daily_task_system_get_safe_box_reward", OnPaid);
	HEARS(DashRewardClaimed, OnRewardClaimed);
	ON_EVENT("evt_daily_task_update_anim_end", OnAnimEnd);
	HEARS(DashRewardTip, OnTipsShow);
	ON_EVENT("evt_daily_dash_item_tips_hide", OnTipsHide);
}
}
