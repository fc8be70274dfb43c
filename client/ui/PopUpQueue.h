#pragma once

#include "Texts.h"

namespace Rivu {
// Windows that want to open by themselves, one after the other, the more important ones first.
class PopUpQueue {
public:
	// Only for those that have a rank.
	static void Show(const Text &bundleName, const Text &templateName);
	// Opens the next one.
	static void StartPopTask();
	static void ContinuePopTask() { StartPopTask(); }

private:
	struct PopWinInfo {
		Text bundleName, templateName;
		int prority;
	};

	static inline const std::map<Text, int> popPrority{{"3day_gift", 1}, {"sign_in", 2}};
	static inline std::vector<PopWinInfo> popWinList;
};
}
