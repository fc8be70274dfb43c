/*
 * Spreads the buttons of the lobby's two side columns so that the gap between neighbours is equal,
 * however tall their names are. Init measures both columns from their slots before anything moves
 * them. When LayOutIfDue reports a new layout, OnLateFrame lets one frame pass and then shifts the
 * occupied slots.
 */
#include "DockManagerLobby.h"

#include "engine/ui/Label.h"

using namespace std;

namespace Rivu {
namespace {
	float HeightOverMiddle(const Node &button)
	{
		// Small buttons count as 32 at least: one that is 50 high at scale 1 would give 25 and
		// gets 32.
		constexpr float MIN_HEIGHT = 32;
		return max(button.size.y / 2 * button.localScale.y, MIN_HEIGHT);
	}

	// The distance from a button's middle down to the end of its name or its countdown.
	float DepthBelowMiddle(const Node &button)
	{
		float depth = HeightOverMiddle(button);
		for(const char *name : {"text", "name", "time", "amount", "button/text"}) {
			const Ref<Node> part = button.Find(name);
			if(!part || !part->IsActive())
				continue;
			const Ref<Label> label = part->Get<Label>();
			const float height = label ? label->PreferredHeight() : part->size.y;
			// Text runs down from the top of its box. A label 40 high in a box of 20 at y -50 ends
			// at 40 - 10 + 50 = 80 below the middle.
			depth = max(depth, (height - part->size.y / 2 - part->localPos.y) * button.localScale.y);
		}
		return depth;
	}
}

void DockManagerLobby::OnShowLeftMenu(bool isShown)
{
	for(Ref<Node> slot : left)
		slot->SetActive(!isShown);
}

void DockManagerLobby::OnLateFrame()
{
	// Waits for a frame, until removed buttons have left their places.
	if(isSpreadDue) {
		SpreadColumn(left, leftHeight);
		SpreadColumn(right, rightHeight);
	}
	isSpreadDue = LayOutIfDue();
}

void DockManagerLobby::Init()
{
	auto height = [](const SharedList<Ref<Node>> &slots) {
		return slots.IsEmpty() ? 0 : slots.At(0)->localPos.y - slots.At(slots.Size() - 1)->localPos.y;
	};
	leftHeight = height(left);
	rightHeight = height(right);
	AddDocks("lobby");
	DockManager::Init();
	RefreshSoon();
}

void DockManagerLobby::SpreadColumn(const SharedList<Ref<Node>> &slots, float height)
{
	constexpr float MAX_GAP = 12;
	vector<Ref<Node>> occupied;
	for(Ref<Node> slot : slots) {
		if(slot->ChildCount())
			occupied.push_back(slot);
	}
	if(occupied.size() < 2)
		return;

	auto touchingDistance = [&](size_t i) {
		return DepthBelowMiddle(*occupied[i - 1]->Child(0)) + HeightOverMiddle(*occupied[i]->Child(0));
	};
	float freeHeight = height;
	for(size_t i = 1; i < occupied.size(); ++i)
		freeHeight -= touchingDistance(i);
	// With a height of 300 and touching distances of 90 and 100, 110 is left for two gaps: 55
	// each, cut to 12. In a crowded column the gap turns negative and the overlap is shared
	// evenly.
	const float gap = min(freeHeight / float(occupied.size() - 1), MAX_GAP);
	// From the top down, as each slot hangs from the one above it, already moved. The first
	// occupied slot stays.
	for(size_t i = 1; i < occupied.size(); ++i)
		occupied[i]->localPos.y = occupied[i - 1]->localPos.y - touchingDistance(i) - gap;
}

REFLECT(DockManagerLobby, DockManager) { ON_EVENT("evt_show_lobby_left_menu", OnShowLeftMenu); }
}
