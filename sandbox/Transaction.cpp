#include "Transaction.h"

using namespace std;

namespace Rivu {
void Transaction::Add(Transaction part)
{
	ranges::move(part.messages, back_inserter(messages));
	// Where both have kept a feature, this one knows its older state.
	kept.merge(part.kept);
}

void Transaction::Undo()
{
	for(auto &[type, before] : kept) {
		if(before.restore)
			before.restore();
		features[type] = before.feature;
	}
	account.Restore(stateBefore);
}
}
