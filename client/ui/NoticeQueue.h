#pragma once

#include "Component.h"

namespace Rivu {
// The queue of all that shows itself without having been asked for: windows, ribbons, toasts, hints, news. One thing at a time,
// the lower ranks first. Shows, prizes that are being read and open windows come before all of them; what has become late is
// not told any more. What answers a tap never comes here.
class NoticeQueue : public Component {
public:
	// AT_ONCE waits for no number that is still being read.
	enum Rank { AT_ONCE = -1, REWARD = 0, THREE_DAY_GIFT = 1, SIGN_IN = 2, LEVEL_UP = 10, RESULT = 20, ARRIVAL = 30, OFFER = 40, NEWS = 50, HINT = 60 };
	static constexpr float ALWAYS = std::numeric_limits<float>::infinity();
	// The place that every scene has: the whole screen. The others are nodes with a NoticePlace; what a scene has no place
	// for is not told there.
	static constexpr const char *WINDOW = "window";

	// Shows it there. None when it is no longer so: waiting makes news stale.
	using Teller = std::function<Ref<Node>(Ref<Node> place)>;
	// It is worth telling for so many seconds.
	static void Tell(const Text &place, int rank, float worth, Teller tell);
	static void Tell(const Text &place, int rank, float worth, const Text &bundleName, const Text &templateName);
	// A few words, in the place "words".
	static void Say(int rank, float worth, const Text &words, std::function<bool()> isStillSo = nullptr);

	// What is ready, and holds what was paid, until it has been seen.
	static void Bring(const Text &place, int rank, Ref<Node> ready);

	// All wait while that is there; windows alone, of that rank and after it, wait for a player who is busy.
	static void WaitFor(Ref<Node> show);
	static void WaitWhile(Ref<Node> node, std::function<bool()> isBusy, int rank = REWARD);
	// The next one waits for an answer, but no longer than that. 0 when there is none to wait for.
	static void WaitForAnswer(float seconds);
	// Whether nothing is open, told, played or awaited.
	static bool IsQuiet();
	// Whether anything plays that all wait for.
	static bool IsShowOn();
	// The same, or the player is busy with what no window of that rank may cover.
	static bool IsPlaying(int rank = REWARD);
	static bool IsWindowOpen();
	// The first window that waits comes now, whatever is open.
	static void OpenNext();

	void OnFrame() override;

private:
	struct News {
		Text place;
		int rank;
		double until;
		Teller tell;
	};
	struct Busy {
		Ref<Node> node;
		std::function<bool()> isSo;
		int rank;
	};

	static Ref<NoticeQueue> Inst();
	bool IsBusy(int rank);
	// He has just come, and may be reaching for a button.
	bool IsLookingRound() const;
	// Whether this is the moment for it.
	bool CanTell(const News &news, bool isQuiet);
	void Tell(std::deque<News>::iterator news);

	std::deque<News> queue;
	std::vector<Ref<Node>> shows;
	std::vector<Busy> busy;
	// What asks for attention now.
	Ref<Node> told;
	// Since when it has been quiet, how long an answer is waited for, and when there was something to see last.
	double quietSince = 0, waitsUntil = 0, lastSeen = -1e9;
	// When the player has pressed, and when something was open last that he had opened so.
	double lastPress = -1e9, hisWindow = -1e9;
	bool isOpen = false, isOurs = false, isHis = false;
	void WatchWindows();
};

// Where something is told; its node's name is the place's. When that is hidden, because something else needs the room, what is
// told there goes.
class NoticePlace : public Component {
public:
	void OnCreate() override;
	void OnDisable() override { Clear(); }
	void OnDestroy() override;
	// What is told there goes.
	void Clear();

	static Ref<NoticePlace> Named(const Text &name);
	// Nothing is told there, nor in a place that touches it.
	virtual bool IsFree() const;

	// What runs there asks for nothing: it comes beside what else is told.
	bool isAside = false;
	Ref<Node> told;

private:
	static inline std::vector<Ref<NoticePlace>> places;
};

// A toast in the place "words".
class Toast : public Component {
public:
	void Say(const Text &words);
	void OnFrame() override;

	// It goes when that has changed.
	std::function<bool()> isStillSo;
	Ref<Lettering> text;
	float seconds = 4;
};
}
