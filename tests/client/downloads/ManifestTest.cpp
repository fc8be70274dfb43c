/*
 * Feeds the manifest reader damaged, random and oversized text and checks what it makes of it. One
 * test goes through the host and SyncManifest, where a bad answer must leave the earlier manifest
 * in force. The other builds Manifest objects straight from random lines, then lets a device start
 * while the host offers far too many rows. The host of ResFixture puts the extra text given to
 * Serve into its manifest.
 */
#include "client/downloads/Manifest.h"

#include "ResFixture.h"
#include "client/downloads/DownloadFolder.h"
#include "client/downloads/Res.h"
#include "engine/core/Limits.h"
#include "engine/core/Random.h"
#include "engine/system/Files.h"
#include "tests/stage/Threads.h"

using namespace std;
using namespace Rivu;

using ManifestTest = ResFixture;

TEST_F(ManifestTest, AManifestIsTakenOnlyWhole)
{
	// The odd rows must not keep the good row for a from syncing. The length 9 keeps the null byte
	// in "f\0g", where a plain literal would end.
	Serve({{"a", "one"}}, "../b 3 00\nc/d 3 00\n.e 3 00\nhalf 3\n" + Text("f\0g 3 00\n", 9) + Text(300, 'x') + " 3 00\n");
	ASSERT_TRUE(Sync());
	Serve({{"a", "two"}});
	for(const char *fault : {"wrong", "cut", "error"}) {
		web.SetFault(fault, "manifest.txt");
		Res::UsePackagedContent();
		EXPECT_FALSE(SyncManifest()) << fault;
	}
	EXPECT_EQ(Res::CheckGroups({"lobby"}), 0);

	// Without an answer about its status the host counts as unchanged; without a connection nothing is known.
	web.ClearFaults();
	web.SetFault("error", "status.txt");
	Res::UsePackagedContent();
	EXPECT_TRUE(SyncManifest());
	web.ClearFaults();
	web.SetFault("cut", "status.txt");
	Res::UsePackagedContent();
	EXPECT_FALSE(SyncManifest());
}

// A manifest must not name files outside of the content's folder, or more than fits on a device.
TEST_F(ManifestTest, AManifestPromisesNoMoreThanADeviceCanHold)
{
	auto pick = [](initializer_list<Text> choice) { return Random::Pick(choice); };

	for(int i = 0; i < 300; ++i) {
		Text text;
		for(int line = Random::Range(0, 200); line > 0; --line) {
			text += pick({"a", "b", "lobby", "../a", "/etc/passwd", "..", ".", "a/b", "C:\\a", "~", "", Text(300, 'x'), Text("a\0b", 3),
						to_string(line)}) +
				pick({" ", "\t", "  ", ""}) +
				pick({"1", "0", "-1", "1000000000000000", "9223372036854775807", "99999999999999999999", to_string(200 << 20), "1e9", "x",
					""}) +
				" " + pick({"00", "D41D8CD98F00B204E9800998ECF8427E", "..", "../..", "/", Text(500, 'A'), "", "zz"}) +
				pick({"\n", "\r\n", "\n\n"});
		}

		const Manifest manifest(text);
		int64_t sum = 0;
		for(auto [name, row] : manifest.rows) {
			EXPECT_TRUE(row->size >= 0 && row->size <= Limits::FILE_BYTES) << row->size;
			// A file lies two levels below the folder, as in folder/00/a. With the name ../a,
			// folder/00/../a would shorten to folder/a, and two steps up would end above the
			// folder.
			EXPECT_EQ(filesystem::path(row->TargetPath()).lexically_normal().parent_path().parent_path(),
				filesystem::path(DownloadFolder::Path()));
			sum += row->size;
		}
		EXPECT_LE(sum, Limits::RELEASE_BYTES);
	}

	Text endless = "lobby\n";
	// Stopping 20 bytes short keeps the text within the byte limit, so the limit on rows is what
	// gets tested.
	for(int i = 0; endless.size() < size_t(Limits::MANIFEST_BYTES) - 20; ++i)
		endless += to_string(i) + " 1 0\n";
	EXPECT_LE(Manifest(endless).rows.Size(), Limits::RELEASE_FILES);

	Serve({{"a", "1"}});
	ASSERT_EQ(Starts(), "1none");
	Serve({{"a", "2"}}, endless);
	const double begun = Threads::ProcessorSeconds();
	EXPECT_EQ(Starts(), "1none");
	EXPECT_LT(Threads::ProcessorSeconds() - begun, 5);
}
