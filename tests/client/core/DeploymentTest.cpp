#include "client/core/Deployment.h"

#include "client/core/Global.h"

using namespace std;
using namespace Rivu;

TEST(Deployment, ReadsItsFile)
{
	Text path = testing::TempDir() + "deployment.yaml";
	ofstream(path) << "# of a test\nprivacyUrl: https://here/privacy\n";
	Deployment::Read(path);
	EXPECT_EQ(Global::privacyUrl(), "https://here/privacy");
	EXPECT_EQ(Global::channelType(), "googleplay");
}
