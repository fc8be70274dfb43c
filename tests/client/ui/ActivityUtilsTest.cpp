/*
 * Sets up a local web server whose manifest promises a bundle that it does not have, then opens an
 * activity from it. The player must get the message about a failed connection, and no activity
 * window. Manifest first, then activity: the game has to know of the bundle before it can try to
 * load it.
 */
#include "client/ui/docks/ActivityUtils.h"

#include "client/core/Deployment.h"
#include "client/core/Global.h"
#include "client/downloads/Res.h"
#include "engine/scene/App.h"
#include "engine/system/Files.h"
#include "sandbox/servers/HttpServer.h"
#include "tests/stage/Arrange.h"
#include "tests/stage/Stage.h"
#include "tests/stage/Threads.h"

using namespace std;
using namespace Rivu;

// The host lists a bundle of activities that it can't deliver, and that the device doesn't have.
TEST(ActivityUtils, AButtonWhosePagesCannotBeHadSaysSo)
{
	Stage stage;
	stage.Enter("lobby", New<Sandbox>());

	HttpServer web{0};
	web.contentFolder = testing::TempDir() + "activities/";
	Files::MakeFolder(web.contentFolder);
	Files::WriteText(web.contentFolder + "manifest.txt", "activity\nnowhere 100 00112233445566778899aabbccddeeff\n");
	// The checksum is taken from the written file, so the manifest must be on the disk before this
	// line.
	Files::WriteText(web.contentFolder + "status.txt", Files::Md5(web.contentFolder + "manifest.txt"));
	Deployment::UseServer(web.Url());

	// Bundles from earlier tests would hide the fault.
	Files::RemoveFolder(Paths::PersistentFile(Global::cdnVer()));
	Res::UsePackagedContent();

	// Game and web server advance only in this loop. It gives up after 5000 frames and then
	// returns what the condition says last.
	auto until = [&](auto condition) {
		for(int i = 0; i < 5000 && !condition(); ++i) {
			App::RunFrame(0.01f);
			web.Update();
			Threads::WaitForOthers();
		}
		return condition();
	};

	struct Listener : Shared {
		// A failed manifest leaves isHere false, so the wait runs out and the test stops there.
		void OnManifest(bool success) { isHere = success; }
		bool isHere = false;
	} listener;
	Res::SyncManifest({&listener, &Listener::OnManifest});
	ASSERT_TRUE(until([&] { return listener.isHere; }));
	ActivityUtils::PopActivity("");
	EXPECT_TRUE(until([] {
		Ref<Node> tip = FindByName("textTips");
		return tip && tip->Get<MeshLabel>()->text == Config::Str("string_networkconnfail");
	}));
	EXPECT_FALSE(FindByName("activity"));

	// Packaged content, saved bundles and addresses are global; later tests must not look for this
	// server.
	Res::UsePackagedContent();
	Files::RemoveFolder(Paths::PersistentFile(Global::cdnVer()));
	Arrange(Global::cdnUrl1) = Arrange(Global::cdnUrl2) = "";
}
