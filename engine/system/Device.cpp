/*
 * Answers questions about the device from the environment, the system and its network interfaces,
 * and passes texts to and from the clipboard. Language, model, system and id are found on the
 * first call and kept until the program ends. The network is looked up anew in each call, since it
 * can change while the game runs.
 */
#include "Device.h"

#include "Files.h"
#include "Paths.h"
#include "engine/core/Clock.h"
#include "engine/core/Encodings.h"
#include "engine/core/RunGuarded.h"

#include <SDL.h>
#include <arpa/inet.h>
#include <ifaddrs.h>
#include <net/if.h>
#include <sys/utsname.h>

using namespace std;

namespace Engine {
namespace {
	Text FindLanguage()
	{
		// In the order in which the C library ranks them. With just LANG set to "ja_JP.UTF-8", the
		// result is "Japanese".
		for(const char *name : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
			if(const char *value = getenv(name); value && *value) {
				for(auto [code, language] : {pair{"zh", "Chinese"}, {"ja", "Japanese"}, {"ar", "Arabic"}}) {
					if(Text(value).starts_with(code))
						return language;
				}
			}
		}
		return "English";
	}

	utsname ReadSystem()
	{
		utsname system{};
		uname(&system);
		return system;
	}

	// The device's id, which is made on the first start.
	Text ReadOrMakeId()
	{
		const Text path = Paths::PersistentFile("device");
		Text id;
		RunGuarded("device id", [&] {
			if(Files::Exists(path))
				id = Files::ReadText(path);
			// The length of an MD5 sum in hex digits. A file of another length is replaced by a
			// new id.
			if(id.size() == 32)
				return;

			random_device random;
			id = Encodings::Md5(to_string(random()) + "/" + to_string(random()) + "/" + to_string(random()) + "/" +
				to_string(Clock::UnixMillis()));
			// Comes after id is set, so that this run has an id even if the file cannot be
			// written.
			Files::WriteLasting(path, id);
		});
		return id;
	}

	struct Network {
		Text name, address;
	};

	// The first one that is up.
	optional<Network> FindNetwork()
	{
		ifaddrs *all = nullptr;
		if(getifaddrs(&all))
			return nullopt;

		// Frees the list on every way out. The result therefore copies the name and address.
		unique_ptr<ifaddrs, void (*)(ifaddrs *)> held(all, freeifaddrs);
		for(ifaddrs *i = all; i; i = i->ifa_next) {
			// An interface may have no address at all, which must be tested before its family is
			// read.
			if(!i->ifa_addr || i->ifa_addr->sa_family != AF_INET || i->ifa_flags & IFF_LOOPBACK || !(i->ifa_flags & IFF_RUNNING))
				continue;
			char text[INET_ADDRSTRLEN] = {};
			inet_ntop(AF_INET, &reinterpret_cast<sockaddr_in *>(i->ifa_addr)->sin_addr, text, sizeof text);
			return Network{.name = i->ifa_name, .address = text};
		}
		return nullopt;
	}

	Text copiedText;
	bool HasDesktop() { return SDL_WasInit(SDL_INIT_VIDEO); }
}

const Text &Device::LanguageName()
{
	static const Text name = FindLanguage();
	return name;
}

const Text &Device::Model()
{
	static const Text model = ReadSystem().machine;
	return model;
}

const Text &Device::OsText()
{
	static const Text text = Text(ReadSystem().sysname) + " " + ReadSystem().release;
	return text;
}

const Text &Device::UniqueId()
{
	// Read once, so the persistent folder must be chosen before the first call.
	static const Text id = ReadOrMakeId();
	return id;
}

Device::Reachability Device::GetReachability()
{
	const optional<Network> network = FindNetwork();
	if(!network)
		return NONE;
	// Names such as "wwan0" and "rmnet0" mean a mobile network; "wlan0" and "eth0" count as local.
	return network->name.starts_with("ww") || network->name.starts_with("rmnet") ? CARRIER : LOCAL_NETWORK;
}

Text Device::LocalIpv4()
{
	const optional<Network> network = FindNetwork();
	return network ? network->address : "";
}

void Device::Copy(const Text &text)
{
	// Kept here too, so that Paste works without a desktop.
	copiedText = text;
	if(HasDesktop())
		SDL_SetClipboardText(text.c_str());
}

Text Device::Paste()
{
	char *text = HasDesktop() ? SDL_GetClipboardText() : nullptr;
	if(text)
		copiedText = text;
	// SDL allocated the text, so SDL must free it; null is allowed.
	SDL_free(text);
	return copiedText;
}
}
