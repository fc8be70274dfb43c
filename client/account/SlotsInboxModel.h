#pragma once

#include "client/core/PerPlayer.h"
#include "client/slots/messages/SlotsDataParser.h"
#include "engine/core/JsonFields.h"

namespace NS_SLOTS {
// A letter with coins.
struct InboxMail {
	Text from;
	// The number of coins.
	Text text;
	int32_t id = 0;
	// 1 once the player has collected the coins.
	int32_t isReceived = -1;

	bool IsCollected() const { return isReceived == 1; }
	int64_t Coins() const;
	void Read(const Json &in) { READ(in, from, text, id, isReceived); }
};

// The server's rule for a way to write to other players.
struct ChatRule {
	// On while this is 0.
	int32_t code = 1;
	// The price in coins, and the level that the player needs.
	int32_t cost = 0, level = 0;

	bool IsOn() const { return code == 0; }
	void Read(const Json &in);
};

// For letters from other players, those to them, and the button for one in the ranking.
struct ChatRules {
	ChatRule receiving, sending, ranking;
	void Read(const Json &in);
};

// The slots hall's inbox, and the rules for letters between players.
struct SlotsInboxModel : SlotsDataParser {
	static void ParseInboxMainInfo(const Json &info);
	static void ParsePrivateChatInfo(const Json &info) { chatRules.Mutable().Read(info); }
	// Collects one letter after the other, as the answers don't name their letter. After a lost answer, the inbox is requested again.
	static void Collect(int32_t id);
	// The answer for the letter whose gift was requested. A paid letter is deleted, a refused one raises "evt_inbox_refused".
	static void OnReceived(bool isPaid);
	// The answer for a gift is missing: asks for the letters again, as only the server's list shows what was paid.
	static void RecoverLostAnswer();

	static int32_t MailCount() { return int32_t(mails.size()); }
	// The sum of all coins that are not collected yet.
	static int64_t UncollectedCoins();

	// Only scripts read these three.
	static inline PerPlayer<bool, SlotsInboxModel> recharge_double_bonus = false;
	static inline PerPlayer<int32_t, SlotsInboxModel> readId = 0, msgCnt = 0;
	// The letters with coins that are not collected yet.
	static inline PerPlayer<std::vector<InboxMail>, SlotsInboxModel> mails;
	// The letter that was collected last; -1 for none.
	static inline PerPlayer<int32_t, SlotsInboxModel> curReceivedMailId = -1;

	static inline PerPlayer<ChatRules, SlotsInboxModel> chatRules;
};
}
