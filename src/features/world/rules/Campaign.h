#pragma once

/// The campaign's stages count from 1, and a stage's number is the id of its base.
constexpr int campaignStages = 98;
