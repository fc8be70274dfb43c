#pragma once

#include "client/slots/lines/LineModel.h"

namespace NS_CHRISTMAS {
using namespace NS_SLOTS;

// Events of Candy Snow.
struct CHRISTMAS_EVENT_TYPE {
	static constexpr const char *EVT_CHRISTMAS_SETUP_RES_OK = "evt_christmas_setup_res_ok";
};

// Symbols of Candy Snow.
struct ChristmasDefine {
	static constexpr int SYMBOL_SCATTER = 1201;
};

// Candy Snow's own data: the candies above the reels, and the wild reels.
class ChristmasModel : public LineModel {
public:
	static ChristmasModel &Inst() { return Service<ChristmasModel>(); }

	void ParseTableCall(const Json &result) override;
	void SetupResultData() override;
	int ScatterCode() const override { return ChristmasDefine::SYMBOL_SCATTER; }

	// The server's candies above the reels. Only scripts read them: the view draws candies of its own, as they change no result.
	Owned<std::vector<int>, ChristmasModel> CandyResult;
	// The win of `CandyResult`, for scripts too.
	Owned<int64_t, ChristmasModel> CandyWin = 0;
	// Reels that stay full of wilds until the free games are over.
	Owned<std::vector<int>, ChristmasModel> wildReels;
};
}
