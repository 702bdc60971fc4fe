// The outcome of one run: the game mode fills it, the result request sends it and the result panels show it.
#pragma once

#include <string>
#include <string_view>

struct FinalGameScore {
    int score() const { return gameScore + bonusScore + heartScore; }

    int gameScore = 0;   // collected on the way
    int bonusScore = 0;  // for time and great signs
    int heartScore = 0;  // for the hearts left
};

struct DGameResult {
    void Init(const FinalGameScore& finalScore, float time, int coin, int remainHeartNum) {
        this->finalScore = finalScore;
        this->time = time;
        this->coin = coin;
        this->remainHeartNum = remainHeartNum;
    }

    void AppendActionLog(std::string_view log) {
        if (!actionLog.empty()) actionLog += "[/]";
        actionLog += log;
    }

    int score() const { return finalScore.score(); }
    const std::string& ghostData() const { return ghost; }

    FinalGameScore finalScore;
    float time = 0;  // seconds
    int coin = 0;
    int remainHeartNum = 0;
    int star = 0;
    std::string mission;  // "1" succeeded, "0" failed; empty without a mission
    std::string ghost;    // the recording of a finished race
    int rank = 1;
    bool isDead = false;
    int loopCount = 0;
    int comboMax = 0;
    std::string reviveMoney = "N";  // "Y" after a revive that was paid for
    std::string reviveWatch = "N";  // "Y" after a revive for an ad
    std::string actionLog;
    std::string logCount;
};
