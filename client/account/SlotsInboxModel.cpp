/*
 * Keeps the slots hall's inbox, whose mails carry coins, and claims them one at a time. Claim puts
 * an id into a queue; the first id is requested, and its answer removes it and requests the next.
 * Answers are matched to claims by order alone. After a lost answer the queue is therefore
 * dropped, and for a while answers lead to a fresh list instead of a payment booked here.
 */
#include "SlotsInboxModel.h"

#include "client/core/Cooldown.h"
#include "client/core/EventCenter.h"
#include "client/core/ItemId.h"
#include "client/core/Listen.h"
#include "client/net/NetCenter.h"
#include "client/net/PendingRequest.h"
#include "client/slots/messages/SlotsMsgFactory.h"
#include "client/ui/windows/Popup.h"
#include "client/wallet/Wallet.h"
#include "engine/core/Texts.h"
#include "engine/reflect/Reflect.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	// What the player wants to claim, one mail after the other.
	struct Claims {
		// The first id is the one whose answer is awaited; the others have not been requested yet.
		deque<int> receivedMailId;
		// For the first mail's coins.
		PendingRequest request;
		// Runs for a while after a lost answer, which may still arrive and would be taken for the next mail's.
		Cooldown lateAnswerPeriod;

		void RequestFirst()
		{
			request.Send([this] { SlotsMsgFactory::SlotsInboxReceiveReward(receivedMailId.front()); });
		}
	};
	PerPlayer<Claims> claims;
}

// The mail's text is its amount: "250" gives 250, while "abc" and "-5" both give 0.
int64_t InboxMail::Coins() const { return max<int64_t>(Texts::ParseInt64(text).value_or(0), 0); }

void SlotsInboxModel::ParseInboxMainInfo(const Json &info)
{
	Json box = GetRequired<Json>(info, "mail_box_info");
	auto sentMails = Get<vector<InboxMail>>(box, "list");
	recharge_double_bonus = Get<bool>(info, "recharge_double_bonus");
	readId = Int(box, "readid");
	msgCnt = Int(box, "msgCnt");
	// Mails beyond this count cannot be claimed.
	sentMails.resize(size_t(clamp(Int(box, "recvCnt"), 0, int(sentMails.size()))));

	// Mails that were claimed earlier are deleted on the server, too.
	for(const InboxMail &mail : sentMails) {
		if(mail.IsClaimed())
			SlotsMsgFactory::SlotsInboxDeleteMail(mail.id);
	}
	// Runs after the loop above, which still needs the claimed mails to request their deletion.
	erase_if(sentMails, &InboxMail::IsClaimed);
	mails = std::move(sentMails);
}

int64_t SlotsInboxModel::UnclaimedCoins()
{
	int64_t coins = 0;
	for(const InboxMail &mail : mails)
		coins += mail.Coins();
	return coins;
}

void SlotsInboxModel::RecoverLostAnswer()
{
	constexpr double LATE_ANSWER_SECONDS = 60;
	// Nothing is lost while no claim waits or the request is still pending.
	if(claims.receivedMailId.empty() || claims.request.IsPending())
		return;
	// The claims still waiting are given up as well; the list requested here shows what is left to
	// claim.
	claims.lateAnswerPeriod.Begin(LATE_ANSWER_SECONDS);
	claims.receivedMailId.clear();
	SlotsMsgFactory::SlotsInboxGetInfo();
}

void SlotsInboxModel::Claim(int id)
{
	// Comes first, because an id stuck at the front would keep the new claim waiting behind it.
	RecoverLostAnswer();
	deque<int> &waiting = claims.receivedMailId;
	// A second tap on a mail that already waits must not claim it twice.
	if(ranges::find(waiting, id) != waiting.end())
		return;
	waiting.push_back(id);
	// With more than one in the queue a request is under way, and OnClaimAnswered sends this one
	// in its turn.
	if(waiting.size() == 1)
		claims.RequestFirst();
}

void SlotsInboxModel::OnClaimAnswered(bool isPaid)
{
	constexpr float FLIGHT_SECONDS = 3;
	// After the queue was dropped, a late answer has no claim to belong to.
	if(claims.receivedMailId.empty())
		return;

	const int id = claims.receivedMailId.front();
	claims.receivedMailId.pop_front();
	// The answer may be that for an earlier mail: only the server's list shows what was paid.
	const bool isCertain = !claims.lateAnswerPeriod.IsRunning();
	// Three cases: a certain payment is booked below, a certain refusal fetches the list and
	// raises an event, and an uncertain answer just fetches the list.
	if(!isPaid || !isCertain)
		SlotsMsgFactory::SlotsInboxGetInfo();
	if(!isPaid && isCertain)
		EventCenter::Trigger("evt_inbox_refused");

	// The mail may have gone with a newer list; then there is nothing to book.
	if(auto mail = ranges::find(mails.Mutable(), id, &InboxMail::id); isPaid && isCertain && mail != mails.end()) {
		curReceivedMailId = id;
		// The amount has to be read before erase, which ends the life of the mail.
		Wallet::HoldBack(CurrencyId::COINS, mail->Coins(), FLIGHT_SECONDS);
		mails.erase(mail);
		SlotsMsgFactory::SlotsInboxDeleteMail(id);
		EventCenter::Trigger("evt_inbox_receive_reward_back");
	}

	// Goes on after a refusal too, so that one bad mail does not stop the rest.
	if(!claims.receivedMailId.empty())
		claims.RequestFirst();
}

LISTEN("evt_answer_missed") { SlotsInboxModel::RecoverLostAnswer(); }

HANDLE("slot_inbox_get_info", const Json &msg)
{
	const Json *info = SlotsDataParser::ResultInfo(msg);
	if(!info)
		return;
	SlotsInboxModel::ParseInboxMainInfo(*info);
	EventCenter::Trigger("evt_update_inbox_view");
}

HANDLE("slot_inbox_receive", const Json &msg)
{
	// An answer without a code counts as refused, because the default is -1 and only 0 means paid.
	if(const Json *result = SlotsDataParser::JsonObj(msg, "result"))
		SlotsInboxModel::OnClaimAnswered(SlotsDataParser::Int(*result, "code", -1) == 0);
}

HANDLE("game_client_ctl_get_info", const Json &msg)
{
	if(const Json *info = SlotsDataParser::ResultInfo(msg))
		SlotsInboxModel::ParsePrivateChatInfo(*info);
}

REFLECT(SlotsInboxModel, Shared)
{
	STATICS(recharge_double_bonus, readId, msgCnt, curReceivedMailId, MailCount);
	// Scripts get the count of the mails kept here under the server's name for it.
	AddStaticProperty("recvCnt", &SlotsInboxModel::MailCount);
	AddStaticProperty("isShowInboxView", [] { return Popup::IsOpen("Inbox"); });
	STATIC_AS(receiveMailCode, chatRules, receiving.code);
	STATIC_AS(chatMailSendCode, chatRules, sending.code);
	STATIC_AS(chatMailSendCost, chatRules, sending.cost);
	STATIC_AS(chatMailSendLimitLevel, chatRules, sending.level);
	STATIC_AS(RankChatCode, chatRules, ranking.code);
	STATIC_AS(RankChatCost, chatRules, ranking.cost);
	STATIC_AS(RankChatLimitLevel, chatRules, ranking.level);
}
}
