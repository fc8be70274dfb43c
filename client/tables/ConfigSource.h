#pragma once

#include "engine/core/Error.h"
#include "engine/core/RunGuarded.h"

namespace Rivu::Config {
// Runs `read`, and puts `name` in front of any error.
void ReadWithName(const Text &name, const FunctionRef &read);

// Reads all parts that can be read and logs the errors of the others, then throws. Gives up after too many errors.
template <class Parts, class Read> void ReadEach(const Parts &parts, Read read)
{
	constexpr int MAX_ERRORS = 10;
	int broken = 0;
	for(const auto &part : parts) {
		if(!RunGuarded("config", [&] { read(part); }))
			++broken;
		if(broken == MAX_ERRORS)
			break;
	}
	if(broken)
		throw ParseError("not all of it can be read");
}

// Files of the bundle "config". All sources are read first, and published only when all could be read.
class ConfigSource {
public:
	explicit ConfigSource(std::vector<const char *> files);
	ConfigSource(const ConfigSource &) = delete;
	virtual ~ConfigSource() = default;
	// See Config::Init.
	static bool ReadAll();

	virtual void Begin() {}
	virtual void Read(const Text &file, Text content) = 0;
	virtual void Publish() {}

	std::vector<const char *> files;
	bool isNeeded = true;
};

// A file in a format of its own, which is read after the tables.
class ConfigFile : public ConfigSource {
public:
	ConfigFile(const char *file, void (*read)(const Text &content)) : ConfigSource({file}), read(read) {}

	void Read(const Text &, Text text) override
	{
		content = std::move(text);
		std::erase(content, '\r');
	}

	void Publish() override { read(std::exchange(content, {})); }

private:
	void (*read)(const Text &);
	Text content;
};
}
