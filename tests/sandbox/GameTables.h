#pragma once

#include "client/tables/Config.h"
#include "engine/system/Paths.h"

namespace Rivu {
// Reads the tables of the game itself, whatever other tests have read before.
struct GameTables : testing::Test {
	static void SetUpTestSuite()
	{
		Paths::SetPackaged(Paths::Root() + "content/");
		Config::Init();
	}
};
}
