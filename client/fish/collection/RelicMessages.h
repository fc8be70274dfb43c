// The relics that achievements bring, which increase a player's rewards. The server calls them artifacts.
#pragma once

#include "client/net/MessageReading.h"
#include "client/net/MsgBase.h"

namespace Rivu {
// The texts of the relics, by id.
struct RelicTexts {
	// The effect at each level.
	Map<int, SharedList<Text>> effects;
	Map<int, Text> descriptions;
	void Read(const Json &in);
};
using MsgArtifactConfig = Result<RelicTexts>;

struct RelicList {
	enum State : int { OUT_OF_REACH, READY, IN_USE, HIGHEST };
	struct Item {
		State state = OUT_OF_REACH;
		// Pieces that the player has.
		int currCount = 0;
		// Pieces that the next level takes.
		int needCount = 0;
		int itemId = 0, level = 0, addition = 0;
		Text itemIcon, itemName;

		// Whether the player has the pieces for the next level.
		bool CanUpgrade() const { return (state == READY || state == IN_USE) && currCount >= needCount; }
		void Read(const Json &in);
	};
	std::vector<Item> items;
	void Read(const Json &in) { ReadRequiredMember(in, "artifact_info", items); }
};
using MsgGetArtifactInfo = Result<RelicList>;

struct RelicUsed {
	int code = 0;
	void Read(const Json &in) { READ(in, code); }
};
using MsgArtifactUse = Result<RelicUsed>;
}
