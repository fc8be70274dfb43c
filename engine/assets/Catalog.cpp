/*
 * Keeps one map from names to files and answers lookups from it, falling back to the packaged
 * files. SetFiles swaps the whole map at once.
 */
#include "Catalog.h"

#include "engine/core/Shared.h"
#include "engine/system/Files.h"
#include "engine/system/Paths.h"

using namespace std;

namespace Engine {
namespace {
	struct ReleaseFiles {
		map<Text, Text> byName;
	};

	map<Text, Text> &listed = Service<ReleaseFiles>().byName;
}

vector<Text> Catalog::SetFiles(map<Text, Text> files)
{
	vector<pair<Text, Text>> changes;
	ranges::set_symmetric_difference(listed, files, back_inserter(changes));
	listed = std::move(files);
	vector<Text> names;
	for(const auto &[name, file] : changes) {
		// A changed file comes twice in a row, once for each path, so comparing with the last name
		// is enough.
		if(names.empty() || names.back() != name)
			names.push_back(name);
	}
	return names;
}

Text Catalog::PackagedPath(const Text &name) { return Paths::Inside(Paths::Packaged(), name); }

Text Catalog::FindFile(const Text &name)
{
	if(auto file = listed.find(name); file != listed.end() && Files::Exists(file->second))
		return file->second;
	Text packaged = PackagedPath(name);
	return Files::Exists(packaged) ? packaged : "";
}
}
