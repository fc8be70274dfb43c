#include "Deployment.h"

#include "Error.h"
#include "Global.h"
#include "Http.h"

#include <yaml-cpp/yaml.h>

using namespace std;

namespace Rivu {
namespace {
	// Whoever sits on the way could change what the game runs. An address without a scheme would be plain http, too.
	bool IsTaken(const Text &name, const Text &value) { return !Texts::Contains(name, "Url") || Http::IsSafe(value); }
}

void Deployment::Read(const Text &path)
{
	static const map<Text, Text *> places{
		{"sdkUrl", &Global::sdkUrl}, {"srvUrl", &Global::srvUrl}, {"cdnUrl1", &Global::cdnUrl1}, {"cdnUrl2", &Global::cdnUrl2},
		{"privacyUrl", &Global::privacyUrl}, {"protocolUrl", &Global::protocolUrl}, {"clientId", &Global::clientId},
		{"desKey", &desKey}, {"signPrefix", &signPrefix}, {"signSuffix", &signSuffix}, {"signText", &signText},
		{"elvaKey", &elvaKey}, {"elvaDomain", &elvaDomain}, {"elvaPlatform", &elvaPlatform}, {"contactLines", &contactLines}, {"payUrl", &payUrl}, {"payUrlXiaomi", &payUrlXiaomi},
		{"fanPageUrl", &Global::fanPageUrl}};
	Guarded("deployment", [&] {
		for(const auto &entry : YAML::LoadFile(path)) {
			Text name = entry.first.as<Text>();
			auto place = places.find(name);
			if(place == places.end())
				Log::Warning(path + ": nobody knows " + name);
			else if(Text value = entry.second.as<Text>(); IsTaken(name, value))
				*place->second = value;
			else
				Log::Error(path + ": " + name + " has to be an https address");
		}
	});
}

void Deployment::UseServer(const Text &root)
{
	if(!Http::IsSafe(root))
		throw FormatError("a server elsewhere needs an https address: " + root);
	Global::sdkUrl = Global::srvUrl = root.ends_with('/') ? root : root + "/";
	Global::cdnUrl1 = Global::cdnUrl2 = Global::srvUrl + "content/";
	Global::privacyUrl = Global::srvUrl + "privacy.html";
	Global::protocolUrl = Global::srvUrl + "terms.html";
	Global::fanPageUrl = Global::srvUrl + "fans.html";
	payUrl = payUrlXiaomi = Global::srvUrl + "pay.html";
}
}
