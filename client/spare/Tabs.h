// Tabs of which one is open, each with its own button and pictures.
#pragma once

#include "engine/ui/Image.h"

namespace AppWidgets {
// The changes that a tab makes when it is selected or deselected.
class UITagTrigger : public Component {
public:
	virtual void OnTriggerToggle() = 0;
	virtual void OnResetToggle() = 0;
};

// Shows the open tab with another picture.
class UITagTriggerSprite : public UITagTrigger {
public:
	void OnTriggerToggle() override { Show(SwapSprite); }
	void OnResetToggle() override { Show(DefaultSprite); }

	Ref<Image> Target;
	Text DefaultSprite, SwapSprite;

private:
	void Show(const Text &sprite);
};

// Belongs to the node with the tab's button and its triggers.
class UITag : public Component {
public:
	void OnCreate() override { _triggerBhv = node->GetAll<UITagTrigger>(); }
	void TriggerToggle();
	void ResetToggle();

private:
	SharedList<Ref<UITagTrigger>> _triggerBhv;
};

// Tabs of which one is open.
class UITagGroup : public Component {
public:
	void OnStart() override;
	void OnDestroy() override { OnTagChange = nullptr; }
	// The tab that is open from the beginning; raises no event.
	void SetStartToggle(int index);

	SharedList<Ref<UITag>> Toggles;
	Callback<void(int)> OnTagChange;
	// Taps do nothing while this is set.
	bool IsLock = false;

private:
	void OnTriggerToggle(int index);

	int _tagIndex = 0;
};
}
