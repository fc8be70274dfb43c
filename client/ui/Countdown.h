#pragma once

#include "Component.h"

namespace Rivu {
// Tells how long something still lasts, in place of its name. Without a time it is the name that shows.
class Countdown : public Component {
public:
	// `over` is called once, at the end.
	void Start(int64_t seconds, const Callback<void()> &over = nullptr);
	void Tick();

	Ref<Node> time, name;
	Ref<Label> text;

private:
	void Show(bool isRunning);

	int64_t end = 0;
	Callbacks<> ended;
};
}
