// Ways to the windows behind the buttons around a screen.
#pragma once

#include "Component.h"

namespace Rivu {
struct ActivityUtils {
	// The window of activities, open at a page: an activity's id or name. What it needs is fetched first.
	static void PopActivity(const Text &tab);
	// Opens what was tapped once all that activities show is there, and says so when it cannot be had. The last tap counts.
	static void Fetch(const Callback<void()> &open);
};

// A button that opens an activity's page.
class ActivityButton : public Component {
public:
	void OnClick() { ActivityUtils::PopActivity(tab); }
	Text tab;
};

// A button that opens a window.
class PopupButton : public Component {
public:
	void OnClick();
	// Without a view it says that it comes soon.
	Text bundle, view;
	// Between the scene's views and its windows.
	bool isPanel = false;
};
}
