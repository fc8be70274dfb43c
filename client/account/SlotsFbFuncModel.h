#pragma once

#include "client/core/PerPlayer.h"
#include "client/messages/ShareMessages.h"
#include "client/slots/messages/SlotsDataParser.h"

namespace Rivu {
struct GameData;
}

namespace NS_SLOTS {
// The question how the player likes the game, which leads to a rating in the phone's store.
struct Evaluation {
	// WANTED: the server wants the player asked after the next great moment. OVER: the player was asked, or has rated the game before.
	enum { NOT_WANTED, WANTED, OVER } question = NOT_WANTED;
	// The game's page in the store.
	Text url;
};

// Links out of the game: the rating in the phone's store, sharing, the fans' page.
struct SlotsFbFuncModel : SlotsDataParser {
	static void Apply(const Rivu::GameData &msg);
	static void SetEvaluationInfo(const Rivu::EvaluationRequest &request);
	// Called after a great moment: raises "evt_opinion_wanted" if the server has asked for it. At most once after each login.
	static void PopUpEvaluation();
	static void StopAsking() { evaluation.question = Evaluation::OVER; }
	// For scripts: whether the player may still be asked, and whether the next great moment leads to the question.
	static bool fiveStarState() { return evaluation.question != Evaluation::OVER; }
	static bool popUpEvaluation() { return evaluation.question == Evaluation::WANTED; }
	static void MarkFansGiftClaimed() { fanpageState = true; }
	static void ParseShareUrlsInfo(const Rivu::ShareUrls &urls) { share = urls; }
	static Text GetShareUrl();
	static Text GetShareMessage();

	// Whether the gift for visiting the fans' page was claimed.
	static inline PerPlayer<bool, SlotsFbFuncModel> fanpageState = true;
	static inline PerPlayer<Evaluation, SlotsFbFuncModel> evaluation;
	static inline PerPlayer<Rivu::ShareUrls, SlotsFbFuncModel> share;
};
}
