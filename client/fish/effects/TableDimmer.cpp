#include "TableDimmer.h"

#include "client/View.h"
#include "engine/render/Painter.h"

namespace Rivu {
void TableScenery::OnDraw(Painter &painter)
{
	painter.Current().shape = nullptr;
	painter.Current().mask = Painter::State().mask;
}

REFLECT(TableScenery, Component) {}
REFLECT(TableDimmer, TableScenery) {}
}
