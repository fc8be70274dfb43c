#include "sandbox/table/FishTracks.h"

using namespace Rivu;

TEST(FishTracks, CoverEachOtherOnlyWhereTheySwimTogether)
{
	constexpr double AFTER_IT_HAS_LEFT = 100;
	const double same = FishTracks::Overlap("school_blue_1", 0, "school_blue_1", 0);
	EXPECT_GT(same, 10) << "all seconds of its way";
	EXPECT_LT(FishTracks::Overlap("school_blue_1", 0, "school_blue_2", 0), same / 2) << "another way";
	EXPECT_EQ(FishTracks::Overlap("school_blue_1", AFTER_IT_HAS_LEFT, "school_blue_1", 0), 0) << "it has left";
	EXPECT_EQ(FishTracks::Overlap("whale_1", 0, "school_blue_1", 5), FishTracks::Overlap("school_blue_1", 5, "whale_1", 0));
}
