// News of the whole game, as lines for the marquee.
#pragma once

#include "MsgBase.h"
#include "PerPlayer.h"

namespace Rivu {
struct MsgLedData {
	Text action, scope, ts;
	int32_t gameId = 0;
	// One line, or several with more about each.
	Text text_shuihu;
	std::vector<Json> text;
	Json param_s = Json::Object();
	void Read(const Json &msg);
};

// The player's own wins at a slot machine are told when the machine has shown them.
class NewsLine : public Shared {
public:
	static void OnMsgLedDate(const MsgLedData &msg);
	static void OnEventShowSelf();

	static inline PerPlayer<bool> showSelfLed = false;
	// Those that wait, and the last that were told: nobody hears of one twice.
	static inline PerPlayer<std::vector<MsgLedData>> leds;
	static inline PerPlayer<std::deque<Text>> ledIds;
	// Before the first game data it is not known which news are for him.
	static inline PerPlayer<bool> isOpen = false;

private:
	static bool CheckShowLed(const MsgLedData &msg);
	// Empty for what is not told.
	static Text LineOf(const MsgLedData &msg);
};
}
