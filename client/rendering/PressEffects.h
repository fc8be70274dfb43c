// Reactions to a touch, besides those of buttons.
#pragma once

#include "Touch.h"

namespace Rivu {
// Shrinks a little while a finger is on it.
class ButtonEffect : public Component, public PressHooks {
public:
	void OnPointerDown(const Pointer &) override { ScaleTo(0.95f); }
	void OnPointerUp(const Pointer &) override { ScaleTo(1); }
	void OnPointerExit(const Pointer &) override { ScaleTo(1); }

private:
	void ScaleTo(float scale);
};

// A long press, timed independently of the frame rate. Its release does not click the button.
class LongPress : public Component, public PressHooks {
public:
	void OnPointerDown(const Pointer &pointer) override;
	void OnPointerUp(const Pointer &) override { CancelPress(); }
	void OnPointerExit(const Pointer &) override { CancelPress(); }

protected:
	virtual float HoldTime() const = 0;
	virtual void OnLongPress() = 0;
	void CancelPress() { Cancel(&LongPress::CompleteHold); }

private:
	void CompleteHold();

	int finger = 0;
};

// Sparks at each touch, unless the touch has reached the fish.
class UITouchEffect : public Component {
public:
	static inline bool mouseButtonDown = false, colliderTouched = false;

	void OnStart() override;
	void OnFrame() override;
	void OnLateFrame() override;

private:
	Ref<ParticleSystem> particle;
	Ref<Node> rt;
};
}

namespace NS_SLOTS {
// Sparks at each touch at the machines, where there are no fish.
class UITouchEffect : public Component {
public:
	void OnFrame() override;
};
}

// Callbacks for a finger that stays on the node, leaves it, or is lifted.
class ButtonPress : public Rivu::LongPress {
public:
	void OnPointerUp(const Pointer &) override;
	void OnPointerExit(const Pointer &) override;

	float holdTime = 0.6f;
	Callbacks<> onLongPress, onLongPressCancel, onLongPressUp;

protected:
	float HoldTime() const override { return holdTime; }
	void OnLongPress() override { onLongPress.Call(); }
};
