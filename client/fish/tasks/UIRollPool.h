#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// An amount that always moves: it grows by itself until the server sends the next one.
class UIRollPool : public Component {
public:
	void Init(int64_t value);
	void Set(int64_t value);
	void OnFrame() override;
	int64_t ShownAmount() const;

	Ref<LabelBase> pool;

private:
	// In coins a second.
	static constexpr double MIN_GROWTH = 2000;

	// By how much `curr` grows in a second.
	double step = 0;
	// The amount on the screen, which follows the server's.
	double curr = 0;
	// The server's amount, once it has sent one.
	std::optional<double> next;
};
}
