/*
 * Translates sentences from the server by patterns with placeholders, and measures the time for
 * long mails that almost fit a pattern.
 */
#include "client/tables/SentencePatterns.h"

#include "client/tables/Config.h"
#include "engine/core/Format.h"
#include "tests/stage/Threads.h"

using namespace std;
using namespace Rivu;

TEST(SentencePatterns, LongSentencesAreHandledQuickly)
{
	static const SentencePatterns sentences(
		{
			"好友馈赠：【{0}】赠与您【{1}个{2}】，请您尽快领取，此邮件只为您保留7天！",
			"充值获得{0}张点券",
		},
		SentencePatterns::TEXTS);

	EXPECT_EQ(sentences.Translate("充值获得5张点券"), Texts::Format(Config::Str("充值获得{0}张点券"), {5, ""}));
	// The pieces repeat the fixed parts of the pattern, so that a search which tries every split
	// would take far too long.
	for(const char *piece : {"x", "】赠与您【", "】赠与您【个", "个】，请您"}) {
		for(int count : {800, 21'000}) {
			Text mail = "好友馈赠：【";
			for(int i = 0; i < count; ++i)
				mail += piece;
			// Processor time, so that waiting on a busy machine does not count.
			const double begun = Threads::ProcessorSeconds();
			EXPECT_EQ(sentences.Translate(mail), mail);
			EXPECT_LT(Threads::ProcessorSeconds() - begun, 0.5) << piece << count;
		}
	}
}
