#pragma once

#include "SourceSearch.h"
#include "client/core/Witness.h"
#include "engine/scene/Component.h"

namespace Rivu {
// What the player's last press has called, requested and been answered, and who has heard of it: told when the next step fails.
class ActionTrace : Witness {
public:
	ActionTrace() { current = this; }
	~ActionTrace();

	// Whether it is a button that nobody hears yet: scripts and classes give it its onClick some time after it shows.
	static bool IsDeaf(Ref<Node> pressed);
	// Forgets what was before.
	void BeginPress(Ref<Node> pressed);
	// Call this in each frame: notes the uppermost window, which may be gone when a step fails.
	void Inspect();
	// A few lines with their places in the sources: the press, its answer, and what follows from them.
	Text Describe() const;

private:
	struct Event {
		Text name;
		std::set<const Class *> receivers{};
		bool isHeardByModels = false;

		bool IsHeardBy(const SourceSearch::Listener &listener) const;
		bool IsHeard() const { return isHeardByModels || !receivers.empty(); }
	};

	struct Line {
		Text text;
		// Whether the event comes from a source that the press or its answer has run.
		bool isClose;
	};

	void OnRequest(const Text &request) override;
	void OnMessage(const Text &key, const Json &document) override;
	void OnEvent(const Text &event, const Shared *receiver) override;

	Text DescribeRequest(const Text &request) const;
	// `before` are the lines that are told already.
	static std::vector<Line> DescribeEvent(const Event &event, const Text &before);

	// The methods that the pressed button calls, as class and name.
	std::vector<std::pair<Text, Text>> called;
	// The requests that the tap itself has sent.
	std::vector<Text> requests;
	bool wasPressed = false;
	// The pressed button that nobody has heard; else empty.
	Text deaf;
	// The codes of the answers; a good one has 0 or none.
	std::map<Text, Text> answers;
	std::vector<Event> events;
	// The windows that were there before, and what the player has read since in others.
	std::set<Text> windowsBefore;
	std::map<Text, Text> windows;
};
}
