#pragma once

#include "Activity.h"
#include "WindowBase.h"

namespace Rivu {
// What runs now, each with a page of its own, and with the time that is left of it.
class ActivityView : public WindowBase {
public:
	void OnStart() override;
	void OnUpdate(Args);
	void OnSelect(Args args) { Select(args.At(0).As<int32_t>()); }
	void OnGameNotify(Args) { ShowTabs(); }
	// To an activity by its id or name.
	void OnJump(Args args);
	void OnLock(Args) { lockMask->SetActive(true); }
	void OnUnlock(Args) { lockMask->SetActive(false); }
	void OnLockMask();
	void OnTimeOver();

	Ref<Node> tab, contentRoot, lockMask, missing;

private:
	void Select(int index);
	void ShowTabs();
	int Find(const Text &key) const;

	std::vector<Ref<Node>> tabs;
	Ref<Node> page;
	Text shown;
};
}
