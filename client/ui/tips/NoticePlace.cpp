/*
 * Keeps the places in one shared list, which each enters on creation and leaves on destruction, so
 * that a name or an overlap is looked up there. A place has at most one notice, and Clear empties
 * the field before it destroys the node.
 */
#include "NoticePlace.h"

#include "TimedNotice.h"
#include "client/View.h"

using namespace std;

namespace Rivu {
Ref<NoticePlace> NoticePlace::ByName(const Text &name)
{
	auto place = ranges::find(places, name, [](const Ref<NoticePlace> &other) { return other->node->name; });
	return place == places.end() ? nullptr : *place;
}

bool NoticePlace::HasNotice(const Text &name)
{
	const Ref<NoticePlace> place = ByName(name);
	return place && place->notice;
}

void NoticePlace::OnCreate() { places.push_back(this); }

void NoticePlace::OnDisable()
{
	// A notice with a TimedNotice stays: its timer lets the player read it anew when the place
	// returns.
	if(notice && !notice->Get<TimedNotice>())
		Clear();
}

void NoticePlace::OnDestroy() { erase(places, Ref<NoticePlace>(this)); }

void NoticePlace::Clear()
{
	if(notice)
		Destroy(exchange(notice, nullptr));
}

bool NoticePlace::IsFree() const
{
	// The list holds this place too, so its own notice also makes it taken.
	return node->IsLive() && ranges::none_of(places, [area = node->WorldRect()](const Ref<NoticePlace> &other) {
		return other->notice && other->notice->IsLive() && area.Overlaps(other->node->WorldRect());
	});
}

REFLECT(NoticePlace, Component) { FIELDS(showsBesideOthers); }
}
