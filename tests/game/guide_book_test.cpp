/*
 * Checks how the strategy guide is read from XML, how its pages follow each other, and how it
 * behaves in the game. ReadGuide() gives a book or nothing, and the small guides built here try
 * both. The tests in the game then turn real pages by their button and watch the page number kept
 * in the save.
 */
#include "game/interface/int_strategy_guide/guide_book.h"

#include <gtest/gtest.h>

#include "engine/file.h"
#include "game/interface/int_strategy_guide/int_strategy_guide.h"
#include "game/shared/mod_common/save.h"
#include "tests/game/game_test.h"

namespace interface {
namespace {

std::string Page(const std::string& text) { return "<page><text>" + text + "</text><images/></page>"; }
// The contents always name three chapters, whatever chapters are passed in, so a test can leave
// one without pages.
std::string Guide(const std::string& chapters) {
  return "<guide><toc><header>Guide</header><chapters><c>Town</c><c>Sea</c><c>Moon</c></chapters></toc><chapters>" +
         chapters + "</chapters></guide>";
}

TEST(GuideBook, LeavesLeadRoundThroughTheContents) {
  const auto book = ReadGuide(Guide("<c><header>Town</header><pages>" + Page("One&amp;nl&amp;Two") + Page("") +
                                    "</pages></c><c><header>Sea</header><pages>" + Page("") + "</pages></c>"),
                              "assets/guide");
  ASSERT_TRUE(book);
  // In the XML "&amp;nl&amp;" stands for "&nl&", which parts the lines; each line then gets its
  // dash.
  EXPECT_EQ(book->pages[0].text, "- One\n- Two");
  // Pages are numbered from 1 through the whole book: Town has 1 and 2, so Sea begins at 3.
  EXPECT_EQ(book->contents[1].page, 3);
  EXPECT_EQ(book->contents[2].page, GuideBook::EMPTY) << "no chapter has this name";
  struct {
    // Forward the way is a ring: -1 for the contents, then 1, 2, 3 and back to -1. The number 0
    // lies outside it and leads to the contents both ways.
    int page, next, previous;
  } const cases[] = {{-1, 1, 3}, {0, -1, -1}, {1, 2, -1}, {2, 3, 1}, {3, -1, 2}};
  for (const auto& [page, next, previous] : cases) {
    EXPECT_EQ(book->Next(page), next) << page;
    EXPECT_EQ(book->Previous(page), previous) << page;
  }
}

TEST(GuideBook, WhatIsDamagedIsNoBook) {
  // Broken XML is refused, and so is sound XML that lacks what a book needs, such as a chapter
  // without a header.
  for (const std::string& text : {std::string(), std::string("<guide>"), std::string("<guide/>"), Guide("<c/>"),
                                  Guide("<c><pages><page/></pages></c>")}) {
    EXPECT_FALSE(ReadGuide(text, "assets/guide")) << text;
  }
}

TEST(GuideBook, TheGamesOwnHasAPlaceForEachChapter) {
  const auto book = ReadGuide(*engine::ReadFile(ASSETS "/interface/int_strategy_guide/guide_en.xml"), "assets/guide");
  ASSERT_TRUE(book);
  EXPECT_EQ(book->contents.size(), 9u);
  for (const GuideBook::Link& link : book->contents) EXPECT_GT(link.page, 0) << link.text;
}

class GuideTest : public GameTest {};

TEST_F(GuideTest, APageThatCantBeOpensTheContents) {
  EnterSquare();
  common::Saved().strategy_guide_page = -7;
  StrategyGuideShow();
  EXPECT_EQ(common::Saved().strategy_guide_page, GuideBook::CONTENTS);
}

TEST_F(GuideTest, EachPagesTextEndsAboveTheButtons) {
  EnterSquare();
  StrategyGuideShow();
  Run(1);
  // The end is tested after the turn, since the round both starts and ends at the contents. A
  // press that fails only leaves Do(), so the loop must ask for fatal failures itself or it might
  // never end. A text that is too long doesn't stop it, and each such page is told.
  do {
    Do({"press", "btn_int_strategy_guide_button_next"});
    Run(.5);
    EXPECT_LT(engine::Object("txt_int_strategy_guide_page").Drawn().h, 390)
        << "page " << engine::Object("txt_int_strategy_guide_count").Text();
  } while (!HasFatalFailure() && common::Saved().strategy_guide_page != GuideBook::CONTENTS);
}

}  // namespace
}  // namespace interface
