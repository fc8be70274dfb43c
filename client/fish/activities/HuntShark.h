// The hunt for the great shark: its page with three parts, and where torpedoes come from.
#pragma once

#include "ActivityBase.h"
#include "ActivityHuntShark.h"
#include "LongList.h"
#include "RankRow.h"
#include "SideTab.h"
#include "WindowBase.h"

namespace Rivu {
class HuntShark : public ActivityBase {
public:
	void OnStart() override;
	void OnState(Args) { torpedo->text = std::to_string(ActivityHuntShark::torpedo); }
	void OnTab(Args args) { Open(args.At(0).As<int32_t>()); }
	void OnBtnGetTorpedo();

	Ref<Label> torpedo;
	// Where the chosen part is shown.
	Ref<Node> tab;
	List<Ref<SideTab>> tabs;

private:
	void Open(int index);

	int current = -1;
	Ref<Node> page;
};

// The shark itself, and what a hit brings.
class HuntSharkMain : public Component {
public:
	void OnStart() override { OnState({}); }
	void OnDisable() override;
	void OnState(Args);
	void OnHit(Args args);
	void OnBtnHit1() { Fire(1); }
	void OnBtnHit10() { Fire(10); }

	Ref<Image> slider;
	Ref<Label> progress, txtDamage;
	Ref<Button> btnAttack1, btnAttack10;
	// `hunt_shark_1` and `hunt_shark_10` are the volleys.
	Ref<Animator> animator;

private:
	void Fire(int count);
	void Free();
	void ShowReward();

	Rewards won;
	std::optional<MsgArtifactAddition> bonus;
};

// The best by all their hits together.
class HuntSharkRankHero : public Component {
public:
	void OnStart() override;
	void OnList(Args);
	void ShowRow(int i, Ref<Node> row);

	Ref<LongList> rows;
	Ref<RankRow> own;
};

// The hardest hits of today, with what they bring, or of yesterday.
class HuntSharkRankHurt : public Component {
public:
	void OnStart() override;
	void OnList(Args);
	void OnBtnYesterday();
	void ShowRow(int i, Ref<Node> row);

	Ref<LongList> rows;
	Ref<Label> maxHurt, rank;
	Ref<Node> today, before;

private:
	bool isYesterday = false;
};

class HuntSharkGetTorpedo : public WindowBase {
public:
	void OnStart() override { Ask({}); }
	void Ask(Args);
	void OnInfo(Args args);
	void OnBtnGet();

	Ref<Label> fishCoins, btnClaim;

private:
	bool isWaiting = true;
};

// One has dropped at the table.
class HuntSharkDropTorpedo : public WindowBase {
public:
	void OnBtnOK();
};
}
