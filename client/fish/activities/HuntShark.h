// The hunt for the great shark: its page with three parts, and where torpedoes come from.
#pragma once

#include "ActivityBase.h"
#include "ActivityHuntShark.h"
#include "ActivityTips.h"
#include "ActivityUtils.h"
#include "ClipPlayer.h"
#include "LongList.h"
#include "PendingRequest.h"
#include "SideTab.h"
#include "WindowBase.h"

namespace Rivu {
class HuntShark : public ActivityBase {
public:
	void Init(const Json &info) override;
	void OnStart() override;
	void OnState(Args) { torpedo->text = std::to_string(ActivityHuntShark::torpedo); }
	void OnTorpedoes(Args args);
	void OnTab(Args args) { Open(args.At(0).As<int32_t>()); }
	void OnBtnGetTorpedo();

	Ref<Label> torpedo;
	// Some can be had.
	Ref<Node> dot;
	// Where the chosen part is shown.
	Ref<Node> tab;
	List<Ref<SideTab>> tabs;

private:
	void Open(int index);

	int current = -1;
	Ref<Node> page;
	Json data;
};

class HuntSharkMainShark;

// How strong he is, what the hunt brings, and the torpedoes.
class HuntSharkMain : public Component {
public:
	void Init(const Json &data);
	void OnStart() override { OnState({}); }
	void OnFrame() override;
	void OnState(Args);
	void OnLock(Args) { SetAble(false); }
	void OnUnlock(Args) { SetAble(true); }
	void OnBtnHit1() { Fire(1); }
	void OnBtnHit10() { Fire(10); }

	// The ground may be a picture from the net.
	Ref<Image> img, slider;
	Ref<Label> date, progress;
	Ref<Button> btnAttack1, btnAttack10;
	List<Ref<ActivityTipsPointer>> pointers;
	Ref<HuntSharkMainShark> shark;

private:
	void Fire(int count);
	void SetAble(bool on) { btnAttack1->interactable = btnAttack10->interactable = on; }

	PendingRequest hit;
};

// The shark himself. A hit is seen before it pays, and nobody leaves without having seen what it has paid.
class HuntSharkMainShark : public Component {
public:
	void OnStart() override { OnState({}); }
	void OnDisable() override { Finish(); }
	void OnState(Args);
	void OnHit(Args args);
	void OnRewardSeen(Args) { ActivityHuntShark::AskForState(); }
	// What he has left as soon as he is struck: the server is asked when the reward has been read.
	int64_t Hp() const { return std::max<int64_t>(ActivityHuntShark::currHp - struck, 0); }

	// 1 and 2 are how he swims, strong and weak, 1zhuan3 and 2zhuan3 how he takes a hit, 3 what follows.
	Ref<Skeleton> shark;
	// `hunt_shark_1` and `hunt_shark_10` are the volleys.
	Ref<Animator> animator;
	Ref<Label> txtDamage;
	// `beaten` is how he sinks, `back` how the next one comes.
	Ref<ClipPlayer> ending;

private:
	static bool IsWeak() { return ActivityHuntShark::currHp * 2 < ActivityHuntShark::fullHp; }
	void Strike();
	void Writhe();
	void ShowReward();
	void Finish();

	Rewards won;
	std::optional<MsgArtifactAddition> bonus;
	int64_t damage = 0, struck = 0;
	bool isBeaten = false;
};

class HuntSharkGetTorpedo : public WindowBase {
public:
	static void AskForInfo();
	static void Take();

	void OnStart() override { AskForInfo(); }
	void Ask(Args) { AskForInfo(); }
	void OnInfo(Args args);
	void OnBtnGet() { Take(); }
	void OnBtnTopUp();
	void OnBtnFish();

	Ref<Label> fishCoins, couponCount, btnClaim;
	Ref<Button> btnGet;
};

// One has dropped at the table.
class HuntSharkDropTorpedo : public WindowBase {
public:
	void OnBtnOK();
};

class HuntSharkBtn : public ActivityButton {
public:
	void OnBtnHuntShark() { OnClick(); }
};
}
