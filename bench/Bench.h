// The benchmark program's few tools. Each file of bench/ measures one area and is listed in main.cpp.
#pragma once

#include <functional>
#include <string_view>

/// Seconds that it takes this once.
double SecondsFor(const std::function<void()>& work);
/// Seconds that one call takes: the median of several rounds, after a round to warm up.
double SecondsPerCall(const std::function<void()>& work);

/// One line of the report: `Report("a move among 5,000 colliders", 0.42, "µs", "below 1")`.
void Report(std::string_view what, double figure, std::string_view unit, std::string_view aim = "");

void BenchBoot();
void BenchCiphers();
void BenchCollection();
void BenchDrawing();
void BenchInterface();
void BenchEvents();
void BenchLobby();
void BenchObjects();
void BenchPanels();
void BenchPhysics();
void BenchPlay();
void BenchPool();
void BenchRace();
void BenchServer();
void BenchSound();
void BenchStart();
void BenchStorage();
void BenchWorld();
