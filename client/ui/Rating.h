// Asks the player to rate the game.
#pragma once

#include "WindowBase.h"

namespace Rivu {
// A first question after a success; RatingMain follows it.
class Rating : public WindowBase {
public:
	enum Source { None, CatchCrocodile, CatchMermaid, CatchTurtle, Lottery, MiniGame };

	// The server's next answer shows a message of thanks.
	static void ThankWithAnswer() { showMessageBox = true; }
	static void ShowThanks();

	void OnStart() override { Destroy(node); }
	void PopupMain();

	// The success for which the server wants the player to be asked; None while there is no question.
	static inline Source source = None;
	static inline bool showMessageBox = false;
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

	List<Ref<Toggle>> toggles;
	Ref<MeshInputField> suggest;
	Ref<MeshLabel> count;
};
}
