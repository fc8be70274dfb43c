// The slots use the names of the whole game without a prefix.
#pragma once

namespace Rivu {}

namespace NS_SLOTS {
using namespace Rivu;
}
