#pragma once

#include "engine/core/JsonFields.h"
#include "engine/core/Range.h"

namespace Engine {
// Makes sounds from recipes of a few numbers and notes:
//
//     "coin": { "bell": "E6 B6", "beat": 0.07 }
//     "waltz": { "beat": 0.25, "loop": true, "bass": "C3 . .", "pluck": "E5 G5+C6 -" }
//
// A member named like an instrument holds its notes, one for each beat: "." is a rest, "-" holds the last note, "C5>G5"
// slides, "+" joins a chord, and "|" has no effect. In a loop the shorter parts repeat until the longest ends.
class Synth {
public:
	// The instruments: "wave" is sine, triangle, square or noise; "partials" are the volumes of the harmonics.
	void SetInstruments(const Json &all);

	// How long the sound lasts in seconds, without making it.
	float Length(const Json &sound) const;
	std::vector<int16_t> Render(const Json &sound, int rate) const { return Prepare(sound, rate)(); }
	// Returns a function that makes the samples, on any thread.
	std::function<std::vector<int16_t>()> Prepare(const Json &sound, int rate) const;

private:
	enum class Wave { SINE, TRIANGLE, SQUARE, NOISE };

	struct Instrument {
		Text name;
		Wave wave = Wave::SINE;
		std::vector<float> partials{1};
		// Seconds to reach full volume.
		float attack = 0.004f;
		// Seconds to fade out: from the beginning, or from the note's end when the instrument `holds`.
		float fade = 0.4f;
		bool holds = false;
		float volume = 0.3f;
		// How far the tone swings, in semitones; it does so seven times a second.
		float vibrato = 0;

		void Read(const Json &in);
	};

	struct Note {
		const Instrument *instrument;
		// When the note begins and how long it lasts, in seconds.
		float start;
		float length;
		// The note's frequency, at its beginning and at its end.
		Range hertz;
		float End() const { return start + instrument->fade + (instrument->holds ? length : 0); }
	};

	// The notes of one instrument.
	struct Voice {
		std::vector<Note> notes;
		float length = 0;
	};

	struct Score {
		std::vector<Note> notes;
		float length = 0;
		float volume = 1;
		bool loops = false;
	};

	Score Read(const Json &sound) const;
	static Voice ReadVoice(const Instrument &instrument, const Text &notes, float beat);
	static std::vector<float> RenderNote(const Note &note, int rate);

	using Band = std::vector<Instrument>;
	std::shared_ptr<const Band> instruments = std::make_shared<Band>();
};
}
