#pragma once

#include "Component.h"

namespace Rivu {
// Shows the remaining time in place of a name. Without a time the name shows.
class Countdown : public Component {
public:
	// `over` is called once, at the end.
	void Start(int64_t seconds, const Callback<void()> &over = nullptr);
	void Tick();

	Ref<Node> time, name;
	Ref<Label> text;

private:
	void Show(bool isRunning);

	// In seconds since 1970.
	int64_t endTime = 0;
	Callbacks<> ended;
};
}
