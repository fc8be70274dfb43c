/*
 * Builds the pay table at the start: each entry of pays gets a copy of the template cell, a place
 * in a centred grid, its payouts as text and, if the reels are found, its symbol.
 */
#include "SlotsPayTable.h"

#include "ReelSymbol.h"
#include "SlotsController.h"
#include "View.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	constexpr int ROWS = 3;
	constexpr float WIDTH = 750, ROW_HEIGHT = 96;
	// The vertical centre of the space below the title.
	constexpr float CENTRE_Y = -20;
}

// Copies the symbols from the machine's own reels.
void SlotsPayTable::OnStart()
{
	Ref<Node> reels = FindByName("reels");
	Ref<SlotsController> machine = reels ? reels->Get<SlotsController>() : nullptr;
	// At least 3 columns, and enough to keep to ROWS rows: 10 entries give (10 + 2) / 3 = 4.
	int columns = max((pays.Size() + ROWS - 1) / ROWS, 3);
	float wide = WIDTH / float(columns), rows = ceil(float(pays.Size()) / float(columns));
	for(int i = 0; i < pays.Size(); ++i) {
		istringstream words(pays.At(i));
		int code = 0;
		words >> code;
		Text told, times;
		// After the code come the payouts for 3 symbols, 4 and so on. Each goes above the one
		// before: "5 10 20" puts "4  x20" over "3  x10".
		for(int count = 3; words >> times; ++count)
			told = to_string(count) + "  x" + times + (told.empty() ? "" : "\n") + told;
		Ref<Node> shown = Instantiate(place, place->Parent());
		// Centred around 0: with 4 columns of 187.5, the first stands at 187.5 * (0 - 1.5) =
		// -281.25.
		shown->localPos = {
			wide * (float(i % columns) - float(columns - 1) / 2), CENTRE_Y + ROW_HEIGHT * ((rows - 1) / 2 - float(i / columns)), 0};
		shown->Find("text")->Get<LabelBase>()->text = told;
		if(!machine)
			continue;
		Ref<Node> symbol = Instantiate(machine->SymbolTemplate, shown->Find("symbol"));
		symbol->localPos = {};
		symbol->SetActive(true);
		// A tall symbol shows its middle part.
		symbol->Get<ReelSymbol>()->Refresh({code, code == MachineModel::Current().Tall() ? 1 : -1});
	}
	place->SetActive(false);
}

REFLECT(SlotsPayTable, Component) { FIELDS(pays, place); }
}
