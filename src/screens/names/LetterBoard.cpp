/*
 * Lays out a text of letters as a grid of labels and lets keys or a pointer choose among them.
 * Refresh splits the current page into m_rows, and moving, pointing and choosing work on that grid
 * through LetterAt, which tells letters from gaps. m_cell is the chosen cell, which GoTo sets
 * together with the cursor. OnSubmit then raises LetterChosen or turns the page.
 */
#include "screens/names/LetterBoard.h"

#include <algorithm>
#include <cmath>
#include <sstream>

#include "database/text/TermsDatabase.h"
#include "engine/data/Fields.h"
#include "engine/data/Text.h"
#include "engine/kernel/Need.h"
#include "engine/ui/Label.h"
#include "overworld/rpg/RPGAudioPool.h"
#include "services/localization/LocalizationManager.h"

namespace Plotwright {

using engine::MoveDirection;

namespace {
constexpr std::string_view turnsThePage = "→";
}

ENGINE_FIELDS(LetterBoard, letters, letterPrefab, cursor)

// --- The letters of the current language

void LetterBoard::EnableStep() {
    LocalizationManager::Instance()->RefreshAction.Subscribe(this, &LetterBoard::Refresh);
    Refresh();
}

void LetterBoard::DisableStep() {
    Selectable::DisableStep();
    if (LocalizationManager::HasInstance())
        LocalizationManager::Instance()->RefreshAction.Unsubscribe(this);
}

void LetterBoard::Refresh() {
    m_rows.clear();
    std::istringstream text(TermsDatabase::Instance()->GetString(letters));
    int page = 0;
    for (std::string line; std::getline(text, line);) {
        // An empty line is not a row and only counts the page up: from "AB", "→", "" and "ÉÈ",
        // page 0 gets the rows AB and →, and page 1 gets ÉÈ.
        if (line.empty()) ++page;
        if (line.empty() || page != m_page) continue;
        auto& row = m_rows.emplace_back();
        for (size_t byte = 0; byte < line.size();) {
            const size_t begin = byte;
            // This moves byte past one whole character, so a letter of several bytes stays one
            // cell: É has two bytes in UTF-8.
            engine::ReadCharacter(line, byte);
            row.push_back(line.substr(begin, byte - begin));
        }
    }
    // Past the last page there are no rows, so it starts again at page 0. The exchange has already
    // set m_page to 0, which ends the recursion even if page 0 is empty too.
    if (m_rows.empty() && std::exchange(m_page, 0) > 0) return Refresh();
    for (engine::SceneObject* label : std::exchange(m_labels, {})) engine::Destroy(label);
    for (Cell cell; cell.row < static_cast<int>(m_rows.size()); ++cell.row)
        for (cell.column = 0; cell.column < static_cast<int>(m_rows[cell.row].size());
             ++cell.column) {
            const std::string* letter = LetterAt(cell);
            if (!letter) continue;
            engine::SceneObject* label = letterPrefab->Create(Owner());
            engine::Need<engine::Label>(*label).text = *letter;
            Put(engine::RectTransform::Of(*label), cell);
            m_labels.emplace_back(label);
        }
    GoTo(LetterAt(m_cell) ? m_cell : Cell());
}

void LetterBoard::GoTo(Cell cell) {
    m_cell = cell;
    Put(*cursor, cell);
}

const std::string* LetterBoard::LetterAt(Cell cell) const {
    if (cell.row < 0 || cell.row >= static_cast<int>(m_rows.size())) return nullptr;
    const auto& row = m_rows[static_cast<size_t>(cell.row)];
    // A column of -1, which CellAt can give, becomes a huge unsigned number here and fails the
    // comparison with the row's size.
    const auto column = static_cast<size_t>(cell.column);
    return column < row.size() && row[column] != " " ? &row[column] : nullptr;
}

// --- Where they stand

engine::Vector2 LetterBoard::CellSize() const {
    // Counting from 1, here and for the rows below, keeps an empty board from dividing by zero.
    size_t columns = 1;
    for (const auto& row : m_rows) columns = std::max(columns, row.size());
    const engine::Vector2 size = engine::RectTransform::Of(*Owner()).Size();
    return {size.x / static_cast<float>(columns),
            size.y / static_cast<float>(std::max<size_t>(m_rows.size(), 1))};
}

void LetterBoard::Put(engine::RectTransform& what, Cell cell) const {
    const engine::Vector2 size = CellSize();
    what.SetFromUpperLeft(engine::Axis::Horizontal, size.x * static_cast<float>(cell.column),
                          size.x);
    what.SetFromUpperLeft(engine::Axis::Vertical, size.y * static_cast<float>(cell.row), size.y);
}

LetterBoard::Cell LetterBoard::CellAt(engine::Vector2 pointOfWindow) const {
    const auto& rect = engine::RectTransform::Of(*Owner());
    const engine::Vector2 point = rect.FromWindow(pointOfWindow), size = CellSize();
    // The fraction is kept to tell the two halves of a cell apart: in a gap, 3.3 leads to column 2
    // and 3.7 to column 4. If that is a gap as well, LetterAt finds nothing there.
    const float column = (point.x - rect.Area().x) / size.x;
    Cell cell{static_cast<int>(column), static_cast<int>((rect.Area().Top() - point.y) / size.y)};
    // In a gap a finger means the letter beside it.
    if (!LetterAt(cell)) cell.column += column - std::floor(column) < 0.5f ? -1 : 1;
    return cell;
}

void LetterBoard::FrameStep() {
    Selectable::FrameStep();
    cursor->Owner()->SetActive(IsSelected());
}

// --- Choosing

void LetterBoard::OnSelect() {
    m_wasClicked = false;
    RPGAudioPool::Instance()->PlaySelectedSound();
}

void LetterBoard::OnSubmit() {
    const std::string* letter = LetterAt(m_cell);
    if (!letter) return;
    // The letter points into m_rows, which Refresh clears, so it must not be read once the page
    // has turned.
    if (*letter != turnsThePage) return LetterChosen.Raise(*letter);
    ++m_page;
    Refresh();
    RPGAudioPool::Instance()->PlaySelectedSound();
}

// Over gaps, and from one end of a row to the other.
void LetterBoard::OnMove(MoveDirection direction) {
    if (direction == MoveDirection::None) return;
    const bool isInRow = direction == MoveDirection::Left || direction == MoveDirection::Right;
    const int step = direction == MoveDirection::Left || direction == MoveDirection::Up ? -1 : 1;
    const int columns = static_cast<int>(m_rows.at(static_cast<size_t>(m_cell.row)).size());
    Cell next = m_cell;
    // Left of column 0 in a row of 10 is (0 - 1 + 10) % 10 = 9. Within a row, the search comes
    // back to the letter it began with if there is no other. Up and down keep the column and skip
    // rows without a letter there; past the edge, Selectable takes the move.
    do {
        if (isInRow)
            next.column = (next.column + step + columns) % columns;
        else
            next.row += step;
        if (next.row < 0 || next.row >= static_cast<int>(m_rows.size()))
            return Selectable::OnMove(direction);
    } while (!LetterAt(next));
    GoTo(next);
    RPGAudioPool::Instance()->PlaySelectedSound();
}

void LetterBoard::OnPointerDown(engine::PointerEvent& event) {
    if (const Cell cell = CellAt(event.position); LetterAt(cell)) GoTo(cell);
    Selectable::OnPointerDown(event);
}

void LetterBoard::OnPointerClick(engine::PointerEvent& event) {
    m_wasClicked = true;
    // A release over another letter than the one the press went to chooses nothing.
    if (CellAt(event.position) == m_cell) OnSubmit();
}

}  // namespace Plotwright
