// What a text in YAML says: read once, then only looked at. Any part of it is small to copy and keeps the line
// that it stands in, so that trees can be put together out of several files.
#pragma once

#include "Texts.h"

namespace Engine {
class Yaml {
public:
	struct Entry;

	// Fails with the line that cannot be read.
	static Yaml Parse(const Text &text);
	static Yaml List(std::vector<Yaml> items);
	static Yaml Map(std::vector<Entry> entries, int line);

	// False where nothing stands, not even "nothing" itself.
	explicit operator bool() const { return bool(body); }
	bool IsNull() const { return What() == NOTHING; }
	bool IsText() const { return What() == TEXT; }
	bool IsList() const { return What() == LIST; }
	bool IsMap() const { return What() == MAP; }
	int Line() const;

	// In their order; empty for whatever has none.
	const std::vector<Entry> &Entries() const;
	const std::vector<Yaml> &Items() const;
	Yaml operator[](const Text &key) const;
	// Fails past the end.
	const Yaml &operator[](int i) const;

	// A text, a number, a truth; fails when it reads as none.
	template <class T> T As() const;

private:
	enum Kind { NOTHING, TEXT, LIST, MAP };
	struct Body;
	class Builder;
	class QuickReader;
	Kind What() const;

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
