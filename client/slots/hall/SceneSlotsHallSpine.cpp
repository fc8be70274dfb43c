/*
 * Builds the row of machine cells in the hall and fits it to the screen. ShowMachines runs at the
 * start and after each new list, and rebuilds the cells only if their look has changed. OnLayout
 * sets scale, size and position first and calls AlignEnd last, because the margin depends on the
 * width that results.
 */
#include "SceneSlotsHallSpine.h"

#include "SlotsGameCell.h"
#include "client/View.h"
#include "client/ui/docks/Dock.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	bool HasSideButtons()
	{
		if(!DockManager::inst)
			return false;
		// The places exist even when empty, so what counts is whether one of them has a child.
		for(Ref<Node> slot : DockManager::inst->left) {
			if(slot->ChildCount())
				return true;
		}
		return false;
	}
}

void SceneSlotsHallSpine::OnStart()
{
	Asset::LoadPrefab(fishEntrance, "slots_entrance", "fishEnter");
	Asset::LoadPrefab(lineNode, "slots_entrance", "split_line");
	ShowMachines();
}

void SceneSlotsHallSpine::OnLayout()
{
	constexpr float USUAL_HEIGHT = 640;
	constexpr float MAX_SCALE = 1.2f;
	// As wide as the column of side buttons.
	constexpr float BUTTONS_WIDTH = 60;
	const Vec2 screen = node->Parent()->WholeSize();
	// The scale grows half as fast as the height: 640 or less gives 1, 768 gives (1.2 + 1) / 2 =
	// 1.1, and from 896 on it stays at 1.2.
	const float scale = clamp((screen.y / USUAL_HEIGHT + 1) / 2, 1.f, MAX_SCALE);
	const float freeWidth = HasSideButtons() ? 0 : BUTTONS_WIDTH;
	node->localScale = {scale, scale, 1};
	node->size = screen * (1 / scale - 1) + Vec2{freeWidth, 0};
	node->localPos.x = -freeWidth * scale / 2;
	AlignEnd();
}

// A swipe to the end, too, leaves a whole machine beside the entrance.
void SceneSlotsHallSpine::AlignEnd()
{
	const Ref<Node> content = slotGames ? slotGames->content : nullptr;
	const Ref<SizeFitter> fitter = content ? content->Get<SizeFitter>() : nullptr;
	// Without a fitter there is no margin to set, and a step of 0 would be a divisor below.
	if(!fitter || slotGames->step <= 0)
		return;
	const float width = content->size.x - 2 * fitter->margin.x;
	const float hidden = max(width - slotGames->node->BoxWithoutNotch().Width(), 0.f);
	// The hidden width is rounded up to whole steps and the rest is split between both margins:
	// with a step of 200 and 450 hidden, 600 - 450 = 150 makes 75 on each side. The old margins
	// were taken off the width above, so a repeated layout gives the same result.
	fitter->margin.x = (ceil(hidden / slotGames->step) * slotGames->step - hidden) / 2;
}

void SceneSlotsHallSpine::ShowMachines()
{
	const vector<SlotMachine> &machines = SlotMachinesModel::Inst().slot_machines();
	Ref<Node> content = slotGames->content;
	// Lengths and order are compared too, so an added, removed or moved machine leads to the
	// rebuild below.
	if(ranges::equal(shownMachines, machines, &SlotMachine::LooksLike)) {
		// The jackpots depend on the player's last bet.
		for(int i = 0; i < content->ChildCount(); ++i)
			content->Child(i)->Get<SlotsGameCell>()->ShowJackpots(machines.at(i));
		return;
	}

	shownMachines = machines;
	DestroyChildren(content);
	for(int i = 0; i < ssize(machines); ++i) {
		if(Ref<SlotsGameCell> cell = Asset::LoadPrefab<SlotsGameCell>(content, "slots_entrance", "SlotCell"))
			cell->SetGameInfo(i);
	}
}

REFLECT(SceneSlotsHallSpine, Component)
{
	FIELDS(slotGames, fishEntrance, lineNode);
	// Each login brings a new list.
	ON_EVENT("login_finish", ShowMachines);
}
}
