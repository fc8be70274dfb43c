#pragma once

#include "ChatRules.h"
#include "client/core/PerPlayer.h"
#include "client/slots/messages/SlotsDataParser.h"
#include "engine/core/JsonFields.h"

namespace NS_SLOTS {
// A mail with coins.
struct InboxMail {
	Text from;
	// The number of coins.
	Text text;
	int id = 0;
	// 1 once the player has claimed the coins.
	int isReceived = -1;

	bool IsClaimed() const { return isReceived == 1; }
	int64_t Coins() const;
	void Read(const Json &in) { READ(in, from, text, id, isReceived); }
};

// The slots hall's inbox, and the rules for mails between players.
struct SlotsInboxModel : SlotsDataParser {
	static void ParseInboxMainInfo(const Json &info);
	static void ParsePrivateChatInfo(const Json &info) { chatRules.Mutable().Read(info); }
	// Claims one mail after the other, as the answers don't name their mail. After a lost answer, the inbox is requested again.
	static void Claim(int id);
	// The answer for the mail whose gift was requested. A paid mail is deleted, a refused one raises "evt_inbox_refused".
	static void OnClaimAnswered(bool isPaid);
	// The answer for a gift is missing: asks for the mails again, as only the server's list shows what was paid.
	static void RecoverLostAnswer();

	static int MailCount() { return int(mails.size()); }
	// The sum of all coins that are not claimed yet.
	static int64_t UnclaimedCoins();

	// Only scripts read these three.
	static inline PerPlayer<bool, SlotsInboxModel> recharge_double_bonus = false;
	static inline PerPlayer<int, SlotsInboxModel> readId = 0, msgCnt = 0;
	// The mails with coins that are not claimed yet.
	static inline PerPlayer<std::vector<InboxMail>, SlotsInboxModel> mails;
	// The mail that was claimed last; -1 for none.
	static inline PerPlayer<int, SlotsInboxModel> curReceivedMailId = -1;

	static inline PerPlayer<ChatRules, SlotsInboxModel> chatRules;
};
}
