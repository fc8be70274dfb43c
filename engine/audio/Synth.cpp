/*
 * Turns a recipe into 16-bit samples in three stages: the words of an instrument's text become
 * timed notes, each note is rendered to a wave, and the waves are added up, limited and converted.
 * The instruments have to be set first, since a recipe is matched against their names. Prepare
 * reads the recipe at once, so a wrong note throws there, and packs the slow rendering into a
 * function that owns what it needs.
 */
#include "Synth.h"

using namespace std;

namespace Engine {
namespace {
	// Reads "C4", "F#5", "Bb3", or a frequency in hertz.
	float ReadTone(string_view name)
	{
		// How many semitones the notes A to G lie above the C of their octave.
		constexpr int SEMITONES[] = {9, 11, 0, 2, 4, 5, 7};
		constexpr int STEPS_PER_OCTAVE = 12;
		// The A of the fourth octave, from which the others follow.
		constexpr int TUNING_STEP = 9;
		constexpr float TUNING_HERTZ = 440;

		if(name.empty())
			throw ParseError("a note is missing");
		if(isdigit(name[0]))
			return stof(Text(name));
		// A letter in front and a digit at the end mean at least two characters, so name[1] exists
		// below.
		if(name[0] < 'A' || name[0] > 'G' || !isdigit(name.back()))
			throw ParseError("no note: " + Text(name));

		// "F#5" gives 5 + 12 * 1 = 17, and 18 with the sharp: 9 semitones above the A, or 440 *
		// 2^(9/12) = 740 hertz.
		int step = SEMITONES[name[0] - 'A'] + STEPS_PER_OCTAVE * (name.back() - '4');
		if(name[1] == '#')
			++step;
		else if(name[1] == 'b')
			--step;
		return TUNING_HERTZ * exp2(float(step - TUNING_STEP) / STEPS_PER_OCTAVE);
	}

	constexpr int TABLE_SIZE = 1024;

	const array<float, TABLE_SIZE> &SineTable()
	{
		// Filled once, even when several threads render their first note at the same time.
		static const array<float, TABLE_SIZE> table = [] {
			array<float, TABLE_SIZE> t;
			for(int i = 0; i < TABLE_SIZE; ++i)
				t[i] = sin(float(i) * 2 * numbers::pi_v<float> / TABLE_SIZE);
			return t;
		}();
		return table;
	}

