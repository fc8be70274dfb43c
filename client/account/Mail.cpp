#include "Mail.h"

#include "AccountSender.h"
#include "EventCenter.h"
#include "GameReward.h"
#include "Gifts.h"
#include "HandlerPlayerProperty.h"
#include "ItemId.h"
#include "Items.h"
#include "NetCenter.h"
#include "NetSender.h"
#include "NoticeQueue.h"
#include "Where.h"

namespace Rivu {
void Mail::SetMailData(const Mails &msg)
{
	(msg.typeId == NetSender::PRIVATE_MAIL ? privateMailData : mailData) = msg;
	if(msg.action == "read")
		EventCenter::Trigger("read_mail", {msg.readid});
	else if(msg.typeId != NetSender::PRIVATE_MAIL && std::exchange(isTakingAll, false)) {
		for(const Mails::Msgs &letter : msg.msgs)
			if(IsFull(letter))
				NetSender::ReceiveAttach(letter.id);
	}
	else if(msg.action == "list" && isShown)
		EventCenter::Trigger("mail_list", {msg.readid});
	else if(msg.action == "list")
		EventCenter::Trigger("popup_mail_view");
}

bool Mail::IsDue(const Mails &mails)
{
	return (!mails.msgs.empty() && !mails.msgs[0].attachment && mails.msgs[0].isRead != 1) || std::ranges::any_of(mails.msgs, &IsFull);
}

GIFT("message")
{
	Mail::isTakingAll = true;
	NetSender::RequestMailInfo();
}

HANDLE("message_list", const MsgMail &msg) { Mail::SetMailData(msg); }
HANDLE("message_read", const MsgMail &msg) { Mail::SetMailData(msg); }

namespace {
	bool AreSkills(const Rewards &items)
	{
		for(const MsgGiftItem &item : items)
			if(item._id < ItemId::LOCK || item._id > ItemId::FURY)
				return false;
		return true;
	}

	void TellInWords(const Rewards &items, const Text &why)
	{
		for(const MsgGiftItem &item : items)
			NoticeQueue::Say(NoticeQueue::RESULT, NoticeQueue::ALWAYS,
				"+" + std::to_string(item._count) + " " + Config::Str(Config::items.Get(item._id, &Config::Item::itemName)) + "\n" +
					Config::Str(why));
		Ref<Node> teller = NewNode("told");
		HoldFor(teller, items);
		HandlerPlayerProperty::MarkTold(teller);
		Destroy(teller);
	}
}

// At a table, skills are announced by a toast instead of a window.
HANDLE("message_receive", const MsgMailReceive &msg)
{
	if(msg.text.empty())
		GameReward::ShowReward(msg.items);
	else if(Where::IsInTableScene() && AreSkills(msg.items))
		TellInWords(msg.items, msg.text);
	else
		GameReward::ShowWhenIdle(msg.items, msg.text);
	// With a closed mail window, the list would open it.
	if(Mail::isShown)
		NetSender::RequestMailInfo();
}

}
