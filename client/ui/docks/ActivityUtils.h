#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// Opens the window of all activities.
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
}
