/*
 * Fits a quest stage's machine into a small card: the machine is looked up by its number, handed
 * to the base class, and its name label resized, while the loading text follows the download.
 */
#include "FortuneQuestGameItem.h"

#include "client/View.h"

using namespace std;

namespace NS_SLOTS {
void FortuneQuestGameItem::SetGameInfo(int id)
{
	constexpr Vec2 NAME_SIZE{182, 72};
	constexpr float NAME_OFFSET_Y = -12, NAME_FONT_SIZE = 30;
	const vector<SlotMachine> &machines = SlotMachinesModel::Inst().slot_machines();
	// slot_id is text, hence the conversion. A number missing from the list hides the whole card.
	auto machine = ranges::find(machines, to_string(id), &SlotMachine::slot_id);
	if(machine == machines.end())
		return node->SetActive(false);
	SetMachine(*machine);

	// The small card shows the name in two lines.
	Ref<Node> shown = ShowFace(face);
	Ref<Node> name = shown ? shown->Find("name") : nullptr;
	if(name) {
		name->SetWholeSize(NAME_SIZE);
		name->localPos.y += NAME_OFFSET_Y;
		name->Get<Label>()->fontSize = NAME_FONT_SIZE;
		name->Get<Label>()->wrap = true;
	}

	ShowSync();
}

void FortuneQuestGameItem::ShowSync()
{
	loadingDesc->node->SetActive(IsSyncing());
	// The cast cuts off decimals: 0.375 shows 37%, and 0.999 still 99%.
	if(IsSyncing())
		loadingDesc->text = Config::Str("正在加载资源") + " " + to_string(int(syncInfo->percent() * 100)) + "%";
}

REFLECT(FortuneQuestGameItem, MachineButton) { FIELDS(face, loadingDesc); }
}
