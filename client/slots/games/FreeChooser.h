#pragma once

#include "client/slots/framework/SlotsActionWindow.h"

namespace NS_SLOTS {
// The player chooses between free games, or a feature instead of them. The first press counts; when the request fails,
// the machine starts over and asks again.
class FreeChooser : public SlotsActionWindow {
public:
	void OnStart() override;
	void Choose(int choice);
	void OnEventSelectorResult(const Json &result);

	// The choices in order, each button with its own number: `Button: Choose(1)`.
	SharedList<Ref<Button>> choices;
	// Shines behind the chosen button.
	Ref<Node> light;

protected:
	// Only the player chooses, even during automatic spins.
	void ActForPlayer() override {}
	// Sends the choice in the form that the machine's server expects.
	virtual void SendRequest(int choice);
	// Shows the result of the choice, then closes the window.
	virtual Routine ShowChoice(int choice);
	// Melts the other buttons and moves the chosen one to the middle.
	Routine BringForward();
	void MoveToMiddle(float seconds);
	void MeltOthers();
	virtual void Melt(Ref<Node> other);

private:
	Ref<Node> ChosenButton() const;
	void GiveUp();

	// The number of the chosen button.
	std::optional<int> chosen;
};
}
