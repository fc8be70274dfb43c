// Asks the player what he thinks of the game.
#pragma once

#include "WindowBase.h"

namespace Rivu {
// Comes after something good has happened, and makes way for the real question.
class Rating : public WindowBase {
public:
	enum Source { None, CatchCrocodile, CatchMermaid, CatchTurtle, Lottery, MiniGame };
	// What it was; the server tells. None while there is nothing to ask for.
	static inline Source source = None;
	// The server's next answer is to be met with thanks.
	static inline bool showMessageBox = false;

	void OnStart() override { Destroy(node); }
	void PopupMain();
};

// To the store, or to a letter to us.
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
