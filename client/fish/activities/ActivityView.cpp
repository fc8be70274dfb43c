#include "ActivityView.h"

#include "ActivityBase.h"
#include "BI.h"
#include "Countdown.h"
#include "GameNotify.h"
#include "Me.h"
#include "MessageTip.h"
#include "NetSender.h"
#include "ServerClock.h"
#include "SideTab.h"
#include "View.h"

using namespace std;

namespace Rivu {
namespace {
	// Some have their red dot under another name.
	bool IsDue(const Text &id)
	{
		static const map<Text, Text> others{{"second_anniversary_lottery", "hydt_charge"}, {"chinese_new_year", "dbs_charge"}, {"slots_seven_days_gift", "slots_sdg"}};
		auto other = others.find(id);
		return GameNotify::GetNotify(other == others.end() ? id : other->second);
	}
}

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
	// The slots hall has free coins of its own.
	if(int coins = Find("free_coin_lottery"); Me::isInSlotsHall && coins >= 0)
		Activity::infos.RemoveAt(coins);
	int asked = Find(Activity::showTab), open = Find(shown);
	if(asked >= 0)
		Activity::showTab.clear();
	Select(asked >= 0 ? asked : max(open, 0));
}

void ActivityView::OnJump(Args args)
{
	if(int index = Find(args.At(0).ToText()); index >= 0)
		Select(index);
}

void ActivityView::OnLockMask() { MessageTip::Tell("string_huodongjinxingzhong"); }

void ActivityView::OnTimeOver()
{
	Activity::DropEnded();
	NetSender::SendFishMsg("activity_fish", "update");
}

void ActivityView::ShowTabs()
{
	for(Ref<Node> old : exchange(tabs, {}))
		DestroyNow(old);
	for(int i = 0; i < Activity::infos.Size(); ++i) {
		const Obj<Activity::ActivityInfo> &info = Activity::infos.At(i);
		Ref<Node> copy = Instantiate(tab, tab->Parent());
		copy->SetActive(true);
		Ref<SideTab> entry = copy->Get<SideTab>();
		entry->SetData(i, Config::Str(info->name), info->id == shown, IsDue(info->id));
		if(info->end) {
			copy->Get<Countdown>()->Start(info->end - ServerClock::GetTimeStamp(), {this, &ActivityView::OnTimeOver});
			for(Ref<Label> name : {entry->nameOff, entry->nameOn})
				name->node->localPos.y += 9;
		}
		tabs.push_back(copy);
	}
}

void ActivityView::Select(int index)
{
	Obj<Activity::ActivityInfo> info = index < Activity::infos.Size() ? Activity::infos.At(index) : nullptr;
	Text before = exchange(shown, info ? info->id : "");
	ShowTabs();
	if(shown != before || !info) {
		Destroy(page);
		page = info && Asset::Find(info->bundle, info->prefab) ? Asset::LoadPrefab(contentRoot, info->bundle, info->prefab) : nullptr;
		missing->SetActive(!page);
		lockMask->SetActive(false);
		if(info && info->bi)
			BI::ReportBi(info->bi);
	}
	if(Ref<ActivityBase> own = page ? page->Get<ActivityBase>() : nullptr)
		own->Init(info->data);
}

REFLECT(ActivityBase, Component) {}
REFLECT(ActivityView, WindowBase)
{
	FIELDS(tab, contentRoot, lockMask, missing);
	METHODS(OnLockMask);
	HEARS("evt_update_activity", OnUpdate);
	HEARS("on_click_activity", OnSelect);
	HEARS("game_notify", OnGameNotify);
	HEARS("evt_activity_jump", OnJump);
	HEARS("evt_activity_lock", OnLock);
	HEARS("evt_activity_unlock", OnUnlock);
}
}
