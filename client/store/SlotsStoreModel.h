#pragma once

#include "Delivery.h"
#include "PerPlayer.h"
#include "SlotsDataParser.h"

namespace NS_SLOTS {
// What the slots hall adds to the store: two shelves of its own, and whether goods may be paid for on a web page.
struct SlotsStoreModel : SlotsDataParser {
	struct SlotsStoreChip {
		Text id;
		// The goods, by their row in the table.
		int32_t innerId = 0, buyTimes = 0, prstTimes = 0;
		Text pt;
		void Read(const Json &in) { READ(in, id, innerId, buyTimes, prstTimes, pt); }
	};
	using SlotsStoreDiamond = SlotsStoreChip;

	// A shelf that the server does not name stays as it was.
	static void ParseSlotsStoreConfig(const Json &result);
	static void ParseClientCtlGetInfo(const Json &info);
	// Goods of the own shelves have come.
	static void ParseProdDeliveryContent(const Rivu::Delivery &got);
	static bool IsOnShelf(const Text &prodId);
	static int32_t Chips() { return int32_t(SlotsChipList.size()); }
	static int32_t Diamonds() { return int32_t(SlotsDiamondList.size()); }

	static inline PerPlayer<std::vector<SlotsStoreChip>> SlotsChipList;
	static inline PerPlayer<std::vector<SlotsStoreDiamond>> SlotsDiamondList;
	static inline PerPlayer<bool> hasVx = false;
};
}
