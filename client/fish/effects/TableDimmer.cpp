#include "TableDimmer.h"

#include "View.h"

namespace Rivu { REFLECT(TableDimmer, Component) {} }
