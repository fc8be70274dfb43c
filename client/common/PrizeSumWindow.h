#pragma once

#include "MsgGiftItem.h"
#include "RollingNumber.h"
#include "WindowBase.h"

namespace Rivu {
// Tells line by line what luck has brought, and lets it fly to the wallet. Whoever leaves before that has it all the same.
class PrizeSumWindow : public WindowBase {
public:
	void OnStart() override;
	void OnBtnCollect();
	// For pages in scripts, after they have said what was paid.
	void TellRelic(int32_t itemId, int32_t percent) { relic = {itemId, percent}; }
	// All that has still to be told, at once.
	void OnBtnHurry();

	Ref<Node> btnCollect;
	// Where the sum is told, and the light over its last line.
	Ref<Node> go_result, mesh_light;
	// `hide` is how it goes.
	Ref<Animator> main_anim;
	// What a relic of the player has added.
	Ref<Lettering> textRelic;

protected:
	struct Line {
		Ref<RollingNumber> text;
		int64_t amount;
	};
	// What was paid waits for its show. The last line is the sum.
	void Keep(const Rewards &paid, const std::vector<Line> &lines);
	void TellSum();
	virtual void OnTold() {}

	std::optional<MsgArtifactAddition> relic;

private:
	void TellNext();
	void Offer();
	void Tell(size_t line, float seconds);

	bool isCollected = false;
	Rewards paid;
	std::vector<Line> lines;
	size_t told = 0;
};
}
