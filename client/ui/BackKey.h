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
}
