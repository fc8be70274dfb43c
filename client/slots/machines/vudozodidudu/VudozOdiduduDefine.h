// What the numbers of this machine's symbols mean, and the events that only it has.
#pragma once

namespace NS_SLOTS {
struct VudozOdiduduDefine {
	enum SYMBOL_TYPE { SYMBOL_WILD = 1101, SYMBOL_SCATTER = 1201 };
	// With a star on so many reels the last one is worth a long look.
	static constexpr int kNearWinScatterCount = 4;
};

struct FRUIT_MACHINE_EVENT_TYPE {
	// The stars that have brought free games are shown.
	static constexpr const char *EVT_GET_FREE_GAME_EFFECT = "EF-EVT_GET_FREE_GAME_EFFECT";
	// The awning comes down; the next thing begins behind it.
	static constexpr const char *EVT_GET_FREE_GAME_TRANSITION = "EF-EVT_GET_FREE_GAME_TRANSITION";
	// Nothing happens for so many seconds.
	static constexpr const char *EVT_FREE_GAME_DELAY = "EF-EVT_FREE_GAME_DELAY";
	// The free game that has just been dealt counts more than the one before it.
	static constexpr const char *EVT_FREE_GAME_COUNT = "EF-EVT_FREE_GAME_COUNT";
	static constexpr const char *EVT_FREE_ADD_VIEW_HIDE = "EF-EVT_FREE_ADD_VIEW_HIDE";
};
}
