#pragma once

#include "Owned.h"
#include "engine/core/Texts.h"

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
	static constexpr const char *SANDBOX_URL = "http://127.0.0.1:8028/";
	// Puts all servers behind one address, as in the sandbox.
	static void UseServer(const Text &root);
	// Whether the game server runs on this very machine, as a sandbox does. Only there an address may be plain http.
	static bool IsLocal();

	static inline Owned<Text, Deployment> desKey;
	static inline Owned<Text, Deployment> signPrefix;
	static inline Owned<Text, Deployment> signSuffix;
	static inline Owned<Text, Deployment> signText;

	// Access to the platform's customer service.
	static inline Owned<Text, Deployment> elvaKey;
	static inline Owned<Text, Deployment> elvaDomain;
	static inline Owned<Text, Deployment> elvaPlatform;
	// Lines that the hall's contact text omits on platforms that forbid outside groups.
	static inline Owned<Text, Deployment> contactLines;
	// The payment page.
	static inline Owned<Text, Deployment> payUrl;
	// The payment page of one shop.
	static inline Owned<Text, Deployment> payUrlXiaomi;

private:
	// The variable behind each setting.
	static const std::map<Text, Text *> &Settings();
};
}
