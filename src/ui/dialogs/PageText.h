#pragma once

#include <string>
#include <string_view>

/// What a web page says, as markup for a text field: headings, paragraphs, lists and emphasis, and nothing else of it.
std::string pageToMarkup(std::string_view html);
