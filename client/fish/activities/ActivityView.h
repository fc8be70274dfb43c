#pragma once

#include "Activity.h"
#include "WindowBase.h"

namespace Rivu {
// What runs now, each with a page of its own.
class ActivityView : public WindowBase {
public:
	void OnStart() override;
	void OnUpdate(Args);
	void OnSelect(Args args) { Select(args.At(0).As<int32_t>()); }
	// To an activity by its id or name.
	void OnJump(Args args);
	void OnLock(Args) { lockMask->SetActive(true); }
	void OnUnlock(Args) { lockMask->SetActive(false); }

	Ref<Node> tab, contentRoot, lockMask, missing;

private:
	void Select(int index);
	int Find(const Text &key) const;

	std::vector<Ref<Node>> tabs;
	Ref<Node> page;
	Text shown;
};
}
