/*
 * Runs two pages of the activity window: a gift for allowing push notifications, and a gift for
 * sharing a link. The first page takes its state from PushGift and shows one of two buttons,
 * depending on CanCollect, which "collect all" also consults. The second hands link and text to
 * the SDK and waits for its success or failure event; only success asks for the reward. `sharing`
 * spans the time between press and event.
 */
#include "ActivityPages.h"

#include "ActivitySender.h"
#include "AtStart.h"
#include "BI.h"
#include "GameNotify.h"
#include "Gifts.h"
#include "MessageBox.h"
#include "MessageTip.h"
#include "PushGift.h"
#include "Readable.h"
#include "SlotsFbFuncModel.h"
#include "SlotsMsgFactory.h"
#include "View.h"

using namespace std;
using NS_SLOTS::SlotsFbFuncModel, NS_SLOTS::SlotsMsgFactory;

namespace Rivu {
namespace {
	// What the server counts about sharing.
	constexpr int PAGE_OPENED = 0, SHARE_PRESSED = 1;

	void ReportClick(const char *action) { BI::Report(EVENT_BUTTON_CLICK, {{"title", "pushGift"}, {"action", action}}); }

	// The lowest and the highest amount.
	Text AmountRange(const char *key, const vector<int64_t> &amounts)
	{
		// Empty while the amounts are not there. The first two are shown as they stand, without
		// sorting, so {100, 500} gives 100 and 500.
		if(amounts.size() < 2)
			return "";
		return Texts::Format(Config::Str(key), Readable::FormatNumber(amounts[0]), Readable::FormatNumber(amounts[1]));
	}

	// "Collect all" takes the gift only if the player already allows push notifications.
	bool IsPushGiftDue() { return GameNotify::GetNotify("push_gift") && notic::CanCollect(); }
}

// Lets "collect all" claim this gift without the page being open.
AT_START { Gifts::Register("push_gift", &NetSender::GetPushGiftReward, &IsPushGiftDue); }

void notic::OnStart()
{
	ReportClick("click");
	NetSender::GetPushGiftInfo();
	m_BtnTitle->text = Config::Str("string_notic_button_title");
	HideTips();
	// Shows what PushGift holds now, without waiting for the answer to the request above.
	ShowGift();
}

// Needs all three: the gift not yet taken, pushFlag set, and the permission on the phone.
bool notic::CanCollect() { return !PushGift::rewardState && PushGift::pushFlag && PushGift::nativeFlag(); }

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
	// The checks run from weak to strong, and the last match sets the text. Without the permission
	// openPush is called even if the gift is already taken, but the tip is then
	// string_notic_tips_2.
	if(!PushGift::nativeFlag()) {
		SDKInterface::Inst().openPush();
		reason = "string_notic_tips_3";
	}
	if(PushGift::rewardState)
		reason = "string_notic_tips_2";

	m_TipsLabel->text = Config::Str(reason);
	m_Tips->SetActive(true);
	CallOnceIn(&notic::HideTips, TIP_SECONDS);
}

void notic::ShowGift()
{
	// Exactly one of the two buttons is active; the other one explains through CollectedBtnClick
	// why nothing can be collected.
	m_CollectBtn->SetActive(CanCollect());
	m_CollectedBtn->SetActive(!CanCollect());
	m_CollectedBtnTitle->text = Config::Str(PushGift::rewardState ? "string_yilingqu" : "string_notic_button_title");
	m_RewardDesc1->text = AmountRange("string_notic_reward_1", PushGift::coins);
	m_RewardDesc2->text = AmountRange("string_notic_reward_2", PushGift::diamonds);
}

void notic::HideTips() { m_Tips->SetActive(false); }

void ActivityShare::OnStart()
{
	SlotsMsgFactory::RequestShareRecordBtn(PAGE_OPENED);
	SlotsMsgFactory::GetShareInfo();
}

// Some phones do not report that the share sheet was closed.
void ActivityShare::OnAppFocus(bool isHere)
{
	// Coming back to the game counts as the end of sharing, so the button works again even without
	// an event from the SDK.
	if(isHere)
		sharing.End();
}

void ActivityShare::OnBtnShare()
{
	constexpr int MAX_SHARE_SECONDS = 15;
	Text url = SlotsFbFuncModel::GetShareUrl();
	Text message = SlotsFbFuncModel::GetShareMessage();
	// Checked before Begin, so that a press made too early does not block the next one.
	if(url.empty() || message.empty())
		return MessageTip::ShowText("请稍候，正在初始化分享信息");
	if(!sharing.Begin(MAX_SHARE_SECONDS))
		return;
	SlotsMsgFactory::RequestShareRecordBtn(SHARE_PRESSED);
	SDKInterface::Inst().fbShare(url, message);
}

void ActivityShare::OnSdkShareSuccess(Args args)
{
	sharing.End();
	// Where the phone cannot share directly, the link is copied for the player to paste.
	if(args && args.At(0).As<Json>().Has("copied"))
		MessageTip::ShowText("复制成功");
	// Asked for in both cases, whether the link was shared or only copied.
	SlotsMsgFactory::GetShareReward();
}

void ActivityShare::OnSdkShareFail(Args)
{
	sharing.End();
	MessageBox::ShowText("string_share_tips");
}

REFLECT(notic, ActivityBase)
{
	FIELDS(m_BtnTitle, m_CollectedBtnTitle, m_TipsLabel, m_RewardDesc1, m_RewardDesc2, m_CollectBtn, m_CollectedBtn, m_Tips);
	METHODS(CollectBtnClick, CollectedBtnClick);
	ON_EVENT("evt_event_push_refresh", OnRefreshUI);
}

REFLECT(ActivityShare, ActivityBase)
{
	METHODS(OnBtnShare);
	ON_EVENT("fisin_fenxiang_s", OnSdkShareSuccess);
	ON_EVENT("fisin_fenxiang_f", OnSdkShareFail);
}
}