	// Turns loud moments down, as a hand on the volume would: cut off peaks sound rough.
	void LimitPeaks(vector<float> &mix, int rate)
	{
		constexpr float MAX_LEVEL = 0.94f;
		constexpr float BLOCK_SECONDS = 0.02f;
		// How much louder a block may be than the one before.
		constexpr float MAX_GROWTH = 1.06f;

		// The rate has to be at least 50, so that a block holds a sample.
		const size_t length = size_t(BLOCK_SECONDS * float(rate));
		const size_t count = (mix.size() + length - 1) / length;
		// After a drop the gain recovers by at most 6% a block: from 0.5 it takes 12 blocks to
		// reach 1. The loop that spreads the gains goes round twice, so that a drop near the end
		// also reaches the blocks at the beginning.
		vector<float> gains(count, 1);
		for(size_t i = 0; i < mix.size(); ++i)
			gains[i / length] = min(gains[i / length], MAX_LEVEL / max(abs(mix[i]), MAX_LEVEL));

		// The end of a loop is followed by its beginning.
		for(size_t i = 1; i < count * 2; ++i)
			gains[i % count] = min(gains[i % count], gains[(i - 1) % count] * MAX_GROWTH);

		// Neighbouring blocks meet at the smaller of their gains, so the volume does not jump
		// between them. Within a block the gain stays at or below the block's own, which keeps its
		// peak within MAX_LEVEL.
		for(size_t i = 0; i < mix.size(); ++i) {
			const size_t block = i / length;
			const float from = min(gains[(block + count - 1) % count], gains[block]);
			const float to = min(gains[block], gains[(block + 1) % count]);
			mix[i] *= from + (to - from) * float(i % length) / float(length);
		}
	}
}

void Synth::Instrument::Read(const Json &in)
{
	static const unordered_map<Text, Wave> waves{
		{"sine", Wave::SINE},
		{"triangle", Wave::TRIANGLE},
		{"square", Wave::SQUARE},
		{"noise", Wave::NOISE},
	};

	READ(in, partials, attack, fade, holds, volume, vibrato);
	if(const Json *waveName = in.Find("wave")) {
		auto known = waves.find(waveName->ToText());
		if(known == waves.end())
			throw ParseError("no wave: " + waveName->ToText());
		wave = known->second;
	}
}

void Synth::SetInstruments(const Json &all)
{
	// A new band instead of a change to the old one: notes point into its vector, and prepared
	// functions may still use it. If reading throws, the old instruments stay.
	auto band = make_shared<Band>();
	for(const Json::Member &m : all.Members()) {
		ReadValue(m.value, band->emplace_back());
		band->back().name = m.name;
	}
	instruments = band;
}

float Synth::Length(const Json &sound) const { return Read(sound).length; }

Synth::Score Synth::Read(const Json &sound) const
{
	Score score;
	float beat = 0.1f;
	READ(sound, beat);
	ReadMember(sound, "volume", score.volume);
	ReadMember(sound, "loop", score.loops);

	vector<Voice> voices;
	for(const Instrument &instrument : *instruments) {
		if(const Json *notes = sound.Find(instrument.name)) {
			voices.push_back(ReadVoice(instrument, notes->ToText(), beat));
			score.length = max(score.length, voices.back().length);
		}
	}

	// The half beat absorbs rounding errors in the summed times. With beats of 0.1, a part of 4
	// beats in a loop of 6 begins again at 0.4; its third note would start at 0.6, which is not
	// below 0.55, and is left out.
	for(const Voice &voice : voices) {
		for(float start = 0; start < score.length - beat / 2; start += voice.length) {
			for(Note note : voice.notes) {
				if(note.start += start; note.start < score.length - beat / 2)
					score.notes.push_back(note);
			}
			// A voice without notes has no length, and would begin again for ever.
			if(!score.loops || voice.length <= 0)
				break;
		}
	}

	// Leaves room for the last notes to fade. A loop keeps its length in whole beats, or it would
	// repeat out of time.
	if(!score.loops) {
		for(const Note &note : score.notes)
			score.length = max(score.length, note.End());
	}
	return score;
}

Synth::Voice Synth::ReadVoice(const Instrument &instrument, const Text &notes, float beat)
{
	Voice voice;
	// The first note of the last chord, which "-" prolongs.
	size_t chord = 0;

	istringstream in(notes);
	for(Text word; in >> word;) {
		if(word == "|")
			continue;
		// In "E5 G5+C6 - . -" the first "-" prolongs both G5 and C6. The rest moves `chord` past
		// the last note, so the second "-" adds only silence.
		if(word == "-") {
			for(size_t i = chord; i < voice.notes.size(); ++i)
				voice.notes[i].length += beat;
		}
		else
			chord = voice.notes.size();

		if(word != "-" && word != ".") {
			// Runs up to and including word.size(), so that "C4+" ends in an empty tone, which
			// ReadTone refuses.
			for(size_t from = 0; from <= word.size();) {
				const size_t end = min(word.find('+', from), word.size());
				const string_view tone = string_view(word).substr(from, end - from);
				const size_t slide = tone.find('>');
				const float first = ReadTone(tone.substr(0, slide));
				const float last = slide == Text::npos ? first : ReadTone(tone.substr(slide + 1));
				voice.notes.push_back({.instrument = &instrument, .start = voice.length, .length = beat, .hertz = {first, last}});
				from = end + 1;
			}
		}

		voice.length += beat;
	}
	return voice;
}

vector<float> Synth::RenderNote(const Note &note, int rate)
{
	constexpr float VIBRATO_RATE = 7, SEMITONE = 0.0578f;
	const Instrument &instrument = *note.instrument;
	const array<float, TABLE_SIZE> &sine = SineTable();
	auto sineAt = [&](float turn) { return sine[size_t(turn * TABLE_SIZE) % TABLE_SIZE]; };

	const Wave wave = instrument.wave;
	// Expects a turn from 0 up to, but not including, 1; sineAt alone also takes larger ones.
	auto waveAt = [&](float turn) {
		if(wave == Wave::TRIANGLE)
			return 4 * abs(turn - 0.5f) - 1;
		if(wave == Wave::SQUARE)
			return turn < 0.5f ? 0.6f : -0.6f;
		return sineAt(turn);
	};

	const float heldSeconds = instrument.holds ? note.length : 0;
	// A held note reaches its last tone when the fade begins. One that is not held slides while it
	// rings: with a length of 0.25 and a fade of 0.4, for 0.4 seconds.
	const float slideSeconds = max(note.length, instrument.holds ? 0 : instrument.fade);
	float phase = 0, smoothNoise = 0;
	// The same start each time, so equal notes give equal noise and can share one wave.
	uint32_t noise = 22222;
	vector<float> samples(size_t((heldSeconds + instrument.fade) * float(rate)));

	for(size_t i = 0; i < samples.size(); ++i) {
		const float seconds = float(i) / float(rate);
		float tone = note.hertz.Lerp(min(seconds / slideSeconds, 1.f));
		if(instrument.vibrato > 0)
			tone *= 1 + instrument.vibrato * SEMITONE * sineAt(seconds * VIBRATO_RATE);
		// Adds up the turns, since seconds * tone would run ahead in a slide: from 100 to 200
		// hertz in a second it would end at 300.
		phase += tone / float(rate);

		float value = 0;
		if(wave == Wave::NOISE) {
			// A low-pass filter at the note's frequency.
			noise = noise * 1664525 + 1013904223;
			const float random = float(int32_t(noise)) / 2147483648.f;
			// The lower the tone, the more slowly the value follows the noise and the quieter it
			// gets; the division by the root roughly makes up for that.
			const float openness = min(6.28f * tone / float(rate), 1.f);
			smoothNoise += (random - smoothNoise) * openness;
			value = smoothNoise / sqrt(openness);
		}
		else {
			for(size_t k = 0; k < instrument.partials.size(); ++k) {
				const float turns = phase * float(k + 1);
				value += instrument.partials[k] * waveAt(turns - float(int(turns)));
			}
		}

		// The cube makes the fade steep at first: halfway through, 0.5 leaves an eighth of the
		// volume.
		const float level = seconds < heldSeconds ? 1 : 1 - (seconds - heldSeconds) / instrument.fade;
		const float rise = seconds < instrument.attack ? seconds / instrument.attack : 1;
		samples[i] = value * instrument.volume * rise * level * level * level;
	}
	return samples;
}

function<vector<int16_t>()> Synth::Prepare(const Json &sound, int rate) const
{
	// `held` keeps the band alive, since the notes of the score point to its instruments.
	return [score = Read(sound), rate, held = instruments] {
		vector<float> mix(max<size_t>(size_t(score.length * float(rate)), 1));

		// Most notes of a piece occur many times.
		map<tuple<const Instrument *, float, float, float>, vector<float>> waves;
		for(const Note &note : score.notes) {
			vector<float> &wave = waves[{note.instrument, note.length, note.hertz.from, note.hertz.to}];
			if(wave.empty())
				wave = RenderNote(note, rate);

			// With a positive beat, notes start before the end of the score, so `at` begins no
			// further than mix.size() and the test for equality is enough.
			size_t at = size_t(note.start * float(rate));
			// In a loop, notes that last beyond the end continue at the beginning.
			for(float value : wave) {
				if(at == mix.size()) {
					if(!score.loops)
						break;
					at = 0;
				}
				mix[at++] += value;
			}
		}

		for(float &f : mix)
			f *= score.volume;
		// Has to come after the volume and before the conversion: with peaks of 0.94, 32767 * f
		// stays near 30801 and fits into 16 bits.
		LimitPeaks(mix, rate);

		vector<int16_t> samples;
		samples.reserve(mix.size());
		for(float f : mix)
			samples.push_back(int16_t(32767 * f));
		return samples;
	};
}
}
