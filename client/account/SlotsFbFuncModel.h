#pragma once

#include "PerPlayer.h"
#include "SlotsDataParser.h"

namespace NS_SLOTS {
// Links out of the game: the rating in the phone's store, sharing, the fans' page.
struct SlotsFbFuncModel : SlotsDataParser {
	static void SetEvaluationInfo(const Json &result);
	// After a great moment: asks for the player's opinion if the server wants to know it. Once a run at most.
	static void PopUpEvaluation();
	static void ParseShareUrlsInfo(const Json &result);
	static Text GetShareUrl();
	static Text GetShareMessage();

	// The gift for a visit has been taken.
	static inline PerPlayer<bool> fanpageState = true;
	// He may still be asked, and the server has wished it.
	static inline PerPlayer<bool> fiveStarState = true, popUpEvaluation = false;
	static inline PerPlayer<Text> evaluationUrl;
	static inline PerPlayer<Text> en_Url, cn_Url, tw_Url, message;
};
}
