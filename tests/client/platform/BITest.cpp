/*
 * Sends reports through BI and reads them back from the log, where each HTTP POST leaves a line
 * with its JSON. The log and BI::isSending are shared by the whole program, so the test empties
 * the one first and switches the other off at its end.
 */
#include "client/platform/BI.h"
#include "engine/system/Paths.h"

#include "client/assets/Asset.h"
#include "engine/core/Json.h"
#include "engine/scene/App.h"
#include "engine/system/Sdk.h"
#include "tests/stage/Arrange.h"

using namespace std;
using namespace Rivu;

namespace {
// The records posted since the last call.
vector<Json> Sent()
{
	vector<Json> records;
	for(const Text &line : Log::TakeLines()) {
		// The record begins at the line's first brace; other log lines are skipped.
		if(size_t at = line.find("HTTP POST:"); at != Text::npos)
			records.push_back(Json::ParseObject(string_view(line).substr(line.find('{'))));
	}
	return records;
}
}

TEST(BI, ReportsTellWhatHappenedAndToWhom)
{
	Log::TakeLines();
	Arrange(BI::isSending) = true;
	Sdk::GetPhone().devId = "af-1";

	BI::ReportBi(GAME_STATE, {"action", "login", "type", 3});
	// "errorCode" has no value. The record is still sent, but without the complete pair before it.
	BI::ReportBi(CDN_DOWNLOAD_FAILED, {"cdnFileName", "config", "errorCode"});
	BI::ReportBi(AF_REPORT);
	BI::ReportBi(GAME_STATE, {"network", "mine"});
	// An event that the game never reports by itself.
	for(int i = 0; i < 2; ++i)
		BI::ReportBiJustOnce(1);

	// Switched off before the frames below run, so that they can't post further reports.
	Arrange(BI::isSending) = false;
	vector<Json> sent = Sent();

	// Nobody answers the posts here: their failures must arrive before the next test.
	for(int i = 0; i < 40; ++i) {
		// The posts fail in real time, which frames alone don't let pass: 40 rounds of 5 ms give
		// them about 0.2 seconds.
		this_thread::sleep_for(chrono::milliseconds(5));
		App::RunFrame(0.005f);
	}

	// Login, failed download, af_report and the first of the two single shots make four.
	ASSERT_EQ(sent.size(), 4u) << "one without a name of its own is dropped, and so is the second shot";
	EXPECT_EQ(sent[0].At("event"), Json("110001"));
	EXPECT_EQ(sent[0].At("channel"), Json("googleplay"));
	EXPECT_EQ(sent[0].At("properties").At("action"), Json("login"));
	EXPECT_EQ(sent[0].At("properties").At("type"), Json(3));
	EXPECT_FALSE(sent[1].At("properties").Has("cdnFileName")) << "half a pair takes all with it";
	EXPECT_EQ(sent[2].At("event"), Json("af_report"));
	EXPECT_EQ(sent[2].At("properties").At("proj_af_device_id"), Json("af-1"));
	EXPECT_EQ(sent[0].At("device_id"), Json("D1")) << "the platform's name for the device";
}
