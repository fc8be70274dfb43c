// Asks the player to rate the game. No server opens these windows yet: the slots hall has its own, see SlotsEvaluation.
#pragma once

#include "client/core/PerPlayer.h"
#include "client/ui/windows/WindowBase.h"

namespace Rivu {
// A first question after a success, before RatingMain. It is switched off, and closes in its first frame.
class Rating : public WindowBase {
public:
	enum Source : int { None, CatchCrocodile, CatchMermaid, CatchTurtle, Lottery, MiniGame };

	// The server's next answer shows a message of thanks.
	static void ThankWithAnswer() { showMessageBox = true; }
	static void ShowThanks();

	static Source TakeSource() { return std::exchange(source.Mutable(), None); }

	void OnStart() override { Destroy(node); }
	void PopupMain();

	static inline PerPlayer<bool, Rating> showMessageBox = false;
	// Scripts set the success that the question follows, for the analytics.
	static inline PerPlayer<Source, Rating> source = None;
};

// Leads to the store's rating page, or to the feedback form.
class RatingMain : public WindowBase {
public:
	void OnStart() override;
	void OnBtnRating();
	void OnBtnSuggest();
};

class RatingSuggest : public WindowBase {
public:
	void OnStart() override;
	void OnInput(Text content);
	void OnBtnSubmit();

	SharedList<Ref<Toggle>> toggles;
	Ref<MeshInputField> suggest;
	Ref<MeshLabel> count;
};
}
