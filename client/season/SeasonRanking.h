// The ranking of a season.
#pragma once

#include "Competitionsetreward.h"

namespace Rivu {
// The number of ranks that the player has climbed or fallen.
class Competitionrankanim : public Component {
public:
	void Show(int from, int to);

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
	void refreshRankItem(const SeasonRank &entry, SeasonItem type, bool isMe);

	SharedList<Ref<Competitionsetreward>> rewards;
};

// The ranking of a running or finished season.
class Competitionranklist : public Component {
public:
	// The player's own rank.
	struct OwnRank {
		int now = 0;
		// The rank at the last visit, where the change is to be shown.
		std::optional<int> before;
	};

	void reset(const std::vector<SeasonRank> &newRanking, OwnRank ownRank, SeasonItem propType);
	bool IsScrolled() const;
	// Whether the player's own row is in the viewport.
	bool IsOwnRowVisible() const;

	Ref<LongList> rows;

private:
	void ShowRow(int i, Ref<Node> row);
	bool IsVisible(Ref<Node> row) const;

	std::vector<SeasonRank> ranking;
	SeasonItem type = SeasonItem::LUCKY_BAG;
	OwnRank selfRank;
};
}
