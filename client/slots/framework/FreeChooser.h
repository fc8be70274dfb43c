// The player chooses how his free games are, or what he plays instead of them. His first press holds; when the server does
// not follow it the machine begins anew, and asks him again.
#pragma once

#include "SlotsActionWindow.h"

namespace NS_SLOTS {
class FreeChooser : public SlotsActionWindow {
public:
	void OnStart() override;
	void Choose(int choice);
	void OnEventSelectorResult(Args args);

	// In the order of the choices, each with its number: `Button: Choose(1)`.
	List<Ref<Button>> choices;
	// Behind the chosen one.
	Ref<Node> light;

protected:
	// He does choose himself.
	void GoByItself() override {}
	// Under the name by which the machine's server reads it.
	virtual void Ask(int choice);
	// What he gets; then the window goes.
	virtual Routine ShowChoice(int choice);
	// The others melt away, and the chosen one comes to the middle.
	Routine BringForward();
	void ToMiddle(float seconds);
	Ref<Node> ChosenCard() const;
	void MeltOthers();
	virtual void Melt(Ref<Node> other);

private:
	void SetOpen(bool on);
	void GiveUp();

	int chosen = 0;
};
}
