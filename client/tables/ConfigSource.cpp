/*
 * Reads all registered config files, then publishes them. Each source joins a shared list on
 * construction; ReadAll goes over that list once to read and once to publish. After everything has
 * been read whole once, a later broken read publishes nothing, so the tables in use stay. Before
 * that, sources are published even after a broken read.
 */
#include "ConfigSource.h"

#include "client/assets/Asset.h"

using namespace std;

namespace Rivu::Config {
namespace {
	struct ConfigSources {
		vector<ConfigSource *> all;
		// All tables have been read once. From then on, new ones are published only if all of them are there.
		bool wereAllRead = false;
	};

	// Logs an error with the file's name.
	bool RunForFile(const Text &file, const FunctionRef &step)
	{
		return RunGuarded("config", [&] { ReadWithName(file, step); });
	}

	bool ReadFiles(ConfigSource &source)
	{
		source.Begin();
		// Stops at the source's first broken file. A missing file that isn't needed counts as
		// read.
		return ranges::all_of(source.files, [&](const char *file) {
			return RunForFile(file, [&] {
				if(optional<Text> content = Asset::LoadText(file, "config"))
					source.Read(file, std::move(*content));
				else if(source.isNeeded)
					throw KeyError("there is no such table");
			});
		});
	}
}

void ReadWithName(const Text &name, const FunctionRef &read)
{
	try {
		read();
	}
	catch(const Error &e) {
		// The check keeps nested calls from putting the same name in front twice.
		throw ParseError(e.message.starts_with(name) ? e.message : name + ": " + e.message);
	}
}

// The list keeps the bare pointer, so a source must live as long as ReadAll may run.
ConfigSource::ConfigSource(vector<const char *> files) : files(std::move(files)) { Service<ConfigSources>().all.push_back(this); }

bool ConfigSource::ReadAll()
{
	ConfigSources &sources = Service<ConfigSources>();
	bool isWhole = true;
	// With &= the reading still runs after a failure, so one pass logs the errors of all sources.
	for(ConfigSource *source : sources.all)
		isWhole &= ReadFiles(*source);
	if(sources.wereAllRead && !isWhole)
		return false;

	sources.wereAllRead |= isWhole;
	for(ConfigSource *source : sources.all)
		isWhole &= RunForFile(source->files.empty() ? "" : source->files[0], [&] { source->Publish(); });
	return isWhole;
}
}
