// The parts of a season's ranking, and the rewards in it.
#pragma once

#include "Competitiondata.h"
#include "client/ui/WindowBase.h"
#include "customeRewardInfoTip.h"
#include "engine/ui/Touch.h"

namespace Rivu {
struct ChestPressed {
	static constexpr const char *EVENT = Competitiondata::SHOW_CUSTOM_REWARD_INFO;
	Vec3 position;
	int32_t rank = 0;
	SeasonRewards content;
};

// One of a season's rewards. Better ranks get finer chests.
class Competitionsetreward : public Component {
public:
	void setReward(const SeasonReward &reward, int32_t rank);
	// The picture of a reward, by its name in messages.
	static Text PictureFor(const Text &name);
	// Replaces the row's children with a cell for each reward. The template for a chest has the same name, and "_custom" at its end.
	static void Fill(Ref<Node> row, const SeasonRewards &rewards, int32_t rank, const Text &itemTemplate = "reward_item");

	Ref<Image> icon;
	Ref<Label> count;

private:
	void ShowChest(int32_t rank);
	void ShowItem(const SeasonReward &reward);
	void DescribeItem(int32_t itemId);
};

// Shows the content of a chest when the player presses it.
class competitionCustomReward : public Component, public PressHooks {
public:
	void OnPointerDown(const Pointer &) override;

	// The rank that brings the chest.
	int32_t Id = 0;
	SeasonRewards content;
};

// Reports that the player has looked into a chest.
class Competitoncustomrewarditem : public Component {
public:
	void OnBtn();
};

// The box with the content, beside the chest that was pressed last.
class Competitoncustomrewardinfo : public customeRewardInfoTip {
public:
	void onShow(const ChestPressed &chest);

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
	// The player's own rank.
	struct OwnRank {
		int32_t now = 0;
		// The rank at the last visit; 0 when there is no change to show.
		int32_t before = 0;
	};

	void reset(const std::vector<SeasonRank> &newRanking, OwnRank ownRank, Competitiondata::PropType propType);
	bool IsScrolled() const;
	// Whether the player's own row is in the viewport.
	bool IsOwnRowVisible() const;

	Ref<LongList> rows;

private:
	void ShowRow(int i, Ref<Node> row);
	bool IsVisible(Ref<Node> row) const;

	std::vector<SeasonRank> ranking;
	Competitiondata::PropType type = Competitiondata::LUCKY_BAG;
	OwnRank selfRank;
};
}
