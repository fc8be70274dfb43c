#pragma once

#include "Competitiondata.h"
#include "LobbyButtons.h"
#include "Touch.h"

namespace Rivu {
// "show_custom_reward_info"
struct ChestPressed {
	Vec3 position;
	int32_t rank = 0;
	Json content;
};

// A rank in a season's ranking. `propCnt` counts the season's items that the player has collected.
struct SeasonRank {
	void Read(const Json &in) { READ(in, rank, name, propCnt, rewards); }

	int32_t rank = 0;
	Text name;
	int64_t propCnt = 0;
	Json rewards;
};

// One of a season's rewards. Better ranks get finer chests.
class Competitionsetreward : public Component {
public:
	void setReward(const Json &reward, int32_t rank);
	// The picture of a reward, by its name in messages.
	static Text PictureFor(const Text &name);
	// Replaces the row's children with a cell for each reward.
	static void Fill(Ref<Node> row, const Json &rewards, int32_t rank);

	Ref<Image> icon;
	Ref<Label> count;

private:
	void ShowChest(int32_t rank);
	void ShowItem(const Json &reward);
	void DescribeItem(int32_t itemId);
};

// Shows the content of a chest when the player presses it.
class competitionCustomReward : public Component, public PressHooks {
public:
	void OnPointerDown(const Pointer &) override;

	int32_t Id = 0;
	Json content;
};

// Reports that the player has looked into a chest.
class Competitoncustomrewarditem : public Component {
public:
	void OnBtn();
};

// The box with the content, beside the chest that was pressed last.
class Competitoncustomrewardinfo : public customeRewardInfoTip {
public:
	void onShow(Args args);

	Ref<Node> rewards;

private:
	void MoveInward();
};

// The number of ranks that the player has climbed or fallen.
class Competitionrankanim : public Component {
public:
	void Show(int32_t from, int32_t to);

	Ref<Node> upgradeArrow, downArrow;
	Ref<Label> places;
	// Seconds on the screen; 0 for as long as the window.
	float shownSeconds = 1.8f;

private:
	void remover() { node->SetActive(false); }
};

// A rank in a season, with its rewards. It stands beside a RankRow.
class Competitionfillranklist : public Component {
public:
	void refreshRankItem(const SeasonRank &entry, Competitiondata::PropType type, bool isMe);

	List<Ref<Competitionsetreward>> rewards;
};

// The ranking of a running or finished season.
class Competitionranklist : public Component {
public:
	void reset(const Json &newRanking, int32_t ownRank, Competitiondata::PropType propType);
	bool IsScrolled() const;
	// Whether the player's own row is in the viewport.
	bool IsOwnRowVisible() const;

	Ref<LongList> rows;
	// The player's rank at the last visit; 0 when there is no change to show.
	int32_t lastRank = 0;

private:
	void ShowRow(int i, Ref<Node> row);
	bool IsVisible(Ref<Node> row) const;

	std::vector<SeasonRank> ranking;
	Competitiondata::PropType type = Competitiondata::LUCKY_BAG;
	int32_t selfRank = 0;
};
}
