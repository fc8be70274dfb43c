#include "TableDimmer.h"

#include "Painter.h"
#include "View.h"

namespace Rivu {
void TableDimmer::OnDraw(Painter &painter)
{
	painter.Now().shape = nullptr;
	painter.Now().mask = Painter::State().mask;
}

REFLECT(TableDimmer, Component) {}
}
