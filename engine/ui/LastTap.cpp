#include "LastTap.h"

#include "HookCalls.h"
#include "Touch.h"

using namespace std;

namespace Engine {
namespace {
	struct {
		double time = Time::NEVER;
		Vec2 pos;
		Ref<Node> node;
		// When the player has had time to read the node's new price.
		double readTime = Time::NEVER;
	} last;

	bool Costs(Ref<Node> node)
	{
		return AnyHook<ClickHook>(node, [](const ClickHook &hook) { return hook.Costs(); });
	}
}

void LastTap::Note(Vec2 pos, Ref<Node> clicked) { last = {.time = Time::GameTime(), .pos = pos, .node = clicked}; }
Ref<Node> LastTap::Clicked() { return last.node; }
bool LastTap::WasOn(Ref<Node> node) { return node && node == last.node && last.time == Time::GameTime(); }

bool LastTap::IsTooRecentFor(Ref<Node> costly, Vec2 pixel)
{
	constexpr double PAUSE_SECONDS = 1;
	if(!Costs(costly))
		return false;

	// The player goes on tapping a button that he knows, and only has to read its new price.
	if(costly == last.node)
		return Time::GameTime() < last.readTime;
	// After a pause he has seen what stands there.
	if(Time::GameTime() >= last.time + PAUSE_SECONDS)
		return false;
	// He taps the same place again, or anywhere on the same large thing, such as a background.
	const bool isSamePlace = (pixel - last.pos).Length() < Touch::FingerWidth(1);
	return isSamePlace || Touch::IsOn(last.node, pixel);
}

void LastTap::OnMeaningChanged() { last.node = nullptr; }

void LastTap::OnPriceChanged()
{
	constexpr double READING_SECONDS = 0.5;
	last.readTime = Time::GameTime() + READING_SECONDS;
}
}
