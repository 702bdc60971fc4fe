#include "driver/monkey/walk/Walk.h"

#include "driver/monkey/walk/Monkey.h"
#include "engine/Frame.h"
#include "engine/assets/Package.h"
#include "engine/assets/Templates.h"
#include "engine/render/Texture.h"

#include <malloc.h>

namespace {

// The first begins with nothing at all.
const std::optional<Account> Players[] = {
    {},
    Account{.cleared = 3, .coins = 0, .gems = 0, .isCoached = true},
    Account{.cleared = 25, .coins = 50'000, .gems = 2000, .blackGems = 2000, .hasItems = true},
    Account{.cleared = 6, .coins = 150, .gems = 25, .isCoached = true},
    Account{.cleared = 95, .coins = 50'000, .gems = 2000, .blackGems = 2000, .hasAllUnits = true, .hasItems = true},
    Account{.cleared = 15, .coins = 150, .gems = 2, .isCoached = true},
    Account{.cleared = 200, .coins = 2'000'000'000, .gems = 2'000'000'000, .hasAllUnits = true},
};

/// What lies in live allocations, at the least in each quarter of an hour: the lobby alone, with whatever has not gone.
class Scales {
public:
    void Weigh(double seconds) {
        const struct mallinfo2 memory = mallinfo2();
        const double megabytes = static_cast<double>(memory.uordblks + memory.hblkhd) / (1 << 20);
        const size_t quarter = static_cast<size_t>(seconds / 900);
        levels_.resize(std::max(levels_.size(), quarter + 1), megabytes);
        levels_[quarter] = std::min(levels_[quarter], megabytes);
    }

    void Judge() const {
        constexpr size_t SecondHour = 4;
        constexpr double MostGrowth = 1.05;  // the families of cars and roads are loaded as they are met
        std::string all;
        for (const double level : levels_) all += fmt::format(" {:.2f}", level);
        fmt::print(stderr, "megabytes in each quarter of an hour:{}\n", all);
        if (levels_.size() > SecondHour + 1 && levels_.back() > levels_[SecondHour] * MostGrowth) {
            throw std::runtime_error("its memory grows");
        }
    }

private:
    std::vector<double> levels_;
};

// What has been seen once stays loaded. It would pass for a leak for as long as the monkey finds something new.
void SeeEverything() {
    const auto pathsIn = [](const std::string& folder) {
        std::vector<std::string> paths;
        for (const std::string& file : engine::Package::List(folder)) {
            paths.push_back(file.substr(folder.size() + 1, file.rfind('.') - folder.size() - 1));
        }
        return paths;
    };
    for (const std::string& path : pathsIn("pictures")) engine::Texture::Find(path);
    for (const std::string& path : pathsIn("templates")) engine::Templates::Find(path);
}

}  // namespace

void Walk::Run(int seed) const {
    std::filesystem::remove_all(data);
    Monkey monkey(data, seed);
    monkey.talks = true;
    const std::optional<Account>& player = Players[seed % std::size(Players)];
    player ? monkey.StartProgram(*player) : monkey.StartProgram();

    if (isWeighed) SeeEverything();
    Scales scales;
    while (monkey.seconds() < hours * 3600) {
        monkey.Play(10 << monkey.Below(5));
        monkey.CalmDown();
        scales.Weigh(monkey.seconds());
        if (!isWeighed && monkey.Below(6) == 0) monkey.StartProgram(monkey.Below(3) * 13);
    }
    if (isWeighed) scales.Judge();
    engine::EndSession();
    std::filesystem::remove_all(data);
}
