#pragma once

#include "Component.h"

namespace Rivu {
// What the back key does: it closes the window that lies on top of all others.
class BackKey : public Component {
public:
	using Action = Callback<void()>;

	// A component's action counts while it is to be seen.
	static void RegisterBackKey(const Action &cback);
	static void DelBackKey(const Action &cb);
	void OnFrame() override;

private:
	static Ref<BackKey> Inst();

	static inline Ref<BackKey> _inst;
	// The last opened at the end.
	std::vector<Action> _callbacks;
};

// The back key presses that button, while this is there and a finger could do it, too: on the way out of a screen, or on
// what closes an open panel.
class BackButton : public Component {
public:
	void OnEnable() override { BackKey::RegisterBackKey({this, &BackButton::Press}); }
	void OnDisable() override { BackKey::DelBackKey({this, &BackButton::Press}); }

	// The one on its own node when there is none.
	Ref<Button> button;

private:
	void Press();
};
}
