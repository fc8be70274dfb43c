// The packs on the store's last page. A `code` other than 0 is a refusal.
#pragma once

#include "client/core/Moment.h"
#include "client/messages/paid/MsgGiftItem.h"
#include "client/net/MsgBase.h"

namespace Rivu {
// Packs with a limited number of purchases, and packs that are free once a day.
struct ShopPacks {
	struct Item {
		// The server's name for it, such as "item:13101".
		Text name;
		int itemId = 0;
		int64_t count = 0;
		// The coins that one card pays at a table, if the item is a card.
		int64_t worth = 0;
	};

	struct Package {
		Text prodId, icon, desc;
		// The key of a further text about the pack.
		Text tips;
		// Sent by the server, but not used here.
		Text value, buyType;
		// The period of the limit on purchases: "life" or "perDay".
		Text limit_type;
		int purchasesLeft = 0;
		int addition = 0, tipsType = 0;
		int64_t chip_count = 0, diamonds = 0;
		// The price in the platform's currency; 0 for a free pack.
		float price = 0;
		std::vector<Item> items;
		bool soldOut = false;
		// The end of the offer; none for a permanent pack.
		Moment endTime = Moment::NONE;

		bool IsSoldOnce() const { return limit_type == "life"; }
		bool IsDaily() const { return limit_type == "perDay"; }
		// Sold out, or no longer offered.
		bool IsUnavailable() const;
		void Read(const Json &in);

	private:
		void ReadItems(const Json &in);
	};
	std::vector<Package> packages;
	void Read(const Json &in) { ReadMember(in, "gift_list", packages); }
};
using MsgGiftStore = Result<ShopPacks>;

// Rewards under any of the server's names for them. Only filled when the code is 0.
struct GiftReward {
	int code = 0;
	Rewards rewards;
	void Read(const Json &in);
};
using MsgGiftStoreReward = Result<GiftReward>;
}
