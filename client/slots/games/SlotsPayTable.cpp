/*
 * Fills a page of the rules with a centred grid, one entry for each element of `pays`. An entry is
 * a copy of the template with the payouts as text. If the scene has a machine, the symbol is drawn
 * from that machine's own symbol template.
 */
#include "SlotsPayTable.h"

#include "ReelSymbol.h"
#include "client/View.h"
#include "client/slots/reels/SlotsController.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	constexpr int ROWS = 3, MIN_COLUMNS = 3;
	constexpr float PAGE_WIDTH = 756, ROW_HEIGHT = 104, SPACING = 6;
	// The vertical centre of the space below the title.
	constexpr float CENTRE_Y = -30;

	struct Payout {
		int code = 0;
		// A line for each number of symbols, the highest first.
		Text text;
	};

	// "1001 1.2 4 15" gives the code 1001 and the lines "5  x15", "4  x4" and "3  x1.2", as each
	// new line goes in front of the earlier ones.
	Payout ReadPayout(const Text &pays)
	{
		istringstream words(pays);
		Payout payout;
		words >> payout.code;
		Text multiple;
		for(int count = 3; words >> multiple; ++count)
			payout.text = to_string(count) + "  x" + multiple + (payout.text.empty() ? "" : "\n") + payout.text;
		return payout;
	}
}

// Copies the symbols from the machine's own reels.
void SlotsPayTable::OnStart()
{
	Ref<Node> reels = FindByName("reels");
	Ref<SlotsController> machine = reels ? reels->Get<SlotsController>() : nullptr;
	// Rounds up, so that at most ROWS rows are needed: 10 entries give 4 columns, while 7 give 3.
	const int columns = max((pays.Size() + ROWS - 1) / ROWS, MIN_COLUMNS);
	const float columnWidth = PAGE_WIDTH / float(columns);
	const float rows = ceil(float(pays.Size()) / float(columns));

	for(int i = 0; i < pays.Size(); ++i) {
		const Payout payout = ReadPayout(pays.At(i));
		Ref<Node> row = Instantiate(entry, entry->Parent());
		// Counted from the middle of the page: with three columns of 252, x is -252, 0 and 252.
		const float x = columnWidth * (float(i % columns) - float(columns - 1) / 2);
		const float y = CENTRE_Y + ROW_HEIGHT * ((rows - 1) / 2 - float(i / columns));
		row->localPos = {x, y, 0};
		row->size = {columnWidth - SPACING, ROW_HEIGHT - SPACING};
		row->Find("text")->Get<LabelBase>()->text = payout.text;
		if(!machine)
			continue;

		Ref<Node> symbol = Instantiate(machine->SymbolTemplate, row->Find("symbol"));
		symbol->localPos = {};
		symbol->SetActive(true);
		MachineModel::CellView view{payout.code};
		// A tall symbol shows its middle part.
		if(payout.code == MachineModel::Current().TallCode())
			view.tallPart = 1;
		symbol->Get<ReelSymbol>()->Refresh(view);
	}

	entry->SetActive(false);
}

REFLECT(SlotsPayTable, Component) { FIELDS(pays, entry); }
}
