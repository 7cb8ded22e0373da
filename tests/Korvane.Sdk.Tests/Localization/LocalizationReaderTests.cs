/*
 * Checks LocalizationReader on one sample file that packs the reader's edge cases together. The
 * read has to yield an exact dictionary and an exact list of warnings.
 */
namespace Korvane.Sdk.Tests.Localization;

using Korvane.Sdk.Localization;

public sealed class LocalizationReaderTests
{
    [Fact]
    public void Entries_end_at_an_empty_line_and_the_first_text_of_a_key_wins()
    {
        const string file = """
            msgid ""
            msgstr ""
            "Content-Type: text/plain; charset=UTF-8\n"

            # A comment
              msgid "Map.Greeting"
            #, flag
            msgstr "Hello,\n"
            " \"survivor\""
            "C:\temp"

            msgid "Map.Greeting"
            msgstr "Second"

            msgid "Map.Empty"
            msgstr ""

            msgid "Map.Cut
            """;
        var warnings = new List<string>();

        var texts = LocalizationReader.Read(file, warnings);

        // An unknown escape such as \t stays as written, while \n and \" are decoded. The unclosed
        // key loses its last character, so Map.Cut comes out as Map.Cu.
        Assert.Equal(
            new Dictionary<string, string>
            {
                ["Map.Greeting"] = "Hello,\n \"survivor\"C:\\temp",
                ["Map.Empty"] = "",
                ["Map.Cu"] = "",
            },
            texts);
        Assert.Equal(
            [
                "Localization key Map.Greeting already exists",
                "Localization key Map.Empty is missing localization text",
                "Localization key Map.Cu is missing localization text",
            ],
            warnings);
        // Windows line ends and a null warning list must not change the texts.
        Assert.Equal(texts, LocalizationReader.Read(file.Replace("\n", "\r\n"), null));
    }
}
