#include "BI.h"

// Whatever a test leaves in the log is none of the next one's business.
struct FreshLog : testing::EmptyTestEventListener {
	void OnTestStart(const testing::TestInfo &) override { Log::Take(); }
};

int main(int count, char **words)
{
	testing::InitGoogleTest(&count, words);
	Rivu::BI::isSending = false;
	testing::UnitTest::GetInstance()->listeners().Append(new FreshLog);
	return RUN_ALL_TESTS();
}
