#include "SlotsPayTable.h"

#include "ReelSymbol.h"
#include "SlotsController.h"
#include "View.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	constexpr int COLUMNS = 3;
	constexpr float WIDE = 250, TALL = 88;
}

// The symbols are those of the machine's own reels.
void SlotsPayTable::OnStart()
{
	Ref<Node> reels = FindByName("reels");
	Ref<SlotsController> machine = reels ? reels->Get<SlotsController>() : nullptr;
	float rows = ceil(float(pays.Size()) / COLUMNS);
	for(int i = 0; i < pays.Size(); ++i) {
		istringstream words(pays.At(i));
		int code = 0;
		words >> code;
		Text told, times;
		for(int count = 3; words >> times; ++count)
			told = to_string(count) + "  x" + times + (told.empty() ? "" : "\n") + told;
		Ref<Node> shown = Instantiate(place, place->Parent());
		shown->localPos = {WIDE * float(i % COLUMNS - 1), TALL * ((rows - 1) / 2 - float(i / COLUMNS)), 0};
		shown->Find("text")->Get<Lettering>()->text = told;
		if(!machine)
			continue;
		Ref<Node> symbol = Instantiate(machine->SymbolTemplate, shown->Find("symbol"));
		symbol->localPos = {};
		symbol->SetActive(true);
		// Of a tall one its middle.
		symbol->Get<ReelSymbol>()->Refresh({code, code == MachineModel::Playing().Tall() ? 1 : -1});
	}
	place->SetActive(false);
}

REFLECT(SlotsPayTable, Component) { FIELDS(pays, place); }
}
