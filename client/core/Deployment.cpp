#include "Deployment.h"

#include "Error.h"
#include "Global.h"

#include <yaml-cpp/yaml.h>

using namespace std;

namespace Rivu {
void Deployment::Read(const Text &path)
{
	static const map<Text, Text *> places{
		{"sdkUrl", &Global::sdkUrl}, {"srvUrl", &Global::srvUrl}, {"cdnUrl1", &Global::cdnUrl1}, {"cdnUrl2", &Global::cdnUrl2},
		{"privacyUrl", &Global::privacyUrl}, {"protocolUrl", &Global::protocolUrl}, {"clientId", &Global::clientId},
		{"desKey", &desKey}, {"signPrefix", &signPrefix}, {"signSuffix", &signSuffix}, {"signText", &signText},
		{"elvaKey", &elvaKey}, {"elvaDomain", &elvaDomain}, {"elvaPlatform", &elvaPlatform}, {"payUrl", &payUrl}, {"payUrlXiaomi", &payUrlXiaomi},
		{"fanPageUrl", &Global::fanPageUrl}};
	Guarded("deployment", [&] {
		for(const auto &entry : YAML::LoadFile(path)) {
			Text name = entry.first.as<Text>();
			if(auto place = places.find(name); place != places.end())
				*place->second = entry.second.as<Text>();
			else
				Log::Warning(path + ": nobody knows " + name);
		}
	});
}

void Deployment::UseServer(const Text &root)
{
	Global::sdkUrl = Global::srvUrl = root.ends_with('/') ? root : root + "/";
	Global::cdnUrl1 = Global::cdnUrl2 = Global::srvUrl + "content/";
	Global::privacyUrl = Global::srvUrl + "privacy.html";
	Global::protocolUrl = Global::srvUrl + "terms.html";
	Global::fanPageUrl = Global::srvUrl + "fans.html";
	payUrl = payUrlXiaomi = Global::srvUrl + "pay.html";
}
}
