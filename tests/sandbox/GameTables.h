#pragma once

#include "client/tables/Config.h"

namespace Rivu {
// Reads the tables of the game itself, whatever other tests have read before.
struct GameTables : testing::Test {
	static void SetUpTestSuite() { Config::Init(); }
};
}
