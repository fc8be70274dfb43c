/*
 * Separate conversions between bytes and text that share no state. The checksum, the cipher and
 * the writing of Base64 go through OpenSSL; URL encoding and the reading of Base64 are done here.
 */
#include "Encodings.h"

#include "Error.h"

#include <openssl/evp.h>

using namespace std;

namespace Engine {
Text Encodings::UrlEncode(const Text &text)
{
	Text encoded;
	// Unsigned, since isalnum and the index into the digits need values from 0 to 255. A letter of
	// several bytes gets one escape for each: "é" in UTF-8 becomes "%C3%A9".
	for(unsigned char c : text) {
		if(isalnum(c) || string_view("-_.!*()").find(char(c)) != string_view::npos)
			encoded += char(c);
		else if(c == ' ')
			encoded += '+';
		else
			encoded += {'%', "0123456789ABCDEF"[c >> 4], "0123456789ABCDEF"[c & 15]};
	}
	return encoded;
}

// `digits` has to hold sixteen characters; through it the caller chooses capital or small letters.
Text Encodings::Md5(const Text &bytes, const char *digits)
{
	unsigned char sum[EVP_MAX_MD_SIZE];
	unsigned size = 0;
	EVP_Digest(bytes.data(), bytes.size(), sum, &size, EVP_md5(), nullptr);
	Text hex;
	for(unsigned i = 0; i < size; ++i)
		hex += {digits[sum[i] >> 4], digits[sum[i] & 15]};
	return hex;
}

// Triple DES with the same key three times equals single DES, which the library offers only in its legacy part.
Text Encodings::DesEcb(const Text &blocks, const Text &key)
{
	// The key has to have 8 bytes, since the cipher reads 24 from `thrice`.
	Text thrice = key + key + key, result(blocks.size(), 0);
	int size = 0;
	unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX *)> cipher(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
	EVP_EncryptInit_ex(cipher.get(), EVP_des_ede3_ecb(), nullptr, reinterpret_cast<const unsigned char *>(thrice.data()), nullptr);
	// Without padding the result is as long as the input, which has to be a multiple of 8 bytes.
	EVP_CIPHER_CTX_set_padding(cipher.get(), 0);
	EVP_EncryptUpdate(cipher.get(), reinterpret_cast<unsigned char *>(result.data()), &size,
		reinterpret_cast<const unsigned char *>(blocks.data()), int(blocks.size()));
	return result;
}

Text Encodings::Base64(const Text &bytes)
{
	// One more than the text needs, for the zero that EVP_EncodeBlock writes at its end; the
	// resize cuts it off.
	Text text((bytes.size() + 2) / 3 * 4 + 1, 0);
	text.resize(size_t(EVP_EncodeBlock(reinterpret_cast<unsigned char *>(text.data()),
		reinterpret_cast<const unsigned char *>(bytes.data()), int(bytes.size()))));
	return text;
}

Text Encodings::FromBase64(const Text &text)
{
	constexpr char LETTERS[] = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
	Text digits = text;
	erase_if(digits, [](char c) { return c == ' ' || c == '\t' || c == '\r' || c == '\n'; });
	size_t size = min(digits.find('='), digits.size());
	size_t filled = digits.size() - size;
	if(digits.size() % 4 || filled > 2 || digits.find_first_not_of('=', size) != Text::npos)
		throw ParseError("no Base64 text");

	Text bytes;
	uint32_t bits = 0;
	for(size_t i = 0; i < size; ++i) {
		size_t value = string_view(LETTERS).find(digits[i]);
		if(value == Text::npos)
			throw ParseError("no Base64 text");
		bits = bits << 6 | uint32_t(value);
		// The first digit of four completes no byte; after the others 4, 2 and 0 bits remain for
		// the next. "TW" is 19 and 22, together 1238, and 1238 >> 4 is 77, an "M". Older bits fall
		// away in the cast.
		if(i % 4)
			bytes += char(bits >> (6 - i % 4 * 2));
	}
	return bytes;
}

Text Encodings::ToValidUtf8(const Text &bytes)
{
	// Leaves out a byte order mark at the beginning, which would otherwise become part of the
	// text.
	return Texts::FromUtf16(Texts::ToUtf16(bytes.starts_with("\xEF\xBB\xBF") ? bytes.substr(3) : bytes));
}
}
