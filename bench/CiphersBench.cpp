// What the text form of a saved game costs on top of the cipher itself.
#include "Bench.h"
#include "core/ciphers/Base64.h"
#include "core/ciphers/ConvertUtil.h"

void BenchCiphers() {
    using namespace ConvertUtil;
    auto report = [](std::string_view what, const std::function<void()>& work) {
        Report(what, SecondsPerCall(work) * 1e6, "µs");
    };

    // The first four lines all work on these 100,000 bytes and can be compared with each other;
    // the last one takes the short request instead.
    const std::string state(100'000, 'x'), request(256, 'x');
    const AES aes = CreateAES(ZELKIN_AES_KEY(), ZELKIN_AES_IV());
    // Both texts are made before any timing, so the two lines for the way back measure deciphering
    // alone. Each is made by the counterpart of the call that later reads it.
    const std::string base64 = Base64::Encode(aes.Encrypt(state)), saved = EncryptData(state);

    report("100 KB through OpenSSL's cipher and Base64", [&] { Base64::Encode(aes.Encrypt(state)); });
    report("100 KB enciphered as a saved game", [&] { EncryptData(state); });
    report("100 KB back through OpenSSL's Base64 and cipher", [&] { aes.Decrypt(Base64::Decode(base64)); });
    report("100 KB deciphered from a saved game", [&] { DecryptData(saved); });
    report("a request text of 256 bytes enciphered", [&] { Encode(request); });
}
