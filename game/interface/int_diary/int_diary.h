// The diary: the story so far in the hero's own words, two entries on a page. common_impl::AddPageDiary tells which
// entry the story has come to. Who closes the book looks at the map.
#pragma once

namespace interface {

// Opens the book at the newest entry, or closes it.
void DiaryShow();

}  // namespace interface
