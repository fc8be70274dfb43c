/*
 * Writes small settings files and checks that the client takes their values, or refuses a file as
 * a whole with a message that helps to mend it. Server addresses on other machines are refused
 * unless they begin with https.
 */
#include "client/core/Deployment.h"

#include "client/core/Global.h"
#include "engine/system/Files.h"
#include "tests/stage/Arrange.h"
#include "tests/stage/ScopedValue.h"

using namespace std;
using namespace Rivu;

TEST(Deployment, ReadsItsFile)
{
	const ScopedValue privacyUrl(Arrange(Global::privacyUrl), "");
	const Text path = testing::TempDir() + "deployment.yaml";
	ofstream(path) << "# of a test\nprivacyUrl: https://here/privacy\n";
	Deployment::Read(path);
	EXPECT_EQ(Global::privacyUrl(), "https://here/privacy");
	// The file doesn't mention this setting, so it keeps its default.
	EXPECT_EQ(Global::channelType(), "googleplay");
}

TEST(Deployment, ServersOnOtherMachinesHaveHttpsAddresses)
{
	for(const char *open : {"http://example.com/", "example.com:80/", "//example.com/"})
		EXPECT_THROW(Deployment::UseServer(open), ParseError) << open;

	const pair<Text, Text> MISTAKES[] = {
		{"srvUrl: http://example.com/", "line 2: srvUrl is \"http://example.com/\"; expected an https address"},
		{"cdnUrl2: example.com:80/", "expected an https address"},
		{"srvurl: https://example.com/", "no setting \"srvurl\", but these: "},
		{"desKey: seven77", "expected a key of 8"},
		{"desKey:", "desKey has no value"},
		{"srvUrl https://example.com/", "line 2: "},
		{"\t- x", "line 2: "},
	};

	const Text file = testing::TempDir() + "deployment" + to_string(getpid()) + ".yaml";
	Text before = Global::srvUrl();
	for(const auto &[line, message] : MISTAKES) {
		Files::WriteText(file, "sdkUrl: https://example.com/\n" + line + "\n");
		try {
			Deployment::Read(file);
			// Reached when the file was accepted; the loop then goes on with the next mistake.
			ADD_FAILURE() << line;
		}
		catch(const Error &e) {
			EXPECT_TRUE(Texts::Contains(e.message, message)) << e.message;
		}

		EXPECT_EQ(Global::srvUrl(), before);
		EXPECT_NE(Global::sdkUrl(), "https://example.com/") << "none of it counts";
	}
	Files::Remove(file);
}
