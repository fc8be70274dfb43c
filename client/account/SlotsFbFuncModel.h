#pragma once

#include "PerPlayer.h"
#include "SlotsDataParser.h"

namespace Rivu {
struct EvaluationRequest;
struct GameData;
struct ShareUrls;
}

namespace NS_SLOTS {
// Links out of the game: the rating in the phone's store, sharing, the fans' page. Others only read its values.
struct SlotsFbFuncModel : SlotsDataParser {
	static void Apply(const Rivu::GameData &msg);
	static void SetEvaluationInfo(const Rivu::EvaluationRequest &request);
	// Called after a great moment: asks for the player's opinion if the server has requested it. At most once a run.
	static void PopUpEvaluation();
	// The player is not asked any more.
	static void StopAsking() { popUpEvaluation = fiveStarState = false; }
	static void MarkRated() { popUpEvaluation = false; }
	static void MarkFansGiftClaimed() { fanpageState = true; }
	static void ParseShareUrlsInfo(const Rivu::ShareUrls &share);
	static Text GetShareUrl();
	static Text GetShareMessage();

	// Whether the gift for visiting the fans' page was collected.
	static inline PerPlayer<bool, SlotsFbFuncModel> fanpageState = true;
	// Whether the player may still be asked.
	static inline PerPlayer<bool, SlotsFbFuncModel> fiveStarState = true;
	// Whether the server has requested it.
	static inline PerPlayer<bool, SlotsFbFuncModel> popUpEvaluation = false;
	static inline PerPlayer<Text, SlotsFbFuncModel> evaluationUrl;
	static inline PerPlayer<Text, SlotsFbFuncModel> en_Url, cn_Url, tw_Url, message;
};
}
