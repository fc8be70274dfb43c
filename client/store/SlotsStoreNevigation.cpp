/*
 * Measures how far an item stands from the left end of the content, turns this into a scroll
 * position from 0 to 1 and moves there in a tween.
 */
#include "SlotsStoreNevigation.h"

#include "client/View.h"

using namespace std;

namespace NS_SLOTS {
float SlotsStoreNevigation::Nevigate(Ref<Node> item) const
{
	const float range = scrollRect->content->WholeSize().x - scrollRect->node->WholeSize().x;
	// Content 1000 wide in a view of 400 has a range of 600, so an item at 300 gives 0.5. Content
	// that fits the view gives 0 instead of a division by zero.
	return range > 0 ? clamp(DistanceTo(item) / range, 0.f, 1.f) : 0;
}

void SlotsStoreNevigation::NevigateMove(Ref<Node> item)
{
	constexpr float SCROLL_SECONDS = 0.8f;
	Tween::Kill(scrolling);
	scrollRect->Stop();
	scrollRect->horizontal = false;
	scrolling = Tween::ScrollTo(scrollRect, {Nevigate(item), 0}, SCROLL_SECONDS);
	scrolling->Ease(EaseType::QuadOut)->OnDone({this, &SlotsStoreNevigation::OnArrived});
}

void SlotsStoreNevigation::LeaveRoomAfter(Ref<Node> lastLine)
{
	Ref<Node> content = scrollRect->content;
	// The new node brings one more spacing, so that is subtracted: distance 900, view 400, content
	// 1000 and spacing 10 give 290, and the range becomes 900.
	const float missing = DistanceTo(lastLine) + scrollRect->node->WholeSize().x - content->WholeSize().x - content->Get<Row>()->spacing;
	if(missing <= 0)
		return;
	NewNode("end", content)->size = {missing, 0};
	RebuildLayout(content);
}

void SlotsStoreNevigation::OnArrived()
{
	scrolling = nullptr;
	scrollRect->horizontal = true;
}

float SlotsStoreNevigation::DistanceTo(Ref<Node> item) const
{
	constexpr float MARGIN = 8;
	const Node &content = *scrollRect->content;
	// ToLocal counts from the pivot; adding the pivot's share of the width counts from the left
	// edge.
	return content.ToLocal(item->WorldCorners()[0]).x + content.pivot.x * content.WholeSize().x - MARGIN;
}

REFLECT(SlotsStoreNevigation, Component) { FIELDS(scrollRect); }
}
