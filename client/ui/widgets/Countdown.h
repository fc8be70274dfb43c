#pragma once

#include "client/core/Moment.h"
#include "engine/scene/Component.h"

namespace Rivu {
// Shows the remaining time in place of a name. Without a time the name shows.
class Countdown : public Component {
public:
	void Start(int64_t seconds, const Callback<void()> &onEnd = nullptr);
	void StartUntil(Moment end, const Callback<void()> &onEnd);

	Ref<Node> time, name;
	Ref<Label> text;

private:
	void Tick();
	void Show(bool isRunning);

	// By the device's clock, in seconds since 1970.
	int64_t endTime = 0;
	Callbacks<> endCallback;
};
}
