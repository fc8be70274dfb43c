#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// Handles the back key: closes the topmost window.
class BackKey : public Component {
public:
	using Action = Callback<void()>;

	// A component's action counts only while its node is live.
	static void RegisterBackKey(const Action &action);
	static void DelBackKey(const Action &action);
	void OnFrame() override;

private:
	static Ref<BackKey> Inst();

	static inline Ref<BackKey> _inst;
	// The last opened window is at the end.
	std::vector<Action> _callbacks;
};

// The back key presses this button while a finger could press it, too: the exit of a screen, or the close button of an open panel.
class BackButton : public Component {
public:
	void OnEnable() override { BackKey::RegisterBackKey({this, &BackButton::Press}); }
	void OnDisable() override { BackKey::DelBackKey({this, &BackButton::Press}); }

	// The button on the same node when empty.
	Ref<Button> button;

private:
	void Press();
};
}
