#pragma once

#include "LobbyButtons.h"
#include "Touch.h"

namespace Rivu {
// One thing of a season's rewards. The better the place, the finer the chest.
class Competitionsetreward : public Component {
public:
	void setReward(const Json &reward, int32_t rank);
	// What a reward looks like, by the name that the server gives it.
	static Text Picture(const Text &name);
	// A cell for each, in place of what is there.
	static void Fill(Ref<Node> row, const Json &rewards, int32_t rank);

	Ref<Image> icon;
	Ref<Label> count;
};

// Beside a chest: what is in it shows while somebody wants to know.
class competitionCustomReward : public Component, public PressHooks {
public:
	void OnPointerDown(const Pointer &) override;

	int32_t Id = 0;
	Json content;
};
class Competitoncustomrewarditem : public Component {
public:
	void OnBtn();
};

// That box, beside the chest that was touched last.
class Competitoncustomrewardinfo : public customeRewardInfoTip {
public:
	void onShow(Args args);

	Ref<Node> rewards;
};

// How many places the player has climbed, or fallen.
class Competitionrankanim : public Component {
public:
	void Show(int32_t from, int32_t to);

	Ref<Node> upgradeArrow, downArrow;
	Ref<Label> places;
	// So many seconds; 0 for as long as its window.
	float stays = 1.8f;

private:
	void remover() { node->SetActive(false); }
};

// Somebody's place in a season, with what it brings. It stands beside a RankRow.
class Competitionfillranklist : public Component {
public:
	void refreshRankItem(const Json &rankData, int32_t type, bool isMe);

	List<Ref<Competitionsetreward>> rewards;
};

// All places of a season, running or over.
class Competitionranklist : public Component {
public:
	void reset(const Json &places, int32_t selfRank, int32_t type);
	// He has looked further down.
	bool IsScrolled() const;
	// The player sees his own row in it.
	bool ShowsOwn() const;

	Ref<LongList> rows;
	// His place when he looked last; 0 when there is nothing to tell.
	int32_t cameFrom = 0;

private:
	void ShowRow(int i, Ref<Node> row);

	List<Json> rankData;
	int32_t type = 1, selfRank = 0;
};
}
