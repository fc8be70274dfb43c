#pragma once

#include "engine/core/Texts.h"

namespace Engine {
// A parsed YAML text, which never changes. Each part is cheap to copy and knows its line,
// so that trees can be merged from several files.
class Yaml {
public:
	struct Entry;

	// Throws an error with the line that is invalid.
	static Yaml Parse(const Text &text);
	static Yaml Nothing(int line);
	static Yaml Word(Text word, int line);
	static Yaml List(std::vector<Yaml> items, int line);
	static Yaml Map(std::vector<Entry> entries, int line);

	// False for a missing value; a null value is true.
	explicit operator bool() const { return bool(body); }
	bool IsNull() const;
	bool IsText() const;
	bool IsList() const;
	bool IsMap() const;
	int Line() const;

	// The entries of a map in their order; none for other kinds.
	const std::vector<Entry> &Entries() const;
	const std::vector<Yaml> &Items() const;
	Yaml operator[](const Text &key) const;
	// The value at that place of a list; throws beyond the end.
	const Yaml &operator[](int i) const;

	// Converts a text, number or bool; throws when the value is none.
	template <class T> T As() const;

private:
	struct Body;
	template <class T> bool Is() const;

	std::shared_ptr<const Body> body;
};

struct Yaml::Entry {
	Text key;
	Yaml value;
	int line;
};

template <> Text Yaml::As<Text>() const;
template <> bool Yaml::As<bool>() const;
template <> int Yaml::As<int>() const;
template <> int64_t Yaml::As<int64_t>() const;
template <> float Yaml::As<float>() const;
template <> double Yaml::As<double>() const;
}
