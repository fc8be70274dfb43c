#include "Mail.h"

#include "AccountSender.h"
#include "client/core/EventCenter.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/net/CommonSender.h"
#include "client/net/NetCenter.h"
#include "client/rewards/GameReward.h"
#include "client/rewards/Gifts.h"
#include "client/ui/questions/MessageBox.h"
#include "client/ui/windows/Popup.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr const char *DOT = "message";

	bool IsWindowOpen() { return Popup::IsOpen("mail"); }

	void ClaimAttachments(const Mails &mails)
	{
		for(const Mails::Msgs &letter : mails.msgs) {
			if(Mail::HasAttachment(letter))
				NetSender::ReceiveAttach(letter.id);
		}
	}
}

void Mail::SetMailData(const Mails &msg)
{
	const bool isPrivate = msg.typeId == NetSender::PRIVATE_MAIL;
	(isPrivate ? privateMailData : mailData) = msg;
	if(msg.action == "read")
		EventCenter::Trigger("read_mail", {msg.readid});
	else if(!isPrivate && Gifts::TakeClaim(DOT))
		ClaimAttachments(msg);
	else if(msg.action == "list" && IsWindowOpen())
		EventCenter::Trigger("mail_list", {msg.readid});
	else if(msg.action == "list")
		EventCenter::Trigger("popup_mail_view");
}

bool Mail::IsDotDue(const Mails &mails)
{
	const bool isNewestUnread = !mails.msgs.empty() && !mails.msgs[0].attachment && mails.msgs[0].isRead != 1;
	return isNewestUnread || ranges::any_of(mails.msgs, &HasAttachment);
}

void Mail::WriteTo(int64_t userId)
{
	currentSendID = userId;
	NetSender::RequestMailInfo();
	NetSender::RequestPrivateMailInfo();
}

optional<int64_t> Mail::TakeRecipient() { return exchange<optional<int64_t>>(currentSendID, nullopt); }

GIFT(DOT) { Gifts::ClaimAfter(DOT, &NetSender::RequestMailInfo); }

HANDLE("message_list", const MsgMail &msg) { Mail::SetMailData(msg); }
HANDLE("message_read", const MsgMail &msg) { Mail::SetMailData(msg); }

HANDLE("message_receive", const MsgMailReceive &msg)
{
	const Rewards paid = BookRewards(msg.items);
	if(msg.text.empty())
		GameReward::ShowReward(paid);
	else
		GameReward::ShowWhenIdle(paid, msg.text);
	// The answer would open the mail window if it is closed.
	if(IsWindowOpen())
		NetSender::RequestMailInfo();
}

// The player writes a letter: whether there is somebody with that number, then whether it was sent.
HANDLE("game_check_user", const Json &msg)
{
	constexpr int UNKNOWN_USER = -2;
	int code = 0;
	READ(msg.At("result"), code);
	if(code == UNKNOWN_USER)
		MessageBox::ShowText("string_private_mail_code_iderror");
	else if(!code)
		EventCenter::Trigger("mail_check_userid");
}

HANDLE("message_send_chat_msg", const Json &msg)
{
	static const map<int, const char *> ANSWERS{
		{0, "success"},
		{-9, "nocontent"},
		{-5, "spend"},
		{-4, "contentmuch"},
		{-3, "contenterror"},
		{-2, "iderror"},
		{-1, "fail"},
	};

	int code = 0;
	READ(msg.At("result"), code);
	if(!code)
		EventCenter::Trigger("evt_mail_sent");
	if(auto found = ANSWERS.find(code); found != ANSWERS.end())
		MessageBox::ShowText(Text("string_private_mail_code_") + found->second);
}
}
