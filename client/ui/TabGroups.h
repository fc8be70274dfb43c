// Groups with one selected entry: toggles with styled labels, and tabs with their own pictures.
#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// Styles the toggles below its node. Each has a text at "Background/Text".
class UIToggleGroup : public Component {
public:
	// Switches on each toggle in turn, so that all get their style. The last one stays on; the owner then selects one.
	void Refresh();

	Color normal, select;
	// 0 keeps the font size.
	int normalFontSize = 0, selectFontSize = 0;

private:
	void OnChanged(bool) { ShowStyles(); }
	void ShowStyles();
};

// Gives the chosen toggle another font, for labels named "Text" right below each toggle.
class UIToggleGroupFnt : public Component {
public:
	void Refresh();

	Text normal, select;

private:
	void OnChanged(bool) { ShowStyles(); }
	void ShowStyles();
};
}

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
	List<Ref<UITagTrigger>> _triggerBhv;
};

// Tabs of which one is open.
class UITagGroup : public Component {
public:
	void OnStart() override;
	void OnDestroy() override { OnTagChange = nullptr; }
	// The tab that is open from the beginning; raises no event.
	void SetStartToggle(int index);

	List<Ref<UITag>> Toggles;
	Callback<void(int)> OnTagChange;
	// Taps do nothing while this is set.
	bool IsLock = false;

private:
	void OnTriggerToggle(int index);

	int _tagIndex = 0;
};
}
