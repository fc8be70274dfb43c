/*
 * Fixed keys and texts make both kinds of signature repeatable, so whole query strings can be
 * compared. Parameters come out sorted by name and encoded, with the signature last.
 */
#include "client/core/SignedRequests.h"

#include "client/core/Deployment.h"
#include "engine/core/Encodings.h"
#include "tests/stage/Arrange.h"
#include "tests/stage/ScopedValue.h"

using namespace std;
using namespace Rivu;

// Expected values from openssl, base64 and md5sum.
TEST(SignedRequests, TheSignatureIsWhatThePlatformExpects)
{
	const ScopedValue desKey(Arrange(Deployment::desKey), "8bytekey");
	const ScopedValue signPrefix(Arrange(Deployment::signPrefix), "ABCDEF");
	// Prefix and suffix have 6 + 18 = 24 characters, three full blocks of DES, so the padding is a
	// block of its own: 32 bytes, or 44 characters in Base64.
	const ScopedValue signSuffix(Arrange(Deployment::signSuffix), "abcdefghijklmnopqr");
	const ScopedValue signText(Arrange(Deployment::signText), "signing text");

	SignedRequests::Params params{{"userId", "10001"}, {"token", "t/1"}, {"clientId", "a,b c"}};
	EXPECT_EQ(SignedRequests::GetUrlParams(params), "clientId=a%2Cb+c&token=t%2F1&userId=10001&code=C404E3DDAC21EE670F5EC731A559BD9F");
	EXPECT_EQ(SignedRequests::GetUrlParamsWithCode(params),
		"clientId=a%2Cb+c&token=t%2F1&userId=10001&code=1bdc9aa4c28559dba76a7fea3167f293");
	EXPECT_EQ(SignedRequests::GetUrlParamsWithCode({}), "&code=" + Encodings::Md5("signing text", "0123456789abcdef"));
	// A letter outside the supported range throws, so no wrongly signed request is made.
	EXPECT_THROW(SignedRequests::GetUrlParams({{"name", "鱼"}}), RangeError);
	// 24 characters grow by 8.
	EXPECT_EQ(SignedRequests::DesNicaiAndBase64("").size(), 44u);
}
