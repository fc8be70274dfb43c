#include "ProjectFiles.h"

#include "engine/system/Files.h"
#include "engine/system/Paths.h"

using namespace std;

namespace Rivu {
Text ProjectFiles::Read(const Text &file)
{
	const Text path = Paths::Root() + file;
	return Files::Exists(path) ? Files::ReadBytes(path) : "";
}

Json ProjectFiles::ReadJson(const Text &file)
{
	try {
		return Json::Parse(Read(file));
	}
	catch(const Error &) {
		return {};
	}
}

Text ProjectFiles::TextOf(const Text &key, Language language)
{
	static const map<Text, vector<Text>> texts = [] {
		map<Text, vector<Text>> read;
		istringstream rows(Read("content/config/ct_language_key"));
		for(Text row, cell, name; getline(rows, row);) {
			istringstream cells(row);
			getline(cells, name, '\t');
			while(getline(cells, cell, '\t'))
				read[name].push_back(cell);
		}
		return read;
	}();
	const auto found = texts.find(key);
	return found != texts.end() && found->second.size() > language ? found->second[language] : "";
}

bool ProjectFiles::HasTemplate(const Text &name) { return Files::Exists(Paths::Root() + "content/" + name + ".yaml"); }
}
