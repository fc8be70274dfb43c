#pragma once

#include "Walk.h"

namespace Rivu {
// A player who has come to a place, with a server of his own. All visits begin at the same hour, since events begin and end.
class PlaceVisit {
public:
	// Begins a step that opens a window, "open ui_shop/shop". Other steps are paths of buttons.
	static constexpr std::string_view OPEN = "open ";

	PlaceVisit(Stage &stage, const Text &pictures, const Text &place);
	~PlaceVisit();

	std::vector<Text> ButtonNames() const;
	void Press(const Text &step);
	// Presses the first button of that name; false when there is none.
	bool PressNamed(const char *name);
	void AwaitButton(const Text &step);
	// Waits until the player has arrived in a scene.
	void AwaitScene();
	void PlayFor(float seconds);

	// The scene and its open windows.
	static Text DescribeScreen();
	// The texts that can be read, without numbers, which change from visit to visit. Those behind an open window can't.
	static std::set<Text> TextsOnScreen();
	// Whether a placeholder stands for a message that has not come.
	static bool IsWaiting();
	// Whether the player is told something: a toast, a question, a reward, or a placeholder for a missing answer.
	bool HasReply() const;
	// Whether a toast blames the connection within the first SLOW_SECONDS.
	bool IsConnectionBlamed();
	// Whether there is something to press, and nothing that the player has to wait for.
	bool CanGoOn();

private:
	static bool HasWindow(const Text &begin);

	Walk walk;
};
}
