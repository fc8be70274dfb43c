/*
 * Checks how clips are read from YAML: their number of steps, short forms of turns, and the last
 * pose.
 */
#include "engine/assets/ClipReader.h"
#include "engine/assets/Yaml.h"

using namespace std;

TEST(ClipReader, NoClipHasEndlessSteps)
{
	// Ten steps a second up to this time would be a billion steps.
	EXPECT_THROW(ReadClip("turn", Yaml::Parse("{ stepsPerSecond: 10, scale: { 0: 0, 100000000: 1 } }")), RangeError);
}

TEST(ClipReader, OneNumberTurnsInThePlaneOfTheScreen)
{
	const Obj<Clip> clip = ReadClip("spin", Yaml::Parse("{ turn: { 0: 0, 1: 90 }, wheel.turn: { 0: [0, 0, 0], 1: [0, 0, 90] } }"));
	for(const Curve &curve : clip->curves)
		EXPECT_EQ(curve.At(1, false), Vec3(0, 0, 90)) << curve.path;
}

TEST(ClipReader, AClipInStepsEndsWithItsLastPose)
{
	// Steps fall on 0, 0.5 and 1, but the last key lies between them.
	const Obj<Clip> clip = ReadClip("grow", Yaml::Parse("{ stepsPerSecond: 2, scale: { 0: 0, 0.75: 3 } }"));
	EXPECT_FLOAT_EQ(clip->curves[0].At(0.75f, false).x, 3);
}
