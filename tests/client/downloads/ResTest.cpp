/*
 * Checks how Res brings a group of bundles up to date and what it does when the host, the disk or
 * the content changes on the way. A sync has two steps in fixed order: SyncManifest learns what
 * the host offers, then SyncGame fetches what is missing or different. UsePackagedContent stands
 * for a new start, after which the manifest has to be synced again. Most checks compare the words
 * in the bundles, the requests the host has seen, or CheckGroups, which is 0 once nothing is left
 * to fetch.
 */
#include "client/downloads/Res.h"

#include "ResFixture.h"
#include "client/core/Global.h"
#include "client/downloads/DownloadBackoff.h"
#include "client/downloads/DownloadFolder.h"
#include "client/downloads/SyncOne.h"
#include "engine/scene/App.h"
#include "engine/system/Files.h"
#include "tests/stage/Arrange.h"
#include "tests/stage/ScopedValue.h"

using namespace std;
using namespace Rivu;

using ResTest = ResFixture;

TEST_F(ResTest, DownloadsChangedFilesOnly)
{
	Serve({{"a", "one"}, {"b", "two"}, {"c", "three"}, {"d", "four"}, {"e", "five"}, {"f", "six"}, {"g", "seven"}});
	ASSERT_TRUE(Sync());
	EXPECT_EQ(Word("a") + Word("g"), "oneseven");
	EXPECT_FLOAT_EQ(progress.back(), 1);

	// The next start downloads only what differs, and bundles that were open show their new content.
	Serve({{"a", "one"}, {"b", "new"}});
	Res::UsePackagedContent();
	web.requestedPaths.clear();
	ASSERT_TRUE(Sync());
	EXPECT_EQ(Word("a") + Word("b"), "onenew");
	// Only b differs, so it accounts for one request; the other two are spent on finding out what
	// the host offers.
	EXPECT_EQ(web.requestedPaths.size(), 3u);
	EXPECT_EQ(Res::CheckGroups({"lobby"}), 0);

	// Without UsePackagedContent in between, a second SyncManifest is answered without asking the
	// host.
	EXPECT_TRUE(SyncManifest());
	EXPECT_EQ(web.requestedPaths.size(), 3u);
}

TEST_F(ResTest, ADownloadWaitsForFilesThatAnotherOneFetches)
{
	Serve({{"a", Noise()}, {"b", "two"}});
	ASSERT_TRUE(SyncManifest());
	auto fetchTwice = [&] {
		// Nobody listens to this first download. The second asks for a while it is still on its
		// way, and must share its outcome, be it failure or success.
		Res::SyncAssetBundle(nullptr, nullptr, {"a"});
		return Finish([&] { Res::SyncAssetBundle(nullptr, {this, &ResFixture::OnFinish}, {"a", "b"}); });
	};

	web.SetFault("error", "EN/a");
	EXPECT_FALSE(fetchTwice());
	web.ClearFaults();
	web.SetFault("slow", "EN/a");
	EXPECT_TRUE(fetchTwice());
	EXPECT_EQ(Res::CheckGroups({"lobby"}), 0);
}

TEST_F(ResTest, ReportsToNoViewThatIsGone)
{
	Serve({{"a", "one"}});
	ASSERT_TRUE(SyncManifest());
	// Empties the log, so that errors from before don't count below.
	Log::TakeLines();

	Ref<Node> view = NewNode("view");
	// The callback belongs to the node, which is destroyed while the download still runs. The
	// download itself must finish all the same.
	Res::SyncGroups(nullptr, {&*view, &Node::SetActive}, {"lobby"});
	DestroyNow(view);
	Until([] { return !Res::CheckGroups({"lobby"}); });
	// Leaves time for a late report to the lost node, which would show up as an error in the log.
	App::Run(0.1f);
	for(const Text &line : Log::TakeLines())
		EXPECT_FALSE(Log::IsError(line)) << line;
}

// For example a machine that the player downloads for the first time.
TEST_F(ResTest, DownloadsDuringPlayMatchTheReleaseInUse)
{
	auto serve = [&](const Text &lobby, const Text &machine) {
		Serve({{"a", lobby}});
		// Serving a group writes the manifest anew, so the lobby's rows are carried over to keep
		// both groups in it.
		Text manifest = Files::ReadText(web.contentFolder + "manifest.txt");
		ContentHost::Serve("Viro", {{"m", machine}}, manifest);
	};
	auto fetch = [&] { return Finish([&] { Res::SyncGroups(nullptr, {this, &ResFixture::OnFinish}, {"Viro"}); }); };
	serve("1", "1");
	ASSERT_EQ(Starts(), "1none");
	serve("1", "2");
	EXPECT_FALSE(fetch()) << "the host has another one by now";
	// The first attempt found that m had changed. As the lobby is still the same, the newer
	// manifest can be used and the second attempt succeeds.
	EXPECT_TRUE(fetch());
	EXPECT_EQ(Word("m"), "2");

	Res::UsePackagedContent();
	Files::RemoveFolder(DownloadFolder::Path());
	serve("1", "1");
	ASSERT_EQ(Starts(), "1none");

	serve("2", "2");
	EXPECT_FALSE(fetch());
	// Now the lobby differs too. Fetching m would mix two releases, so trying again doesn't help
	// until the next start has brought a to 2.
	EXPECT_FALSE(fetch());
	EXPECT_EQ(Word("a"), "1");
	EXPECT_STREQ(DownloadBackoff().FailureTextKey(), "string_newcontent");

	EXPECT_EQ(Starts(), "2none");
	EXPECT_TRUE(fetch());
	EXPECT_EQ(Word("m"), "2");
}

