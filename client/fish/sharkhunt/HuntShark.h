// The page of the shark hunt, with three tabs: the hunt itself is the first one.
#pragma once

#include "ActivityHuntShark.h"
#include "client/fish/activities/ActivityBase.h"
#include "client/net/PendingRequest.h"
#include "client/ui/docks/ActivityUtils.h"
#include "client/ui/tips/ActivityTips.h"
#include "client/ui/widgets/SideTab.h"
#include "engine/anim/ClipPlayer.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"

namespace Rivu {
// The page, with the tabs and the number of torpedoes.
class HuntShark : public ActivityBase {
public:
	void Init(const Json &info) override;
	void OnStart() override;
	void ShowTorpedoes() { torpedo->text = std::to_string(ActivityHuntShark::state().torpedo); }
	void OnTorpedoes(const HuntSharkChargeInfo &info);
	void OpenTab(int index);
	void OnBtnGetTorpedo();

	Ref<Label> torpedo;
	// The red dot, shown while torpedoes can be collected.
	Ref<Node> dot;
	// Parent of the selected tab's content.
	Ref<Node> tab;
	SharedList<Ref<SideTab>> tabs;

private:
	// Tells the open page what the server has sent.
	void InitPage();

	// The selected tab, none before the first.
	std::optional<int> current;
	Ref<Node> page;
	Json data;
};

class HuntSharkMainShark;

// The shark's health, the rewards of the hunt, and the torpedoes.
class HuntSharkMain : public Component {
public:
	void Init(const Json &data);
	void OnStart() override { ShowShots(); }
	void OnFrame() override;
	void ShowShots();
	void OnLock() { SetInteractable(false); }
	void OnUnlock() { SetInteractable(true); }
	void OnBtnHit1() { Fire(1); }
	void OnBtnHit10() { Fire(10); }
	void OnBtnMore();

	// The background, which may be downloaded.
	Ref<Image> img;
	// The shark's health bar.
	Ref<Image> slider;
	Ref<Label> date, progress;
	Ref<Button> btnAttack1, btnAttack10;
	// Leads to more torpedoes; stands in place of the two when none is left.
	Ref<Button> btnMore;
	SharedList<Ref<ActivityTipsPointer>> pointers;
	Ref<HuntSharkMainShark> shark;

private:
	void Fire(int count);
	void SetInteractable(bool on) { btnAttack1->interactable = btnAttack10->interactable = btnMore->interactable = on; }

	PendingRequest request;
};

// The shark. The hit is animated before the reward window opens; leaving early opens that window at once.
class HuntSharkMainShark : public Component {
public:
	void OnStart() override { Swim(); }
	void OnDisable() override { Finish(); }
	// Shows the shark as the server last sent it, unless a hit is being shown.
	void Swim();
	void OnHit(const SharkHit &next);
	void OnRewardSeen();
	// Called by the clips.
	void Strike();
	void Writhe();
	void OnVolleyOver();
	void ShowReward();
	// The health after the current hit. The server's value is only requested after the reward window.
	int64_t Hp() const { return std::max<int64_t>(ActivityHuntShark::state().currHp - wound.damage, 0); }

	// Clips: 1 and 2 swim (strong, weak), 1zhuan3 and 2zhuan3 react to a hit, 3 follows.
	Ref<Skeleton> shark;
	// `hunt_shark_1` and `hunt_shark_10` are the volleys.
	Ref<Animator> animator;
	Ref<Label> txtDamage;
	// Clips: `beaten` sinks the shark, `back` brings the next one.
	Ref<ClipPlayer> ending;

private:
	struct Wound {
		int64_t damage = 0;
		// Whether the hit has sunk the shark.
		bool isDeadly = false;
	};

	static bool IsWeak() { return ActivityHuntShark::state().currHp * 2 < ActivityHuntShark::state().fullHp; }
	void PlayHit();
	void Finish();

	// The hit that is being shown.
	std::optional<SharkHit> hit;
	// What the last hit has done, until the server sends the shark anew.
	Wound wound;
};

// The button that leads to the hunt.
class HuntSharkBtn : public ActivityButton {
public:
	void OnBtnHuntShark() { OnClick(); }
};
}
