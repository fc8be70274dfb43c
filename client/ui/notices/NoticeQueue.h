#pragma once

#include "WindowOpener.h"
#include "client/ui/tips/NoticePlace.h"

namespace Rivu {
// The queue of all notices that the player did not ask for: windows, ribbons, toasts, hints, news. They show one at a time,
// lower ranks first, after all animations, prizes and open windows. Expired notices are dropped.
// Responses to a tap don't belong here.
class NoticeQueue : public Component {
public:
	// AT_ONCE does not wait until the player has read the previous notice.
	enum Rank {
		AT_ONCE = -1,
		REWARD = 0,
		GREETING = 1,
		HALL_GREETING = 2,
		LEVEL_UP = 10,
		RESULT = 20,
		ARRIVAL = 30,
		OFFER = 40,
		NEWS = 50,
		HINT = 60
	};

	static constexpr float ALWAYS = std::numeric_limits<float>::infinity();

	// For windows, PopUpQueue has a shorter way. Creates the notice at that place. Returns null when the notice is outdated by then.
	using Opener = std::function<Ref<Node>(Ref<Node> parent)>;
	// The notice expires after `lifetime` seconds.
	static void Add(const Text &placeName, Rank rank, float lifetime, Opener open);
	static void Add(const Text &placeName, Rank rank, float lifetime, const Text &bundleName, const Text &templateName);
	// A short text. `onShown` gets its box, and may move it elsewhere.
	static void AddText(Rank rank, float lifetime, const Text &text, std::function<bool()> isStillTrue = nullptr,
		std::function<void(Ref<Node>)> onShown = nullptr);

	// Shows a finished node, which keeps its prizes until the player has seen it.
	static void AddNode(const Text &placeName, Rank rank, Ref<Node> notice);

	// Holds back all notices while `show` is live.
	static void BlockWhileShown(Ref<Node> show);
	// Holds back notices of this rank and of those after it while the player is busy.
	static void BlockWhileBusy(Ref<Node> node, std::function<bool()> isBusy, Rank rank = REWARD);
	// Holds back the next notice, at most for these seconds: something comes first, such as the window of an answer.
	static void WaitForWindow(float maxSeconds);
	// Ends that wait: nothing comes.
	static void StopWaiting();
	// Whether no window, notice or animation is on the screen, and no answer is awaited.
	static bool IsQuiet();
	// Whether an animation plays that all notices wait for.
	static bool IsShowRunning();
	// Whether such an animation plays, or the player is busy with something that no window of that rank may cover.
	static bool IsPlayerBusy(Rank rank = REWARD);
	static bool IsWindowOpen();
	// Opens the first waiting window now, whatever else is open.
	static void OpenNext();
	// Call this when the player enters a scene.
	static void MarkArrival() { sceneStartTime = Time::GameTime(); }

	void OnFrame() override;

private:
	struct Notice {
		Text placeName;
		Rank rank;
		double endTime;
		Opener open;
		bool IsWindow() const { return placeName == NoticePlace::WINDOW; }
	};

	// Something that keeps the player busy while its node exists and `isBusy` is true.
	struct Occupation {
		Ref<Node> node;
		std::function<bool()> isBusy;
		Rank rank;
	};

	static Ref<NoticeQueue> Inst();
	// Treats windows opened since then like notices, which the player did not ask for.
	void MarkUnasked(double openedSince);
	void WatchScreen();
	void DropOutdated();
	// The player is new in the scene, and may be reaching for a button.
	bool IsLookingAround() const;
	// Whether the screen has been quiet for the pause between two notices.
	bool IsPauseOver() const;
	// Whether the notice can show now.
	bool CanShow(const Notice &notice) const;
	void ShowNow(std::deque<Notice>::iterator next);

	// When the player entered this scene, which may be before its queue exists.
	static inline double sceneStartTime = Time::NEVER;

	std::deque<Notice> queue;
	// The shows that all notices wait for.
	std::vector<Ref<Node>> shows;
	std::vector<Occupation> occupations;
	// The notice on the screen.
	Ref<Node> current;
	// When the screen last became quiet, in game time as all times here.
	double quietStartTime = 0;
	// When WaitForWindow holds back notices no longer.
	double waitEndTime = 0;
	// When anything was last on the screen.
	double lastShowTime = Time::NEVER;
	WindowOpener windowOpener;
};
}