// The login screen tells the player which of the two has happened.
TEST_F(ResTest, TellsAFullDeviceFromALostHost)
{
	Serve({{"a", "one"}});
	Text draft = Res::GetPersistentFilePath("manifest.txt.new.part");
	// A folder where the draft should be makes writing fail, which counts as a full disk.
	Files::WriteText(draft + "/full", "");
	EXPECT_FALSE(SyncManifest());
	EXPECT_TRUE(SyncOne::IsDiskFull());
	Files::RemoveFolder(draft);

	Arrange(Global::cdnUrl1) = Arrange(Global::cdnUrl2) = "http://127.0.0.1:9/";
	EXPECT_FALSE(SyncManifest());
	// The mark follows the latest failure: a lost host clears what the full disk had set.
	EXPECT_FALSE(SyncOne::IsDiskFull());
}

TEST_F(ResTest, AsksTheOtherHostWhenTheFirstIsGone)
{
	Serve({{"a", "one"}});
	ASSERT_TRUE(SyncManifest());
	// The manifest is known already, so it is the bundle itself that must come from the second
	// address.
	Arrange(Global::cdnUrl1) = "http://127.0.0.1:9/";
	EXPECT_TRUE(SyncGame());
	EXPECT_EQ(Word("a"), "one");
}

TEST_F(ResTest, ADamagedFileOnTheDeviceIsDownloadedAgain)
{
	Serve({{"a", "one"}});
	ASSERT_TRUE(Sync());

	Text file = Res::GetPersistentFilePath("a");
	Text bytes = Files::ReadBytes(file);
	// One flipped bit leaves the size as it was, so only a look at the content can reveal the
	// damage.
	bytes[bytes.size() / 2] ^= 1;
	Files::WriteBytes(file, bytes);

	Res::UsePackagedContent();
	ASSERT_TRUE(SyncManifest());
	EXPECT_GT(Res::CheckGroups({"lobby"}), 0);
	ASSERT_TRUE(SyncGame());
	EXPECT_EQ(Word("a"), "one");

	// A file that can't be read any more does not count as what it was.
	filesystem::remove(file);
	filesystem::create_directory(file);
	EXPECT_EQ(DownloadFolder::Md5AtPath(file), "");
}

TEST_F(ResTest, WithoutAnyHostTheGameGoesOnWithWhatIsHere)
{
	Serve({{"a", "one"}});
	Res::UsePackagedContent();
	EXPECT_FALSE(Res::CanPlayWithout({"lobby"})) << "nothing is known yet";
	ASSERT_TRUE(Sync());

	Res::UsePackagedContent();
	Arrange(Global::cdnUrl1) = "http://127.0.0.1:9/";
	EXPECT_TRUE(SyncManifest()) << "the other host tells";

	Res::UsePackagedContent();
	Arrange(Global::cdnUrl2) = Global::cdnUrl1();
	EXPECT_FALSE(SyncManifest());
	EXPECT_TRUE(Res::CanPlayWithout({"lobby"}));
	// Everything in the group is here already, so the sync succeeds with no host at all.
	EXPECT_TRUE(SyncGame());
}

TEST_F(ResTest, NewContentOnTheHostIsFoundWhileSomebodyPlays)
{
	Serve({{"a", "one"}, {"opening.mp4", "film"}});
	ASSERT_TRUE(SyncManifest());
	EXPECT_FALSE(Res::CanPlayWithout({"lobby"}));

	Serve({{"a", Text(5000, 'x') + "two"}, {"b", "new"}, {"opening.mp4", "new film"}});
	// The manifest in use still describes the old files. This attempt fails, but the next one
	// works with the new manifest, as the arrival of b shows, which the old one didn't list.
	EXPECT_FALSE(SyncGame());

	web.SetFault("error", "EN/opening.mp4");
	EXPECT_FALSE(SyncGame()) << "one is still missing";
	EXPECT_EQ(Word("a").size(), 5003u);
	EXPECT_EQ(Word("b"), "new");
	EXPECT_TRUE(Res::CanPlayWithout({"lobby"})) << "without a film";

	web.ClearFaults();
	EXPECT_TRUE(SyncGame());
}

TEST_F(ResTest, AnotherLanguageMayBeChosenDuringADownload)
{
	Serve({{"a", "one"}, {"b", "two"}, {"c", "three"}, {"d", "four"}, {"e", "five"}, {"f", "six"}, {"g", "seven"}});
	ASSERT_TRUE(SyncManifest());
	Res::SyncGroups(nullptr, {this, &ResFixture::OnFinish}, {"lobby"});

	// Changes the language while the first download is under way, and restores it at the end of
	// the test.
	const ScopedValue lang(Arrange(Global::lang), "TW");
	Res::UsePackagedContent();
	EXPECT_TRUE(Sync());

	EXPECT_EQ(Word("a") + Word("g"), "oneseven");
	// The download given up for the other language must not report its files as failed.
	EXPECT_TRUE(failed.empty());
}
