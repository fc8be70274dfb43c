#include "Encryption.h"

#include "Bytes.h"
#include "Files.h"

#include <fcntl.h>
#include <openssl/evp.h>
#include <openssl/rand.h>
#include <sys/stat.h>
#include <unistd.h>

using namespace std;

namespace Engine {
namespace {
	constexpr size_t KEY_SIZE = 32, NONCE_SIZE = 12, TAG_SIZE = 16;

	uint8_t *Raw(Text &bytes) { return reinterpret_cast<uint8_t *>(bytes.data()); }
	const uint8_t *Raw(const Text &bytes) { return reinterpret_cast<const uint8_t *>(bytes.data()); }

	Text Dice(size_t count)
	{
		Text bytes(count, 0);
		if(RAND_bytes(Raw(bytes), int(count)) != 1)
			throw Error("no random numbers for a key");
		return bytes;
	}

	// Made on first use, in a file that nobody else may read.
	Text Key()
	{
		Text path = Paths::Join(Paths::Persistent(), "key");
		if(Files::Exists(path)) {
			if(Text key = Files::ReadBytes(path); key.size() == KEY_SIZE) {
				chmod(path.c_str(), 0600);
				return key;
			}
			Files::Remove(path);
		}
		Text key = Dice(KEY_SIZE);
		Files::MakeFolder(Paths::Persistent());
		int file = open(path.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, 0600);
		bool isGood = file >= 0 && write(file, key.data(), KEY_SIZE) == ssize_t(KEY_SIZE) && !fsync(file);
		if(file >= 0)
			close(file);
		if(!isGood)
			throw IoError(path + ": no key");
		return key;
	}

	using Cipher = unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX *)>;

	Cipher Begin(const Text &nonce, const Text &purpose, bool isClosing)
	{
		Cipher cipher(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
		int size;
		EVP_CipherInit_ex(cipher.get(), EVP_aes_256_gcm(), nullptr, Raw(Key()), Raw(nonce), isClosing);
		EVP_CipherUpdate(cipher.get(), nullptr, &size, Raw(purpose), int(purpose.size()));
		return cipher;
	}
}

Text Encryption::Encrypt(const Text &plain, const Text &purpose)
{
	Text nonce = Dice(NONCE_SIZE), hidden(plain.size(), 0), tag(TAG_SIZE, 0);
	Cipher cipher = Begin(nonce, purpose, true);
	int size;
	if(!EVP_CipherUpdate(cipher.get(), Raw(hidden), &size, Raw(plain), int(plain.size())) ||
		!EVP_CipherFinal_ex(cipher.get(), Raw(tag), &size) ||
		!EVP_CIPHER_CTX_ctrl(cipher.get(), EVP_CTRL_GCM_GET_TAG, TAG_SIZE, tag.data()))
		throw Error("a text could not be sealed");
	return Bytes::Base64(nonce + tag + hidden);
}

Text Encryption::Decrypt(const Text &sealed, const Text &purpose)
{
	Text plain;
	RunGuarded("seal", [&] {
		Text all = Bytes::FromBase64(sealed);
		if(all.size() < NONCE_SIZE + TAG_SIZE)
			throw ParseError("no sealed text");
		Text tag = all.substr(NONCE_SIZE, TAG_SIZE), hidden = all.substr(NONCE_SIZE + TAG_SIZE), read(hidden.size(), 0), end(TAG_SIZE, 0);
		Cipher cipher = Begin(all.substr(0, NONCE_SIZE), purpose, false);
		int size;
		EVP_CipherUpdate(cipher.get(), Raw(read), &size, Raw(hidden), int(hidden.size()));
		EVP_CIPHER_CTX_ctrl(cipher.get(), EVP_CTRL_GCM_SET_TAG, TAG_SIZE, tag.data());
		if(EVP_CipherFinal_ex(cipher.get(), Raw(end), &size) != 1)
			throw ParseError("a sealed text was changed");
		plain = std::move(read);
	});
	return plain;
}
}
