/*
 * Shares a link to the game through the SDK and asks for the gift once the SDK reports success. A
 * press starts `sharing`, and success, failure or the return to the game ends it, so that one
 * share is handled at a time.
 */
#include "ActivityShare.h"

#include "client/View.h"
#include "client/account/SlotsFbFuncModel.h"
#include "client/platform/SDKInterface.h"
#include "client/slots/messages/SlotsMsgFactory.h"
#include "client/ui/questions/MessageBox.h"
#include "client/ui/tips/MessageTip.h"

using namespace std;
using NS_SLOTS::SlotsFbFuncModel, NS_SLOTS::SlotsMsgFactory;

namespace Rivu {
void ActivityShare::OnStart()
{
	SlotsMsgFactory::RequestShareRecordBtn(SlotsMsgFactory::PAGE_OPENED);
	SlotsMsgFactory::GetShareInfo();
}

// Some phones do not report that the share sheet was closed.
void ActivityShare::OnAppFocus(bool isHere)
{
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
	// When Begin refuses, the press is neither counted nor passed to the SDK.
	if(!sharing.Begin(MAX_SHARE_SECONDS))
		return;
	SlotsMsgFactory::RequestShareRecordBtn(SlotsMsgFactory::SHARE_PRESSED);
	SDKInterface::Inst().fbShare(url, message);
}

void ActivityShare::OnSdkShareSuccess(Args args)
{
	sharing.End();
	// Where the phone cannot share directly, the link is copied for the player to paste.
	if(args && args.At(0).As<Json>().Has("copied"))
		MessageTip::ShowText("复制成功");
	// A copied link earns the gift as well as a direct share.
	SlotsMsgFactory::GetShareReward();
}

void ActivityShare::OnSdkShareFail()
{
	// Frees the button for another try; no reward is requested on this path.
	sharing.End();
	MessageBox::ShowText("string_share_tips");
}

REFLECT(ActivityShare, ActivityBase)
{
	METHODS(OnBtnShare);
	ON_EVENT("fisin_fenxiang_s", OnSdkShareSuccess);
	ON_EVENT("fisin_fenxiang_f", OnSdkShareFail);
}
}
