namespace Korvane.Engine;

/// <summary>
/// Chinese and Japanese go without spaces. Which of their letters belong together shows in the language's own texts: those of
/// one word follow each other far more often than chance would have it.
/// </summary>
public sealed class Phrases : WorldService
{
    /// <summary>More is as good as certain.</summary>
    private const float MostTied = 9;

    private Dictionary<char, int> _letters = [];
    private Dictionary<(char Left, char Right), int> _pairs = [];
    private int _count;

    public static bool IsEastAsian(int character) =>
        character is >= 0x2E80 and < 0xA000 or >= 0xF900 and < 0xFB00 or >= 0xFF00 and < 0xFF61;

    /// <summary>From now on the texts of this language are shown.</summary>
    public void Learn(IEnumerable<string> texts)
    {
        (_letters, _pairs, _count) = ([], [], 0);
        foreach (var text in texts)
        {
            for (var i = 0; i < text.Length; i++)
            {
                if (!IsEastAsian(text[i]))
                    continue;
                _count++;
                _letters[text[i]] = _letters.GetValueOrDefault(text[i]) + 1;
                if (i > 0 && IsEastAsian(text[i - 1]))
                    _pairs[(text[i - 1], text[i])] = _pairs.GetValueOrDefault((text[i - 1], text[i])) + 1;
            }
        }
    }

    /// <summary>How firmly two letters hold on to each other: 0 for those that only meet by chance.</summary>
    internal float Tie(int left, int right)
    {
        if (left > char.MaxValue || right > char.MaxValue || !_pairs.TryGetValue(((char)left, (char)right), out var together))
            return 0;
        return float.Clamp(MathF.Log2((float)together * _count / _letters[(char)left] / _letters[(char)right]), 0, MostTied);
    }
}
