#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// Opens the windows behind the buttons around a screen.
struct ActivityUtils {
	// Downloads the activities, then opens their window at a page: an activity's id or name.
	static void PopActivity(const Text &tab);
	// Calls `open` once the activities' files are downloaded, or shows a toast when the download fails. Only the last call counts.
	static void OpenAfterDownload(const Callback<void()> &open);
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
	// Without a view the button shows a "coming soon" toast.
	Text bundle, view;
	// Whether the window opens on the layer between the scene's views and its windows.
	bool isPanel = false;
};
}
