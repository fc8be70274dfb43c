#pragma once

#include "LobbyMessages.h"
#include "PerPlayer.h"
#include "SlotsDataParser.h"

namespace NS_SLOTS {
// Coins that came by mail.
struct InboxMail {
	int32_t gameid = 0;
	// The text is the number of coins.
	Text time, text, from;
	std::optional<MailAttachment> attachment;
	int32_t slot_mail_type = 0, id = 0;
	// 1 once it is collected.
	int32_t isReceived = -1;
	int64_t Coins() const;
	void Read(const Json &in);
};

// The slots' own inbox, and what players may write to each other.
struct SlotsInboxModel : SlotsDataParser {
	static void ParseInboxMainInfo(const Json &info);
	// It opens by itself when the server tells of it; who has asked opens it when he likes.
	static void SetInboxView();
	static void ParsePrivateChatInfo(const Json &info);
	// One after the other: answers do not say which one they are for. When one was lost, the box tells what was paid.
	static void Collect(int32_t id);
	// The answer for the first of `receivedMailId`.
	static void OnReceived(bool isPaid);
	static int32_t Mails() { return int32_t(mails.size()); }
	// In all that are not collected yet.
	static int64_t Waiting();
	static bool HasLetters() { return std::ranges::any_of(mails, [](const InboxMail &mail) { return mail.isReceived != 1; }); }

	static inline PerPlayer<bool> recharge_double_bonus = false;
	static inline PerPlayer<Json> mail_box_info;
	// So many of the mails are shown.
	static inline PerPlayer<int32_t> readId = 0, recvCnt = 0, msgCnt = 0;
	static inline PerPlayer<std::vector<InboxMail>> mails;
	static inline PerPlayer<bool> isShowInboxView = false;
	// Those that are to be collected; the first one was asked for.
	static inline PerPlayer<std::deque<int32_t>> receivedMailId;
	static inline PerPlayer<int32_t> curReceivedMailId = -1;

	// 0 switches it on; what it costs, and from which level on.
	static inline PerPlayer<int32_t> receiveMailCode = 1, chatMailSendCode = 1, chatMailSendCost = 0, chatMailSendLimitLevel = 0;
	static inline PerPlayer<int32_t> RankChatCode = 1, RankChatCost = 0, RankChatLimitLevel = 0;
};
}
