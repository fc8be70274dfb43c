/*
 * Encrypts texts with AES-256 in GCM mode, under a key kept in the persistent folder. Encrypt
 * joins a fresh nonce, the tag and the ciphertext, and writes them as Base64; Decrypt cuts them
 * apart at the same places. Both start with BeginCipher, which reads the key and mixes in the
 * purpose. A change to the order or sizes of the parts makes texts that are already stored
 * unreadable.
 */
#include "Encryption.h"

#include "Files.h"
#include "Paths.h"
#include "engine/core/Encodings.h"
#include "engine/core/RunGuarded.h"

#include <fcntl.h>
#include <openssl/evp.h>
#include <openssl/rand.h>
#include <sys/stat.h>
#include <unistd.h>

using namespace std;

namespace Engine {
namespace {
	constexpr size_t KEY_SIZE = 32;
	constexpr size_t NONCE_SIZE = 12;
	constexpr size_t TAG_SIZE = 16;

	uint8_t *AsBytes(Text &bytes) { return reinterpret_cast<uint8_t *>(bytes.data()); }
	const uint8_t *AsBytes(const Text &bytes) { return reinterpret_cast<const uint8_t *>(bytes.data()); }

	Text RandomBytes(size_t count)
	{
		Text bytes(count, 0);
		if(RAND_bytes(AsBytes(bytes), int(count)) != 1)
			throw Error("no random numbers for a key");
		return bytes;
	}

	// Made on first use, in a file that nobody else may read.
	Text ReadOrMakeKey()
	{
		Text path = Paths::PersistentFile("key");
		if(Files::Exists(path)) {
			if(Text key = Files::ReadBytes(path); key.size() == KEY_SIZE) {
				// Narrows the rights of a key file that was copied or restored with wider ones.
				chmod(path.c_str(), 0600);
				return key;
			}
			// A key of the wrong size must go first, since O_EXCL below refuses an existing file.
			// What was encrypted with it stays unreadable.
			Files::Remove(path);
		}

		Text key = RandomBytes(KEY_SIZE);
		Files::MakeFolder(Paths::Persistent());
		const int file = open(path.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, 0600);
		// The key has to reach the disk before it is used, or a crash could leave texts that no
		// key opens.
		const bool isWritten = file >= 0 && write(file, key.data(), KEY_SIZE) == ssize_t(KEY_SIZE) && !fsync(file);
		if(file >= 0)
			close(file);

		if(!isWritten)
			throw IoError(path + ": no key");
		return key;
	}

	using Cipher = unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX *)>;

	// The directions by the library's numbers.
	enum Direction { DECRYPT, ENCRYPT };

	Cipher BeginCipher(const Text &nonce, const Text &purpose, Direction direction)
	{
		Cipher cipher(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
		int size;
		EVP_CipherInit_ex(cipher.get(), EVP_aes_256_gcm(), nullptr, AsBytes(ReadOrMakeKey()), AsBytes(nonce), direction);
		// Without an output buffer, the purpose is only authenticated: it is not stored in the
		// result, but the tag depends on it.
		EVP_CipherUpdate(cipher.get(), nullptr, &size, AsBytes(purpose), int(purpose.size()));
		return cipher;
	}
}

Text Encryption::Encrypt(const Text &plain, const Text &purpose)
{
	// The nonce must be new for each text, as GCM breaks when one repeats under the same key. The
	// ciphertext is as long as the plain text.
	Text nonce = RandomBytes(NONCE_SIZE), ciphertext(plain.size(), 0), tag(TAG_SIZE, 0);
	Cipher cipher = BeginCipher(nonce, purpose, ENCRYPT);
	int size;
	if(!EVP_CipherUpdate(cipher.get(), AsBytes(ciphertext), &size, AsBytes(plain), int(plain.size())) ||
		!EVP_CipherFinal_ex(cipher.get(), AsBytes(tag), &size) ||
		!EVP_CIPHER_CTX_ctrl(cipher.get(), EVP_CTRL_GCM_GET_TAG, TAG_SIZE, tag.data()))
		throw Error("a text could not be encrypted");
	// A text of 5 bytes gives 12 + 16 + 5 = 33 bytes, or 44 characters in Base64.
	return Encodings::Base64(nonce + tag + ciphertext);
}

Text Encryption::Decrypt(const Text &encrypted, const Text &purpose)
{
	Text plain;
	RunGuarded("decryption", [&] {
		const Text all = Encodings::FromBase64(encrypted);
		// An empty plain text still has a nonce and a tag, so exactly 28 bytes are valid.
		if(all.size() < NONCE_SIZE + TAG_SIZE)
			throw ParseError("no encrypted text");

		Text tag = all.substr(NONCE_SIZE, TAG_SIZE);
		const Text ciphertext = all.substr(NONCE_SIZE + TAG_SIZE);
		Text read(ciphertext.size(), 0), end(TAG_SIZE, 0);

		Cipher cipher = BeginCipher(all.substr(0, NONCE_SIZE), purpose, DECRYPT);
		int size;
		EVP_CipherUpdate(cipher.get(), AsBytes(read), &size, AsBytes(ciphertext), int(ciphertext.size()));
		// The tag must be set before the final step, which compares it.
		EVP_CIPHER_CTX_ctrl(cipher.get(), EVP_CTRL_GCM_SET_TAG, TAG_SIZE, tag.data());
		if(EVP_CipherFinal_ex(cipher.get(), AsBytes(end), &size) != 1)
			throw ParseError("an encrypted text was changed");
		// Handed over only after the tag has matched. Until then the bytes in `read` may be
		// forged, and an error leaves `plain` empty.
		plain = std::move(read);
	});
	return plain;
}
}
