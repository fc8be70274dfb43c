/*
 * Feeds the synthesizer scores in JSON and checks how long they last, which notes it refuses and
 * what samples it makes. The fixture's two instruments differ in whether a note is held.
 */
#include "engine/audio/Synth.h"

using namespace std;

namespace {
struct SynthTest : testing::Test {
	Synth synth;

	SynthTest() { synth.SetInstruments(Json::Parse(R"({"tone": {"fade": 0.1, "holds": true}, "hit": {"fade": 0.5}})")); }
};
}

TEST_F(SynthTest, PlaysNotesInTheirTime)
{
	// Four beats of 0.2 and the fade of 0.1 make 0.9.
	EXPECT_FLOAT_EQ(synth.Length(Json::Parse(R"({"beat": 0.2, "tone": "C4 - . E4+G4"})")), 0.9f);
	// The bar takes no time. A hit isn't held, so the second one starts at 0.2 and fades for 0.5.
	EXPECT_FLOAT_EQ(synth.Length(Json::Parse(R"({"beat": 0.2, "hit": "C4 | 440>A5"})")), 0.7f);
	// A loop lasts its longest part, 4 beats, without a fade.
	EXPECT_FLOAT_EQ(synth.Length(Json::Parse(R"({"beat": 0.2, "loop": true, "hit": "C4 .", "tone": "C4 - - -"})")), 0.8f);
	EXPECT_FLOAT_EQ(synth.Length(Json::Parse(R"({"beat": 0.2, "loop": true, "hit": "|", "tone": "C4"})")), 0.2f);
}

TEST_F(SynthTest, RefusesWrongNotes)
{
	for(const char *wrong : {R"({"hit": "H4"})", R"({"hit": "C"})", R"({"hit": "C4+"})", R"({"hit": "C4>"})"})
		EXPECT_THROW(synth.Length(Json::Parse(wrong)), ParseError) << wrong;
}

TEST_F(SynthTest, MakesAsManyWavesAsTheToneHas)
{
	vector<int16_t> a = synth.Render(Json::Parse(R"({"beat": 1, "tone": "A4"})"), 32000);
	// Each rise through zero within the first second is one wave.
	int waves = 0;
	for(size_t i = 1; i < 32000; ++i)
		waves += a[i - 1] < 0 && a[i] >= 0;
	EXPECT_NEAR(waves, 440, 2);
}

TEST_F(SynthTest, MakesASampleOfSilence) { EXPECT_EQ(synth.Render(Json::Parse("{}"), 8000).size(), 1u); }
