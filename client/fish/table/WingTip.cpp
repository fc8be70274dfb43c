/*
 * Builds one hint prefab by two routes: Show hands a loader to the notice queue, while Create
 * loads the hint at once under the UI view.
 */
#include "WingTip.h"

#include "client/View.h"
#include "client/ui/notices/NoticeQueue.h"
#include "client/ui/windows/UI.h"

namespace Rivu {
namespace {
	const char *TextKeyOf(WingTip::Types type)
	{
		switch(type) {
			case WingTip::speedUp: return "fish_txt_bullet";
			case WingTip::proLong: return "fish_txt_skill";
			case WingTip::autoLock: return "fish_txt_locking";
			case WingTip::furyUp: return "fish_txt_rage";
		}
		return "";
	}

	Ref<Node> LoadTip(Ref<Node> parent, const Text &key)
	{
		Ref<Node> tip = Asset::LoadPrefab(parent, "ui_base", "wing_tip");
		if(tip) {
			tip->FindFirst<LabelBase>()->text = Config::Str(key);
			// The hint goes when its "show" clip has run, so neither route has to remove it.
			Destroy(tip, tip->Get<Animator>()->ClipLength("show"));
		}
		return tip;
	}
}

void WingTip::Show(Types type)
{
	constexpr float MAX_WAIT_SECONDS = 5;
	// The loader can outlive this call, so it holds the key by value.
	auto load = [key = TextKeyOf(type)](Ref<Node> parent) { return LoadTip(parent, key); };
	NoticeQueue::Add(NoticePlace::OWN_CANNON, NoticeQueue::HINT, MAX_WAIT_SECONDS, load);
}

Ref<Node> WingTip::Create(const Text &textKey) { return LoadTip(UI::view(), textKey); }

REFLECT(WingTip, Shared) {}
}
