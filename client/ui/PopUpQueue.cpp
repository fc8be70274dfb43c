#include "PopUpQueue.h"

#include "Popup.h"

using namespace std;

namespace Rivu {
void PopUpQueue::Show(const Text &bundleName, const Text &templateName)
{
	auto rank = popPrority.find(templateName);
	if(rank == popPrority.end())
		return Log::Warning(templateName + " has no rank among the windows that open by themselves");
	auto after = ranges::upper_bound(popWinList, rank->second, {}, &PopWinInfo::prority);
	popWinList.insert(after, {bundleName, templateName, rank->second});
}

void PopUpQueue::StartPopTask()
{
	if(popWinList.empty())
		return;
	PopWinInfo next = popWinList.front();
	popWinList.erase(popWinList.begin());
	Popup::Show(next.bundleName, next.templateName);
}
}
