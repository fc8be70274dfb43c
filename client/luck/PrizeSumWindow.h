#pragma once

#include "client/messages/paid/MsgArtifactAddition.h"
#include "client/messages/paid/MsgGiftItem.h"
#include "client/ui/widgets/CountUpLabel.h"
#include "client/ui/windows/WindowBase.h"

namespace Rivu {
// Counts up a prize line by line, then lets it fly to the wallet. A player who leaves early gets the prize all the same.
class PrizeSumWindow : public WindowBase {
public:
	struct Line {
		Ref<CountUpLabel> text;
		int64_t amount;
	};

	void OnStart() override;
	void OnBtnCollect() { Collect(); }
	// The relic that has added to the prize, for windows of scripts.
	void SetRelic(int itemId, int percent) { relic = {itemId, percent}; }
	// Shows all remaining lines at once.
	void OnBtnSkip();

	Ref<Node> btnCollect;
	// The panel with the sum.
	Ref<Node> go_result;
	// The light over the panel's last line.
	Ref<Node> mesh_light;
	// The clip `hide` closes the window.
	Ref<Animator> main_anim;
	// The relic's share of the prize.
	Ref<LabelBase> textRelic;

protected:
	// Holds the prize back until the window has shown it. The last line is the sum.
	void HoldPrize(const Rewards &content, const std::vector<Line> &sumLines);
	void CountUpLines();
	virtual void OnCountUp() {}
	// Sends the prize to the wallet, and closes the window.
	void Collect();

	std::optional<MsgArtifactAddition> relic;

private:
	void ShowNextLine();
	void ShowCollectButton();
	void ShowLine(size_t line, float seconds);

	// COUNTING shows the lines one after the other, COUNTED the button to collect their sum.
	enum { OPENING, COUNTING, COUNTED, COLLECTED } stage = OPENING;
	Rewards prize;
	std::vector<Line> lines;
	size_t shownLines = 0;
};
}
