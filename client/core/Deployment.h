#pragma once

#include "Texts.h"

namespace Rivu {
// Settings of an installation: the addresses of its servers and its signing keys. They stand in deployment.yaml, not in the source.
class Deployment {
public:
	// Settings that the file does not name keep their values. Addresses on other machines must be https. An invalid file throws, with
	// the line and the expected value: the game must not connect to other servers than the configured ones.
	static void Read(const Text &path);
	// Reads the installation's own file, which has every address.
	static void ReadOwn();
	// The srvUrl of the shipped file: with it the game starts its own sandbox.
	static constexpr const char *SANDBOX = "http://127.0.0.1:8028/";
	// Puts all servers behind one address, as in the sandbox.
	static void UseServer(const Text &root);

	static inline Text desKey;
	static inline Text signPrefix;
	static inline Text signSuffix;
	static inline Text signText;

	// Access to the platform's customer service.
	static inline Text elvaKey;
	static inline Text elvaDomain;
	static inline Text elvaPlatform;
	// Lines that the hall's contact text omits on platforms that forbid outside groups.
	static inline Text contactLines;
	// The payment page.
	static inline Text payUrl;
	// The payment page of one shop.
	static inline Text payUrlXiaomi;

private:
	// The variable behind each setting.
	static const std::map<Text, Text *> &Settings();
};
}
