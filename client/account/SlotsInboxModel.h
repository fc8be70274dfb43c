#pragma once

#include "LobbyMessages.h"
#include "PerPlayer.h"
#include "SlotsDataParser.h"

namespace NS_SLOTS {
// A letter with coins.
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

// The slots hall's inbox, and the rules for letters between players.
struct SlotsInboxModel : SlotsDataParser {
	static void ParseInboxMainInfo(const Json &info);
	// Opens the inbox when the server has sent it without a request.
	static void SetInboxView();
	static void ParsePrivateChatInfo(const Json &info);
	// Collects one letter after the other, as the answers don't name their letter. After a lost answer, the inbox is requested again.
	static void Collect(int32_t id);
	// The answer for the first id in `receivedMailId`.
	static void OnReceived(bool isPaid);
	static void Remove(int32_t id);
	// The inbox tells when it is on the screen.
	static void OnWindowOpen() { isShowInboxView = true; }
	static void OnWindowClosed() { isShowInboxView = false; }

	static int32_t Mails() { return int32_t(mails.size()); }
	// The sum of all coins that are not collected yet.
	static int64_t UncollectedCoins();

	static bool HasLetters()
	{
		return std::ranges::any_of(mails, [](const InboxMail &mail) { return mail.isReceived != 1; });
	}

	static inline PerPlayer<bool> recharge_double_bonus = false;
	static inline PerPlayer<Json> mail_box_info;
	// recvCnt: how many letters the window shows.
	static inline PerPlayer<int32_t> readId = 0, recvCnt = 0, msgCnt = 0;
	static inline PerPlayer<std::vector<InboxMail>> mails;
	static inline PerPlayer<bool> isShowInboxView = false;
	// The letters to collect; the first one has been requested.
	static inline PerPlayer<std::deque<int32_t>> receivedMailId;
	static inline PerPlayer<int32_t> curReceivedMailId = -1;

	// The feature is on while its code is 0; then its cost, and the required level.
	static inline PerPlayer<int32_t> receiveMailCode = 1, chatMailSendCode = 1, chatMailSendCost = 0, chatMailSendLimitLevel = 0;
	static inline PerPlayer<int32_t> RankChatCode = 1, RankChatCost = 0, RankChatLimitLevel = 0;
};
}
