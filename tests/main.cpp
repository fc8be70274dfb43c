#include "App.h"
#include "BI.h"
#include "EventCenter.h"
#include "NetCenter.h"
#include "Random.h"
#include "Screen.h"
#include "Settings.h"

// Whatever a test leaves behind is none of the next one's business.
struct FreshStart : testing::EmptyTestEventListener {
	void OnTestStart(const testing::TestInfo &) override
	{
		Rivu::NetCenter::Join(nullptr);
		LoadScene("none");
		App::Frame(0.01f);
		Rivu::EventCenter::Trigger("evt_other_player");
		Screen::Resize(1136, 640);
		Settings::Load();
		Log::Take();
	}
};

int main(int count, char **words)
{
	testing::InitGoogleTest(&count, words);
	Rivu::BI::isSending = false;
	testing::UnitTest::GetInstance()->listeners().Append(new FreshStart);
	return RUN_ALL_TESTS();
}
