/*
 * Fills the program's addresses and keys from a YAML file or from one server root. Read looks each
 * name up in the table of Settings, checks its value and writes the variables only after the whole
 * file has passed. ReadOwn adds the demand that no address and no `desKey` is left empty.
 * UseServer bypasses the file and derives the addresses of content and pages from the root.
 */
#include "Deployment.h"

#include "Global.h"
#include "engine/core/Error.h"
#include "engine/system/Http.h"
#include "engine/system/Paths.h"

#include <yaml-cpp/yaml.h>

using namespace std;

namespace Rivu {
namespace {
	constexpr string_view PLAIN_HTTP = "http://";

	// The expected form of a setting, empty for a valid value. Plain http would let an attacker on the network replace what the
	// game runs; an address without a scheme counts as plain http.
	Text ExpectedForm(const Text &name, const Text &value)
	{
		constexpr size_t KEY_CHARACTERS = 8;
		// Goes by the name, so a new setting with "Url" in it is checked without further code.
		if(Texts::Contains(name, "Url") && !Http::IsSafe(value))
			return "an https address, such as https://play.example.com/, or http on this very machine";
		// Counts bytes: a letter outside ASCII takes more than one.
		if(name == "desKey" && value.size() != KEY_CHARACTERS)
			return "a key of " + to_string(KEY_CHARACTERS) + " characters";
		return "";
	}
}

void Deployment::Read(const Text &path)
{
	constexpr const char *FORM = "expected a line like  srvUrl: https://play.example.com/";
	auto refuse = [&](const YAML::Mark &mark, const Text &why) {
		// The parser counts lines from 0, people from 1. As this throws, the code after a refusal
		// can rely on the condition that it checked.
		throw ParseError(path + ", line " + to_string(mark.line + 1) + ": " + why);
	};

	// Collected first, so that an error further down leaves all variables as they were.
	map<Text *, Text> values;
	try {
		YAML::Node file = YAML::LoadFile(path);
		if(!file.IsMap())
			refuse(file.Mark(), FORM);
		for(const auto &entry : file) {
			// A key that is not plain text becomes an empty name and is refused as unknown below.
			Text name = entry.first.as<Text>("");
			auto setting = Settings().find(name);
			if(setting == Settings().end()) {
				Text settingNames;
				for(const auto &[other, value] : Settings())
					settingNames += " " + other;
				refuse(entry.first.Mark(), "there is no setting \"" + name + "\", but these:" + settingNames);
			}

			// A name with nothing after the colon is null in YAML and ends here, as do lists and
			// maps; a quoted empty text is a scalar and goes on.
			if(!entry.second.IsScalar())
				refuse(entry.first.Mark(), name + " has no value");
			Text value = entry.second.as<Text>();
			// The key itself must not appear in an error message.
			if(Text expected = ExpectedForm(name, value); !expected.empty())
				refuse(entry.second.Mark(), name + " is \"" + (name == "desKey" ? "***" : value) + "\"; expected " + expected);
			values[setting->second] = value;
		}
	}
	catch(const YAML::Exception &e) {
		// A file that cannot be opened arrives here too, as the parser reports that with its own
		// exception.
		refuse(e.mark, FORM);
	}

	for(auto &[setting, value] : values)
		*setting = value;
}

void Deployment::ReadOwn()
{
	Text path = Paths::Root() + "deployment.yaml";
	Read(path);
	for(const auto &[name, value] : Settings()) {
		// Looks at the variables, not the file, so a value that was set before also counts. Other
		// settings may stay empty.
		if(value->empty() && (Texts::Contains(name, "Url") || name == "desKey"))
			throw ParseError(path + ": there is no setting \"" + name + "\"");
	}
}

void Deployment::UseServer(const Text &root)
{
	if(!Http::IsSafe(root))
		throw ParseError("a server elsewhere needs an https address: " + root);

	// Paths are appended to this, so it must end with a slash; the cut after the host below also
	// relies on finding one. IsLocal reads `srvUrl`, which therefore has to be set first.
	Global::sdkUrl = Global::srvUrl = root.ends_with('/') ? root : root + "/";
	Global::cdnUrl1 = Global::cdnUrl2 = Global::srvUrl() + "content/";

	// Browsers open these pages, and other users of this machine can see the opened address: a sandbox serves them outside of its
	// secret path.
	const Text pages = IsLocal() ? Global::srvUrl().substr(0, Global::srvUrl().find('/', PLAIN_HTTP.size()) + 1) : Global::srvUrl();
	Global::privacyUrl = pages + "privacy.html";
	Global::protocolUrl = pages + "terms.html";
	Global::fanPageUrl = pages + "fans.html";
	payUrl = payUrlXiaomi = pages + "pay.html";
}

bool Deployment::IsLocal() { return Global::srvUrl().starts_with(PLAIN_HTTP); }

const map<Text, Text *> &Deployment::Settings()
{
	// Read refuses names that have no row here, so a new setting needs one. The pointers let it
	// write to the variables directly.
	static const map<Text, Text *> settings{
		{"sdkUrl", &Global::sdkUrl.Mutable()},
		{"srvUrl", &Global::srvUrl.Mutable()},
		{"cdnUrl1", &Global::cdnUrl1.Mutable()},
		{"cdnUrl2", &Global::cdnUrl2.Mutable()},
		{"privacyUrl", &Global::privacyUrl.Mutable()},
		{"protocolUrl", &Global::protocolUrl.Mutable()},
		{"fanPageUrl", &Global::fanPageUrl.Mutable()},
		{"clientId", &Global::clientId.Mutable()},
		{"desKey", &desKey.Mutable()},
		{"signPrefix", &signPrefix.Mutable()},
		{"signSuffix", &signSuffix.Mutable()},
		{"signText", &signText.Mutable()},
		{"elvaKey", &elvaKey.Mutable()},
		{"elvaDomain", &elvaDomain.Mutable()},
		{"elvaPlatform", &elvaPlatform.Mutable()},
		{"contactLines", &contactLines.Mutable()},
		{"payUrl", &payUrl.Mutable()},
		{"payUrlXiaomi", &payUrlXiaomi.Mutable()},
	};

	return settings;
}
}
