/*
 * Chooses whether TextMatcher compares the whole text or looks for a part.
 */
namespace Korvane.TestRunner;

public enum TextMatchType
{
    Equals,
    Contains,
}
