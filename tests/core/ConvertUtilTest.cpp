/*
 * Checks the ciphers, Base64 forms and digests, plus two small conversions of speeds and
 * nicknames. `EncryptData` and `Encode` work with the key from the build settings, so tests that
 * call them write those settings first with `PutSettings`. Fixed expected texts pin the formats,
 * round trips cover many lengths, and damaged input must raise a `FormatError`. `Decrypt` takes
 * its key as an argument instead.
 */
#include "core/BuildSettings.h"
#include "core/ciphers/Base64.h"
#include "core/ciphers/ConvertUtil.h"
#include "core/ciphers/Rijndael256.h"
#include "engine/assets/Node.h"
#include "engine/base/Errors.h"
#include "support/Testing.h"

#include <sstream>

namespace {

using namespace ConvertUtil;

constexpr std::string_view Key = "0123456789abcdef0123456789abcdef";
constexpr std::string_view IV = "fedcba9876543210";

// Reads two hex digits for each byte, so the text needs an even number of them.
std::string FromHex(const std::string& hex) {
    std::string bytes;
    for (size_t at = 0; at < hex.size(); at += 2) bytes += static_cast<char>(std::stoi(hex.substr(at, 2), nullptr, 16));
    return bytes;
}

// The key is a parameter so that a test can store one of the wrong length. Doubled braces are how
// fmt writes a single one.
void PutSettings(std::string_view dataKey) {
    PutContent("settings/BuildSettings.yaml",
               fmt::format("{{dataKey: {}, dataIV: {}, encSalt: 0123456789abcdef, preferenceKey: {}}}", dataKey, IV,
                           std::string(27, 'p')));
}

TEST(DataCipher, WritesWhatOtherToolsRead) {
    PutSettings(Key);
    const std::string plain = R"({"coin":1200,"name":"Plimbo"})";
    EXPECT_EQ(EncryptData(plain, ZELKIN_AES_IV(), false), "8qETQdQtJRxvV4r7BtZlVcLsrh/v2CQwyX6+TDyt7hM=");
    // The web-safe form is the default and only swaps characters: / becomes _, + becomes - and =
    // becomes a comma.
    EXPECT_EQ(EncryptData(plain, ZELKIN_AES_IV()), "8qETQdQtJRxvV4r7BtZlVcLsrh_v2CQwyX6-TDyt7hM,");
    // The text is the vector, a bar and the body; whatever follows a second bar is ignored.
    EXPECT_EQ(DecryptData("ZmVkY2JhOTg3NjU0MzIxMA,,|8qETQdQtJRxvV4r7BtZlVcLsrh_v2CQwyX6-TDyt7hM,|ignored"), plain);
    EXPECT_EQ(EncryptData("") + DecryptData(""), "");
}

TEST(DataCipher, EveryLengthComesBackUnderAFreshVector) {
    // Lengths run from 2 bytes, as é takes two in UTF-8, to 99, crossing several block borders.
    for (std::string plain = "é"; plain.size() < 100; plain += 'x') {
        std::string text = EncryptData(plain);
        EXPECT_NE(text, EncryptData(plain));
        // Sixteen bytes take 24 Base64 characters, the last two of them padding, so the bar stands
        // at index 24.
        EXPECT_EQ(text.substr(22, 3), ",,|");
        // The vector may hold no zero byte. Freely drawn bytes would almost surely show one within
        // this many rounds.
        EXPECT_EQ(Base64::Decode(Base64::FromWebSafe(text.substr(0, 24))).find('\0'), text.npos);
        EXPECT_EQ(DecryptData(text), plain);
    }
}

TEST(DataCipher, DamageIsAnError) {
    const std::string iv = "ZmVkY2JhOTg3NjU0MzIxMA,,|", body = "8qETQdQtJRxvV4r7BtZlVcLsrh_v2CQwyX6-TDyt7hM,";
    // The cases lack a vector or a body, have a vector of only three bytes, a body of 18 bytes
    // that fills no whole blocks, a lost or foreign character, or a changed last block.
    for (const std::string& bad : {body, iv, "AAAA|" + body, iv + body.substr(0, 24), iv + body.substr(1),
                                   iv + "!" + body.substr(1), iv + body.substr(0, 40) + "AAA,"}) {
        EXPECT_THROW(Decrypt(bad, Key), engine::FormatError) << bad;
    }
    // With false the text must be plain Base64, so the web-safe characters are refused.
    EXPECT_THROW(Decrypt(iv + body, Key, {}, false), engine::FormatError);
    EXPECT_THROW(Decrypt(iv + body, std::string(32, 'k')), engine::FormatError);
}

TEST(BuildSettings, AKeyOfTheWrongLengthIsRefused) {
    PutSettings("short");
    EXPECT_THROW(EncryptData("progress"), engine::ContentError);
}

TEST(Base64, PaddingMustBeExact) {
    EXPECT_EQ(StringToBase64("ab?>"), "YWI_Pg,,");
    // A line break at the end is accepted, but the blank inside "YW j" below is not.
    EXPECT_EQ(Base64ToString("YWI/Pg==\n", false), "ab?>");
    EXPECT_EQ(Base64ToWebSafeBase64("YWI/Pg=="), "YWI_Pg,,");
    EXPECT_EQ(Base64ToString(JsonToBase64({{"a", 1}})), R"({"a":1})");
    for (const char* bad : {"YQ", "Y===", "====", "YQ=a", "YQ==YQ==", "YWJj----", "YW j"}) {
        EXPECT_THROW(Base64::Decode(bad), engine::FormatError) << bad;
    }
}

TEST(RequestCipher, MatchesThePublishedVectors) {
    const std::string key = FromHex("2b7e151628aed2a6abf7158809cf4f3c762e7160f38b4da56a784d9045190cfe");
    const std::string plain = FromHex("3243f6a8885a308d313198a2e03707344a4093822299f31d0082efa98ec4e6c8");
    for (auto [keySize, cipher] : {std::pair{16, "7d15479076b69a46ffb3b3beae97ad8313f622f67fedb487de9f06b9ed9c8f19"},
                                   {24, "5d7101727bb25781bf6715b0e6955282b9610e23a43c2eb062699f0ebf5887b2"},
                                   {32, "a49406115dfb30a40418aafa4869b7c6a886ff31602a7dd19c889dc64f7e4e7a"}}) {
        // Shorter keys are the front part of the same 32 bytes; the block stays 32 bytes for every
        // key size.
        EXPECT_EQ(Rijndael256(key.substr(0, keySize)).Encrypt(plain), FromHex(cipher));
        EXPECT_EQ(Rijndael256(key.substr(0, keySize)).Decrypt(FromHex(cipher)), plain);
    }
}

TEST(RequestCipher, FillsTheLastBlockAndLeavesTheFilling) {
    PutSettings(Key);
    EXPECT_EQ(Encode("uid=12345&token=abcdef&nonce=7&device=desktop"),
              "gV8aZ3ytXgrtf_oHhuDmxDwAmvUHMbAKHQOLXbt29r8jBv3hIjQX-XwA_HiFhA44znpoM7k_kTjEoIgz9xBHIQ,,");
    // The last block is filled with zero bytes, which `Decode` leaves in place, so the caller gets
    // 32 bytes back for "ab". A text of exactly 32 bytes gains no extra block.
    EXPECT_EQ(Decode(Encode("ab")), "ab" + std::string(30, '\0'));
    EXPECT_EQ(Decode(Encode(Key)), Key);
    EXPECT_EQ(Encode(""), "");
    EXPECT_THROW(Decode("YWJj"), engine::FormatError);
}

TEST(Digests, OfTextsAndStreams) {
    EXPECT_EQ(MD5("abc"), "900150983cd24fb0d6963f7d28e17f72");
    // The first four digest bytes, 90 01 50 98, are read lowest first as 0x98500190, which is
    // negative as a signed int.
    EXPECT_EQ(MD5HashToInt("abc"), -1739587184);
    std::istringstream stream("-abc");
    // Takes the dash off, as the digest starts at the stream's current position.
    stream.get();
    EXPECT_EQ(MD5(stream), MD5Sum("abc"));
}

TEST(Speeds, AMeterShowsThirtyForABlockASecond) {
    EXPECT_EQ(ConvertSpeedM2H(1), 30);
    EXPECT_FLOAT_EQ(ConvertSpeedH2M(ConvertSpeedM2H(7.3f)), 7.3f);
}

TEST(Nickname, CountsCharacters) {
    // More than three characters give the first three followed by the last four, which may
    // overlap; a shorter name is used as it is. The Korean names would be cut inside a character
    // if bytes were counted.
    EXPECT_EQ(CreateNick("abcdefghij"), "User#abcghij");
    EXPECT_EQ(CreateNick("가나다라"), "User#가나다가나다라");
    EXPECT_EQ(CreateNick("가나다"), "User#가나다");
}

}  // namespace
