/*
 * Drives the push gift page and enters the same gift under "push_gift" in Gifts. The page keeps no
 * state of the gift: ShowGift reads PushGift afresh at the start, on a change of app focus and on
 * the refresh event. The two buttons report the click first, then either ask the server for the
 * reward or show a reason for two seconds.
 */
#include "notic.h"

#include "ActivitySender.h"
#include "client/View.h"
#include "client/core/AtStart.h"
#include "client/models/GameNotify.h"
#include "client/platform/BI.h"
#include "client/platform/SDKInterface.h"
#include "client/rewards/Gifts.h"
#include "client/store/offers/PushGift.h"
#include "client/tables/Readable.h"

using namespace std;

namespace Rivu {
namespace {
	void ReportClick(const char *action) { BI::Report(EVENT_BUTTON_CLICK, {{"title", "pushGift"}, {"action", action}}); }

	// The lowest and the highest amount.
	Text AmountRange(const char *key, const vector<int64_t> &amounts)
	{
		// Both ends are read below, so a list with fewer than two amounts gives an empty text.
		if(amounts.size() < 2)
			return "";
		return Texts::Format(Config::Str(key), Readable::FormatNumber(amounts[0]), Readable::FormatNumber(amounts[1]));
	}

	// "Collect all" takes the gift only if the player already allows push notifications.
	bool IsPushGiftDue() { return GameNotify::GetNotify("push_gift") && PushGift::CanCollect(); }
}

AT_START { Gifts::Register("push_gift", &NetSender::GetPushGiftReward, &IsPushGiftDue); }

void notic::OnStart()
{
	ReportClick("click");
	// Nothing here waits for the answer: ShowGift draws what PushGift holds now, and the refresh
	// event draws it again.
	NetSender::GetPushGiftInfo();
	m_BtnTitle->text = Config::Str("string_notic_button_title");
	HideTips();
	ShowGift();
}

void notic::CollectBtnClick()
{
	ReportClick("collect");
	NetSender::GetPushGiftReward();
}

void notic::CollectedBtnClick()
{
	constexpr float TIP_SECONDS = 2;
	ReportClick("collected");
	const char *reason = "string_notic_tips_1";
	if(!PushGift::nativeFlag()) {
		SDKInterface::Inst().openPush();
		reason = "string_notic_tips_3";
	}
	// Comes last so that it overrides the other reasons: if nativeFlag is false and rewardState
	// true, openPush is still called, but the text is tips_2.
	if(PushGift::rewardState())
		reason = "string_notic_tips_2";

	m_TipsLabel->text = Config::Str(reason);
	m_Tips->SetActive(true);
	CallOnceIn(&notic::HideTips, TIP_SECONDS);
}

void notic::ShowGift()
{
	m_CollectBtn->SetActive(PushGift::CanCollect());
	m_CollectedBtn->SetActive(!PushGift::CanCollect());
	m_CollectedBtnTitle->text = Config::Str(PushGift::rewardState() ? "string_yilingqu" : "string_notic_button_title");
	m_RewardDesc1->text = AmountRange("string_notic_reward_1", PushGift::coins());
	m_RewardDesc2->text = AmountRange("string_notic_reward_2", PushGift::diamonds());
}

void notic::HideTips() { m_Tips->SetActive(false); }

REFLECT(notic, ActivityBase)
{
	FIELDS(m_BtnTitle, m_CollectedBtnTitle, m_TipsLabel, m_RewardDesc1, m_RewardDesc2, m_CollectBtn, m_CollectedBtn, m_Tips);
	METHODS(CollectBtnClick, CollectedBtnClick);
	ON_EVENT("evt_event_push_refresh", OnRefreshUI);
}
}
