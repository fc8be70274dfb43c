#pragma once

#include "client/core/PerPlayer.h"
#include "client/slots/messages/SlotsDataParser.h"

namespace NS_SLOTS {
// The slots hall's part of the store: two lists of goods, and whether payment on a web page is possible.
struct SlotsStoreModel : SlotsDataParser {
	struct SlotsStoreChip {
		Text id;
		void Read(const Json &in) { READ(in, id); }
	};
	using SlotsStoreDiamond = SlotsStoreChip;

	// A list that is missing in the message keeps its content.
	static void ParseSlotsStoreConfig(const Json &result);
	static void ParseClientCtlGetInfo(const Json &info);
	static bool IsOnShelf(const Text &prodId);

	// For the checks in sandbox/messages.
	static int ChipPackCount() { return int(SlotsChipList.size()); }
	static int DiamondPackCount() { return int(SlotsDiamondList.size()); }

	// Whether the player can pay on a web page.
	static inline PerPlayer<bool, SlotsStoreModel> hasVx = false;

private:
	static inline PerPlayer<std::vector<SlotsStoreChip>> SlotsChipList;
	static inline PerPlayer<std::vector<SlotsStoreDiamond>> SlotsDiamondList;
};
}
