/*
 * Times the storage code, for the most part beside a bare equivalent written here with OpenSSL and
 * POSIX calls. BenchStorage puts a temporary folder in use and passes it to three measurements.
 * The first two go through Compare, which alternates the two sides and reports the ratio of their
 * medians; the third reopens a filled store again and again and reports plain milliseconds. The
 * folder must be in use before the first measurement.
 */
#include "Bench.h"
#include "core/ciphers/ConvertUtil.h"
#include "engine/Frame.h"
#include "engine/platform/DiskFolder.h"
#include "engine/platform/Files.h"
#include "storage/EncryptedPrefs.h"
#include "storage/PersistentAssetProvider.h"

#include <fcntl.h>
#include <openssl/evp.h>
#include <unistd.h>

using namespace Zelkin;
namespace fs = std::filesystem;

namespace {

// BenchPreferences calls this within its timed work, so ending the session and opening the folder
// count towards its figure.
void OpenFolder(const fs::path& folder) {
    engine::EndSession();
    engine::Files::Use(std::make_unique<engine::DiskFolder>(folder));
}

/// The least that a safe write costs: aside, synced, renamed.
void BareWrite(const fs::path& path, std::string_view bytes) {
    // In the same directory, because a rename replaces its target in one step only within one file
    // system.
    std::string aside = path.string() + ".new";
    int file = open(aside.c_str(), O_WRONLY | O_CREAT | O_TRUNC, 0666);
    // A failed open gives -1, on which the write fails too, so this one check covers both. The
    // sync comes before the rename, or a power cut could leave the final name on bytes that never
    // reached the disk.
    if (write(file, bytes.data(), bytes.size()) != std::ssize(bytes) || fsync(file) != 0) std::abort();
    close(file);
    fs::rename(aside, path);
}

std::string BareCipherText(std::string_view plain) {
    auto bytes = [](const auto& text) { return (unsigned char*)text.data(); };
    // Padding adds 1 to 16 bytes, and Base64 makes 4 characters of every 3 bytes begun, plus a
    // closing null. For 100,000 bytes the cipher takes 100,016 and the text 33,338 * 4 + 5 =
    // 133,357, which is just enough.
    std::string cipher(plain.size() + 16, '\0'), text(cipher.size() / 3 * 4 + 5, '\0');
    int size = 0, lastSize = 0;
    EVP_CIPHER_CTX* context = EVP_CIPHER_CTX_new();
    EVP_EncryptInit(context, EVP_aes_256_cbc(), bytes(Zelkin::ConvertUtil::ZELKIN_AES_KEY()),
                    bytes(Zelkin::ConvertUtil::ZELKIN_AES_IV()));
    EVP_EncryptUpdate(context, bytes(cipher), &size, bytes(plain), static_cast<int>(plain.size()));
    EVP_EncryptFinal(context, bytes(cipher) + size, &lastSize);
    EVP_CIPHER_CTX_free(context);
    // The returned length leaves out the closing null, so the resize cuts that off as well.
    text.resize(EVP_EncodeBlock(bytes(text), bytes(cipher), size + lastSize));
    return text;
}

/// A disk's speed changes from moment to moment, so the two take turns and each gets its median.
std::array<double, 2> SecondsInTurns(const std::array<std::function<void()>, 2>& works) {
    // Odd, so that index 100 of the sorted times has 100 on either side.
    constexpr int Turns = 201;
    std::array<std::vector<double>, 2> seconds;
    for (int call = 0; call < 2 * Turns; ++call) {
        auto start = std::chrono::steady_clock::now();
        works[call % 2]();
        seconds[call % 2].push_back(std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
    }
    for (auto& each : seconds) std::ranges::sort(each);
    return {seconds[0][Turns / 2], seconds[1][Turns / 2]};
}

void Compare(std::string_view what, const std::function<void()>& ours, std::string_view bareWhat,
             const std::function<void()>& bare, std::string_view aim) {
    auto [oursSeconds, bareSeconds] = SecondsInTurns({ours, bare});
    Report(what, oursSeconds * 1e3, "ms");
    Report(bareWhat, bareSeconds * 1e3, "ms");
    // With medians of 6 ms and 5 ms this reports 1.2.
    Report("  the one against the other", oursSeconds / bareSeconds, "times", aim);
}

void BenchStateFile(const fs::path& folder) {
    const std::string state(100'000, 's');
    Compare(
        "enciphering and writing a state file of 100 KB",
        [&] { PersistentAssetProvider::impl().WriteText("state", Zelkin::ConvertUtil::EncryptData(state)); },
        "  OpenSSL and one synced write by themselves", [&] { BareWrite(folder / "state", BareCipherText(state)); },
        "within 1.3");
}

void BenchFilesTogether(const fs::path& folder) {
    const std::string bytes(4000, 'b');
    const std::vector<engine::FileToWrite> files{{"a", bytes}, {"b", bytes}, {"c", bytes}, {"d", bytes}};
    auto oneByOne = [&] {
        for (const auto& file : files) BareWrite(folder / file.name, file.bytes);
    };
    Compare(
        "writing four files together", [&] { engine::Files::WriteTogether(files); },
        "  four synced writes by themselves", oneByOne, "within 1.5");
}

void BenchPreferences(const fs::path& folder) {
    std::vector<std::string> keys;
    // The loop is outside the timed work; it keeps each key, so that formatting them is not timed
    // below.
    for (int i = 0; i < 1000; ++i) EncryptedPrefs::SetInt(keys.emplace_back(fmt::format("Game.value{}", i)), i);
    double seconds = SecondsPerCall([&] {
        OpenFolder(folder);
        for (int i = 0; i < 1000; ++i) {
            // The stored values run from 0 to 999, so the fallback of -1 cannot pass for one of
            // them.
            if (EncryptedPrefs::GetInt(keys[i], -1) != i) std::abort();
        }
    });
    Report("reading and verifying a store of 1,000 preferences", seconds * 1e3, "ms", "below 2");
}

}  // namespace

void BenchStorage() {
    // The process id keeps two benchmarks that run at once out of each other's files.
    fs::path folder = fs::temp_directory_path() / fmt::format("plimbo-bench-{}", getpid());
    OpenFolder(folder);
    BenchStateFile(folder);
    BenchFilesTogether(folder);
    BenchPreferences(folder);
    engine::EndSession();
    fs::remove_all(folder);
}
