#pragma once

#include "Component.h"

namespace Rivu {
// What wants to open by itself: offers, results, news, whatever the player did not ask for. The next one comes when nothing
// is open and nothing flies, the more important ones first, so no window has to know of it. A queue goes with its scene.
class PopUpQueue : public Component {
public:
	enum Rank { REWARD = 0, THREE_DAY_GIFT = 1, SIGN_IN = 2, LEVEL_UP = 10, RESULT = 20, ARRIVAL = 30, OFFER = 40, NEWS = 50 };

	// It opens a window, or finds that there is nothing to show. Those of one rank keep their order.
	static void Add(int rank, std::function<void()> open) { Enqueue({rank, 0, std::move(open)}); }
	// It asks the server for what opens one. The next one waits for the answer, but no longer than that.
	static void Ask(int rank, std::function<void()> ask, float patience = 5) { Enqueue({rank, patience, std::move(ask)}); }
	// For the windows that have a rank of their own.
	static void Show(const Text &bundleName, const Text &templateName);
	// The answer had nothing to show.
	static void ContinuePopTask();
	// What waits now comes now, whatever is open.
	static void StartPopTask();

	// Nothing opens by itself while that is there.
	static void WaitFor(Ref<Node> show);
	// Whether nothing is open, flies or waits for an answer.
	static bool IsQuiet();

	void OnFrame() override;

private:
	struct PopWinInfo {
		int prority;
		float patience;
		std::function<void()> open;
	};

	static Ref<PopUpQueue> Inst();
	static void Enqueue(PopWinInfo next);
	static bool IsOpen();
	void Next();

	static inline const std::map<Text, int> popPrority{{"3day_gift", THREE_DAY_GIFT}, {"sign_in", SIGN_IN}};
	std::deque<PopWinInfo> popWinList;
	std::vector<Ref<Node>> shows;
	// Since when it has been quiet, and how long an answer is waited for.
	double quietSince = 0, waitsUntil = 0;
};
}
