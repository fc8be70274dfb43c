#pragma once

namespace NS_SLOTS {
// The symbol codes and events that Fortune Bowl shares with its server and templates.
struct ViroDefine {
	enum SYMBOL_NUMBER {
		SYMBOL_H1 = 1001,
		SYMBOL_H5 = 1005,
		SYMBOL_L1,
		SYMBOL_L3 = 1008,
		// Wins an extra spin in the bonus game.
		SYMBOL_SCATTER_SPIN = 1099,
		SYMBOL_WILD = 1101,
		// On a strip, any of the first eight symbols.
		SYMBOL_ANY = 1401,
		// Purses: red ones begin the features, green and golden ones collect in them.
		SYMBOL_SCATTER = 1501,
		SYMBOL_SCATTER_GREEN,
		SYMBOL_SCATTER_GOLDEN
	};

	// The numbers of the winning symbols' templates.
	static inline const std::map<int, int> SYMBOL_NUMBER_HASH{
		{1101, 2},
		{1501, 3},
		{1001, 4},
		{1002, 5},
		{1003, 6},
		{1004, 7},
		{1005, 8},
		{1006, 9},
		{1007, 10},
		{1008, 11},
	};
};

struct VIRO_EVENT_TYPE {
	// Every wild throws its ingots into the bowl.
	static constexpr const char *EVT_FLY_YUANBAO = "evt_fly_yuanbao";
	// Highlights all red purses.
	static constexpr const char *EVT_SCATTER_WIN_EFFECT = "evt_scatter_win_effect";
	// The bowl bursts.
	static constexpr const char *EVT_TRIGGER_FORTUNE_GAME = "evt_trigger_fortune_game";
	// The player has chosen: the curtain may open.
	static constexpr const char *EVT_PLAY_MUBU_OPEN_EFFECT = "evt_play_mubu_open_effect";
};
}
