/// Everything that is drawn, by subject. Each subject has a source file of its own.
#pragma once

#include "props.hpp"

namespace bm::art {

// Frames of the main sheet.
void addControls(Sheet& sheet);
void addBadges(Sheet& sheet);
void addHud(Sheet& sheet, const Props& props);
void addMapMarks(Sheet& sheet);
void addLanguageFlags(Sheet& sheet);

// Files of their own.
void writeToolIcons(const Output& output);
void writeNationalFlags(const Output& output);
void writePanels(const Output& output);
void writeEmblems(const Output& output);
void writeMinigames(const Output& output);

} // namespace bm::art
