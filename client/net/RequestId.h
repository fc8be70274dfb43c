#pragma once

namespace Rivu {
// The number of a request, in the order of sending; 0 for none.
using RequestId = int;
}
