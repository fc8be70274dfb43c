/*
 * Switches the missions window between its two pages: the call for the selected tab shows its page
 * and hides the other.
 */
#include "SlotsMission.h"

#include "client/View.h"

namespace NS_SLOTS {
// The tab that is deselected calls this, too.
void SlotsMission::ShowPage(Ref<Toggle> tab, Ref<Node> page)
{
	if(!tab->IsOn() || page->IsActive())
		return;
	dailytask->SetActive(page == dailytask);
	luckypiggy->SetActive(page == luckypiggy);
}

REFLECT(SlotsMission, WindowBase)
{
	FIELDS(toggle_dailytask, toggle_luckypiggy, dailytask, luckypiggy);
	METHODS(OnBtnDailyTask, OnBtnLuckyPiggy);
}
}
