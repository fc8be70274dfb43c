#include "ActivityView.h"

#include "BI.h"
#include "GameNotify.h"
#include "NetSender.h"
#include "SideTab.h"
#include "View.h"

namespace Rivu {
void ActivityView::OnStart()
{
	NetSender::SendFishMsg("activity_fish", "update");
	OnUpdate({});
}

int ActivityView::Find(const Text &key) const
{
	for(int i = 0; i < Activity::infos.Size(); ++i)
		if(Activity::infos.At(i)->id == key || Activity::infos.At(i)->name == key)
			return i;
	return -1;
}

// The page that somebody has asked for, else the one that was open, else the first.
void ActivityView::OnUpdate(Args)
{
	int asked = Find(Activity::showTab), open = Find(shown);
	if(asked >= 0)
		Activity::showTab.clear();
	Select(asked >= 0 ? asked : std::max(open, 0));
}

void ActivityView::OnJump(Args args)
{
	if(int index = Find(args.At(0).ToText()); index >= 0)
		Select(index);
}

void ActivityView::Select(int index)
{
	for(Ref<Node> old : std::exchange(tabs, {}))
		DestroyNow(old);
	for(int i = 0; i < Activity::infos.Size(); ++i) {
		const Obj<Activity::ActivityInfo> &info = Activity::infos.At(i);
		Ref<Node> copy = Instantiate(tab, tab->Parent());
		copy->SetActive(true);
		copy->Get<SideTab>()->SetData(i, Config::Str(info->name), i == index, GameNotify::GetNotify(info->id));
		tabs.push_back(copy);
	}
	if(index >= Activity::infos.Size() || Activity::infos.At(index)->id == shown)
		return;
	const Activity::ActivityInfo &info = *Activity::infos.At(index);
	shown = info.id;
	Destroy(page);
	page = Asset::Find(info.bundle, info.prefab) ? Asset::LoadPrefab(contentRoot, info.bundle, info.prefab) : nullptr;
	missing->SetActive(!page);
	if(info.bi)
		BI::ReportBi(info.bi);
}

REFLECT(ActivityView, WindowBase)
{
	FIELDS(tab, contentRoot, lockMask, missing);
	HEARS("evt_update_activity", OnUpdate);
	HEARS("on_click_activity", OnSelect);
	HEARS("evt_activity_jump", OnJump);
	HEARS("evt_activity_lock", OnLock);
	HEARS("evt_activity_unlock", OnUnlock);
}
}
