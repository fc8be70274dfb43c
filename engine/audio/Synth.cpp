#include "Synth.h"

using namespace std;

namespace Engine {
namespace {
	// Reads "C4", "F#5", "Bb3", or a frequency in hertz.
	float Tone(string_view name)
	{
		if(name.empty())
			throw ParseError("a note is missing");
		if(isdigit(name[0]))
			return stof(Text(name));
		constexpr int SEMITONES[] = {9, 11, 0, 2, 4, 5, 7};
		if(name[0] < 'A' || name[0] > 'G' || !isdigit(name.back()))
			throw ParseError("no note: " + Text(name));
		int step = SEMITONES[name[0] - 'A'] + (name[1] == '#') - (name[1] == 'b') + 12 * (name.back() - '4');
		return 440 * exp2(float(step - 9) / 12);
	}

	constexpr int TABLE_SIZE = 1024;

	const array<float, TABLE_SIZE> &SineTable()
	{
		static const array<float, TABLE_SIZE> table = [] {
			array<float, TABLE_SIZE> t;
			for(int i = 0; i < TABLE_SIZE; ++i)
				t[size_t(i)] = sin(float(i) * 2 * numbers::pi_v<float> / TABLE_SIZE);
			return t;
		}();
		return table;
	}
}

// Turns loud moments down, as a hand on the volume would: cut off peaks sound rough.
static void Limit(vector<float> &mix, int rate)
{
	constexpr float MOST = 0.94f, BLOCK_SECONDS = 0.02f, RECOVERY = 1.06f;
	const size_t length = size_t(BLOCK_SECONDS * float(rate)), count = (mix.size() + length - 1) / length;
	vector<float> gains(count, 1);
	for(size_t i = 0; i < mix.size(); ++i)
		gains[i / length] = min(gains[i / length], MOST / max(abs(mix[i]), MOST));
	// The end of a loop is followed by its beginning.
	for(size_t i = 1; i < count * 2; ++i)
		gains[i % count] = min(gains[i % count], gains[(i - 1) % count] * RECOVERY);
	for(size_t i = 0; i < mix.size(); ++i) {
		const size_t block = i / length;
		const float from = min(gains[(block + count - 1) % count], gains[block]), to = min(gains[block], gains[(block + 1) % count]);
		mix[i] *= from + (to - from) * float(i % length) / float(length);
	}
}

void Synth::SetInstruments(const Json &all)
{
	auto band = make_shared<Band>();
	for(const Json::Member &m : all.Members()) {
		ReadValue(m.value, band->emplace_back());
		band->back().name = m.name;
	}
	instruments = band;
}

Synth::Score Synth::Read(const Json &sound) const
{
	Score score;
	float beat = 0.1f;
	READ(sound, beat);
	ReadMember(sound, "volume", score.volume);
	ReadMember(sound, "loop", score.loops);

	struct Voice {
		vector<Note> notes;
		float length;
	};
	vector<Voice> voices;
	for(const Instrument &by : *instruments)
		if(const Json *notes = sound.Find(by.name)) {
			Voice voice{{}, 0};
			istringstream in(notes->ToText());
			size_t chord = 0;
			for(Text word; in >> word;) {
				if(word == "|")
					continue;
				if(word == "-")
					for(size_t i = chord; i < voice.notes.size(); ++i)
						voice.notes[i].length += beat;
				else
					chord = voice.notes.size();
				if(word != "-" && word != ".")
					for(size_t from = 0; from <= word.size();) {
						size_t end = min(word.find('+', from), word.size());
						string_view tone = string_view(word).substr(from, end - from);
						size_t slide = tone.find('>');
						voice.notes.push_back({&by, voice.length, beat, Tone(tone.substr(0, slide)),
							Tone(slide == Text::npos ? tone : tone.substr(slide + 1))});
						from = end + 1;
					}
				voice.length += beat;
			}
			score.length = max(score.length, voice.length);
			voices.push_back(std::move(voice));
		}
	for(const Voice &voice : voices)
		for(float start = 0; start < score.length - beat / 2; start += voice.length) {
			for(Note note : voice.notes)
				if(note.start += start; note.start < score.length - beat / 2)
					score.notes.push_back(note);
			if(!score.loops)
				break;
		}
	if(!score.loops)
		for(const Note &note : score.notes)
			score.length = max(score.length, note.End());
	return score;
}

float Synth::Length(const Json &sound) const { return Read(sound).length; }

vector<float> Synth::Wave(const Note &note, int rate)
{
	const Instrument &by = *note.by;
	const array<float, TABLE_SIZE> &sine = SineTable();
	float held = by.holds ? note.length : 0, phase = 0, random = 0, smooth = 0;
	uint32_t dice = 22222;
	vector<float> wave(size_t((held + by.fade) * float(rate)));
	for(size_t i = 0; i < wave.size(); ++i) {
		float t = float(i) / float(rate), rest = t < held ? 1 : 1 - (t - held) / by.fade;
		float tone = note.from + (note.to - note.from) * min(t / max(note.length, by.holds ? 0 : by.fade), 1.f);
		if(by.vibrato > 0)
			tone *= 1 + by.vibrato * 0.0578f * sine[size_t(t * 7 * TABLE_SIZE) % TABLE_SIZE];
		phase += tone / float(rate);
		float value = 0;
		if(by.wave == "noise") {
			// A low-pass filter at the note's frequency.
			dice = dice * 1664525 + 1013904223;
			random = float(int32_t(dice)) / 2147483648.f;
			float open = min(6.28f * tone / float(rate), 1.f);
			smooth += (random - smooth) * open;
			value = smooth / sqrt(open);
		}
		else
			for(size_t k = 0; k < by.partials.size(); ++k) {
				float turn = phase * float(k + 1);
				turn -= float(int(turn));
				value += by.partials[k] *
					(by.wave == "triangle"        ? 4 * abs(turn - 0.5f) - 1
							: by.wave == "square" ? (turn < 0.5f ? 0.6f : -0.6f)
												  : sine[size_t(turn * TABLE_SIZE) % TABLE_SIZE]);
			}
		wave[i] = value * by.volume * min(t / by.attack, 1.f) * rest * rest * rest;
	}
	return wave;
}

function<vector<int16_t>()> Synth::Prepare(const Json &sound, int rate) const
{
	return [score = Read(sound), rate, held = instruments] {
		vector<float> mix(max<size_t>(size_t(score.length * float(rate)), 1));
		// Most notes of a piece occur many times.
		map<tuple<const Instrument *, float, float, float>, vector<float>> waves;
		for(const Note &note : score.notes) {
			vector<float> &wave = waves[{note.by, note.length, note.from, note.to}];
			if(wave.empty())
				wave = Wave(note, rate);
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
		Limit(mix, rate);
		vector<int16_t> samples;
		samples.reserve(mix.size());
		for(float f : mix)
			samples.push_back(int16_t(32767 * f));
		return samples;
	};
}
}
