/*
 * Fills a row of faces: the key from the first column, the rest by name.
 */
#include "PlayerTables.h"

using namespace std;

namespace Rivu::Config {
void ConfigExperssion::Read(const RowReader &in)
{
	in.ReadKey(expression_id);
	COLUMNS(in, expression_type, increase_othercharm, increase_owncharm, expression_cost, expression_icon, expression_text);
}
}
