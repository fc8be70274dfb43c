#pragma once

namespace NS_SLOTS {
// Symbol codes and events of Fruit Stand.
struct VudozOdiduduDefine {
	enum SYMBOL_TYPE { SYMBOL_WILD = 1101, SYMBOL_SCATTER = 1201 };
	// How many reels need a star before the last reel is worth waiting for.
	static constexpr int kNearWinScatterCount = 4;
};

struct FRUIT_MACHINE_EVENT_TYPE {
	// Highlights the stars that have won free games.
	static constexpr const char *EVT_GET_FREE_GAME_EFFECT = "EF-EVT_GET_FREE_GAME_EFFECT";
	// The awning comes down, and the next action begins behind it.
	static constexpr const char *EVT_GET_FREE_GAME_TRANSITION = "EF-EVT_GET_FREE_GAME_TRANSITION";
	// Pauses the queue. Its argument is the seconds.
	static constexpr const char *EVT_FREE_GAME_DELAY = "EF-EVT_FREE_GAME_DELAY";
	// The multiplier rises for the free game that was just dealt.
	static constexpr const char *EVT_FREE_GAME_COUNT = "EF-EVT_FREE_GAME_COUNT";
	static constexpr const char *EVT_FREE_ADD_VIEW_HIDE = "EF-EVT_FREE_ADD_VIEW_HIDE";
};
}
