#include "tests/trials/ReleaseTrial.h"

#include "client/downloads/Res.h"
#include "tests/walks/Walk.h"

using namespace std;
using namespace Rivu;

namespace {
// All content is in the program, as players have it.
struct Releases : testing::Test {
	~Releases() override
	{
		Res::UsePackagedContent();
		Paths::SetPackaged(before);
		Asset::ReleaseAll();
	}

	const Text packed = Paths::Root() + "build/content/", before = Paths::Root() + "content/";
	Stage stage;
	ReleaseTrial trial{packed};
};
}

// One bundle of each kind: shared pieces, symbols, texts, scenes, pictures, a film. `bench/releases.cpp` tries all bundles.
TEST_F(Releases, ShowInInstalledGamesWhatFreshOnesShow)
{
	for(const char *bundle : {"slots_common_reward_template", "piggybank_prefab_cell", "config", "scenes", "atlas_icon", "opening.mp4"})
		EXPECT_EQ(trial.Try(bundle), "");
}

TEST_F(Releases, WithABrokenLoginLockNobodyOut)
{
	Walk walk(stage, testing::TempDir());
	auto runSteps = [&](const Text &steps) {
		istringstream in(steps);
		EXPECT_EQ(walk.Run(in, "release"), "");
	};

	Paths::SetPackaged(packed);
	runSteps("start\nwait text Guest\ntap Guest\nwait event evt_lobby_arrival");

	for(const char *broken : {"slots_login", "scenes"}) {
		SCOPED_TRACE(broken);
		walk.HostFolder() = trial.MakeRelease("broken", {{broken, 0}});
		runSteps("start again\nwait 3s");
		EXPECT_NE(ActiveScene(), "lobby");
		// The host withdraws the broken release, except for the one with broken scenes.
		if(Text(broken) != "scenes")
			walk.HostFolder() = packed;
		runSteps("start again\nwait event evt_lobby_arrival");
	}
}
