#pragma once

#include "Component.h"

namespace Rivu {
// One thing of a season's rewards. The better the place, the finer the chest.
class Competitionsetreward : public Component {
public:
	void setReward(const Json &reward, int32_t rank);

	Ref<Image> icon;
	Ref<Label> count;
};

// Somebody's place in a season, with what it brings. It stands beside a RankRow.
class Competitionfillranklist : public Component {
public:
	void refreshRankItem(const Json &rankData, int32_t type, bool isMe);

	List<Ref<Competitionsetreward>> rewards;
};

// All places of a season, running or over, and the player's own below them.
class Competitionranklist : public Component {
public:
	void reset(const Json &places, const Json &self, int32_t type);

	Ref<LongList> rows;
	Ref<Competitionfillranklist> own;

private:
	void ShowRow(int i, Ref<Node> row);

	List<Json> rankData;
	int32_t type = 1, selfRank = 0;
};
}
