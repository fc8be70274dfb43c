// What announces a treasure race, its ranks and its end.
#pragma once

#include "TreasureMessages.h"
#include "client/fish/table/Position.h"
#include "engine/scene/Component.h"

namespace Rivu {
// The ribbon that announces a race.
class TreasureComing : public Component {
public:
	void OnStart() override;
	void ShowRules(int taskId);

	// The kinds of fish to catch.
	SharedList<Ref<Image>> images;
	// How many of each kind are to be caught.
	SharedList<Ref<LabelBase>> counts;
};

// The ribbon that tells that nobody has won.
class TreasureFail : public Component {
public:
	void OnStart() override;
};

// The banner with the winner's name.
class TreasureWin : public Component {
public:
	void OnStart() override;

	void Show(const Text &name, const MsgTreasureTask &task);

	Ref<LabelBase> textName;
	Ref<Image> head;
};

// The medals with the ranks, over the cannons.
class TreasureRank : public Component {
public:
	void OnStart() override;
	void SetRank(Position::RelativeSeat relativeSeat, int rank);
	void HideRank(Position::RelativeSeat relativeSeat);
	void HideAllRank();

	// The medals, one for each relative seat.
	SharedList<Ref<Node>> images;
	SharedList<Ref<LabelBase>> textRanks;
};
}
