/*
 * Writes the animation part of a placeholder's template as text. Clip names decide the movement,
 * and the methods that code expects a clip to call are attached to its end, so that what waits for
 * them goes on. PlayerLine does this for views; SkeletonLine gives a figure a looping movement for
 * each state.
 */
#include "PlaceholderClips.h"

#include "NameWords.h"
#include "PlaceholderNode.h"
#include "engine/anim/Animator.h"
#include "engine/anim/ClipPlayer.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr const char *STILL_CLIP = "New State";

	// `keys` goes into the clip as it is; `end` is the time at which the clip's calls are made.
	struct Movement {
		Text keys;
		Text end;
	};

	Movement MovementOf(const Text &clip)
	{
		// Words for hiding are tested first, so a clip called "show_close" shrinks away.
		if(NameWords::ContainsAny(clip, {"hide", "close"}))
			return {.keys = "anchor.scale: { 0: 1, 0.1: 1.06, 0.3: 0 }", .end = "0.3"};
		if(NameWords::ContainsAny(clip, {"show", "open"}))
			return {.keys = "anchor.scale: { 0: 0.2, 0.15: 1.1, 0.3: 1 }", .end = "0.3"};
		if(clip == STILL_CLIP || NameWords::ContainsAny(clip, {"wait", "idle"}))
			return {.keys = "anchor.scale: { 0: 1 }", .end = "0.3"};
		// Other clips move nothing but still last half a second, so their calls have a time to
		// happen.
		return {.keys = "length: 0.5", .end = "0.5"};
	}

	// The first clip starts by itself, so it must not hide the view. False when all of them do.
	bool PutVisibleFirst(vector<Text> &clips)
	{
		auto first = ranges::find_if(clips,
			[](const Text &clip) { return !NameWords::ContainsAny(clip, {"hide", "end", "close", "over"}); });
		if(first == clips.end())
			return false;
		// Moves the found clip to the front and keeps the order of the rest: hide, idle, show
		// becomes idle, hide, show.
		rotate(clips.begin(), first, first + 1);
		return true;
	}

	// The methods that each clip calls at its end. Adds the clips that are missing for it.
	map<Text, Text> CallsByClip(const PlaceholderNeeds &needs, vector<Text> &clips)
	{
		map<Text, Text> calls;
		for(const auto &[method, word] : needs.ClipCalls()) {
			auto clip = ranges::find_if(clips, [&](const Text &name) { return NameWords::ContainsAny(name, {word.c_str()}); });
			// No clip fits, so one is added at the end: for a view "Shop" and the word "close" it
			// is "Shop_close".
			if(clip == clips.end())
				clip = clips.insert(clip, word.empty() ? "play" : needs.info.name + "_" + word);
			Text &called = calls[*clip];
			// Several methods may share a clip; they are listed in one call, as "A, B".
			called += (called.empty() ? "" : ", ") + method;
		}
		return calls;
	}

	Text ViewClips(const PlaceholderNeeds &needs)
	{
		vector<Text> clips = needs.info.states;
		// Has to come before the reordering, because it may add clips.
		map<Text, Text> calls = CallsByClip(needs, clips);
		// With no clip at all, or only hiding ones, a still clip goes first, so the view stays
		// visible.
		if(!PutVisibleFirst(clips))
			clips.insert(clips.begin(), STILL_CLIP);

		Text listed;
		for(const Text &clip : clips) {
			const Movement movement = MovementOf(clip);
			listed += (listed.empty() ? "" : ", ") + TemplateText::Quoted(clip) + ": { " + movement.keys;
			if(calls.contains(clip))
				listed += ", events: { " + movement.end + ": [" + calls[clip] + "] }";
			listed += " }";
		}
		return "{ " + listed + " }";
	}
}

Text PlaceholderClips::PlayerLine(const PlaceholderNeeds &needs)
{
	// A view that refers to both players gets a ClipPlayer only.
	if(needs.RefersTo(ClassOf<ClipPlayer>()))
		return "ClipPlayer: " + ViewClips(needs);
	if(!needs.info.states.empty() || needs.RefersTo(ClassOf<Animator>()) || !needs.ClipCalls().empty())
		return "Animator: " + ViewClips(needs);
	return "";
}

Text PlaceholderClips::SkeletonLine(const PlaceholderInfo &info, const Text &picture)
{
	vector<Text> clips = info.states.empty() ? vector<Text>{"animation"} : info.states;
	// Taken before the reordering, so the figure starts with the first state of its description,
	// wherever that ends up in the list.
	const Text start = clips[0];
	PutVisibleFirst(clips);

	Text listed;
	for(const Text &clip : clips) {
		listed += (listed.empty() ? "" : ", ") + TemplateText::Quoted(clip) +
			": { loop: true, smooth: true, scale: { 0: 1, 0.5: 1.06, 1: 1 } }";
	}
	return "Skeleton: { sprite: " + picture + ", start: " + start + ", clips: { " + listed + " } }";
}
}
