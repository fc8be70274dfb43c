// Handles what the server says of mails: new lists, attachments, and whether the player's own mail was sent.
#include "AccountSender.h"
#include "Mail.h"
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
		for(const Mails::Msgs &mail : mails.msgs) {
			if(Mail::HasAttachment(mail))
				NetSender::ReceiveAttach(mail.id);
		}
	}

	void OnMails(const Mails &mails)
	{
		Mail::SetMailData(mails);
		if(mails.action == "read")
			EventCenter::Trigger("read_mail", {mails.readid});
		else if(mails.typeId != NetSender::PRIVATE_MAIL && Gifts::TakeClaim(DOT))
			ClaimAttachments(mails);
		else if(mails.action == "list" && IsWindowOpen())
			EventCenter::Trigger("mail_list", {mails.readid});
		else if(mails.action == "list")
			EventCenter::Trigger("popup_mail_view");
	}
}

GIFT(DOT) { Gifts::ClaimAfter(DOT, &NetSender::RequestMailInfo); }

HANDLE("message_list", const MsgMail &msg) { OnMails(msg); }
HANDLE("message_read", const MsgMail &msg) { OnMails(msg); }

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

// The player writes a mail: whether there is somebody with that number, then whether it was sent.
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
