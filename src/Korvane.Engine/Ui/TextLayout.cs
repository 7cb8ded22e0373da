namespace Korvane.Engine;

using System.Runtime.InteropServices;

/// <summary>
/// A text as letters and lines. <see cref="Read"/> takes the text apart, <see cref="Break"/> fits it into a width; both
/// reuse their lists. All lengths are in em, so one reading serves every size.
/// </summary>
internal sealed class TextLayout
{
    /// <summary>The room for an inline picture, which is as high as a letter is large.</summary>
    public const float PictureWidth = 1.1f;

    /// <summary>What ends a line: the fuller it is the better, and a good place is worth half of it.</summary>
    private const float MostForRoom = 12, SplitCost = 13, Never = 1000;

    private const string OpeningMarks = "([{“‘（［｛「『【〈《";
    private const string NeverFirst = ")]}”’）］｝」』】〉》、。，．：；！？,.:;!?%…—～〜·・々ーぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮ";

    /// <summary>Chinese words that end a phrase, however surely the one before them is whole.</summary>
    private const string SeldomFirst = "的了着著们們吗嗎呢吧";

    private readonly List<Letter> _letters = [];
    private readonly List<Line> _lines = [];
    private readonly List<TextStyle> _styles = [];
    private readonly List<(string Tag, int StyleBefore)> _open = [];
    private float _brokenAt = float.NaN;

    public ReadOnlySpan<Letter> Letters => CollectionsMarshal.AsSpan(_letters);
    public ReadOnlySpan<Line> Lines => CollectionsMarshal.AsSpan(_lines);

    /// <summary>The width of the widest line.</summary>
    public float Width { get; private set; }

    /// <summary>A word was too long for its line.</summary>
    public bool SplitsWord { get; private set; }

    public TextStyle StyleOf(in Letter letter) => _styles[letter.Style];

    public void Read(string text, bool tags, Font font, float spacing, Func<string, Sprite?> sprites, Phrases? phrases)
    {
        _letters.Clear();
        _styles.Clear();
        _open.Clear();
        _styles.Add(default);
        _brokenAt = float.NaN;
        int style = 0, previous = 0;
        for (var at = 0; at < text.Length;)
        {
            if (tags && text[at] == '<' && ReadTag(text, at, ref style, sprites, out var pictured) is var length and > 0)
            {
                if (pictured > 0)
                    _letters.Add(new Letter(Letter.Picture, at, PictureWidth, pictured));
                at += length;
                previous = 0;
                continue;
            }

            var character = char.IsSurrogatePair(text, at) ? char.ConvertToUtf32(text, at) : text[at];
            var advance = character == '\n' ? 0 : font.Advance(character) + spacing;
            if (previous != 0 && _letters.Count > 0)
                CollectionsMarshal.AsSpan(_letters)[^1].Advance += font.Kerning(previous, character);
            _letters.Add(new Letter(character, at, advance, style));
            previous = character == '\n' ? 0 : character;
            at += character > char.MaxValue ? 2 : 1;
        }

        var letters = CollectionsMarshal.AsSpan(_letters);
        for (var i = 1; i < letters.Length; i++)
            letters[i - 1].CostOfBreak = CostOfBreak(letters, i, phrases);
    }

    /// <summary>Breaks the letters into lines no wider than this, at spaces and between phrases where it can.</summary>
    public void Break(float width)
    {
        if (_brokenAt == width)
            return;
        _brokenAt = width;
        _lines.Clear();
        Width = 0;
        SplitsWord = false;
        var letters = CollectionsMarshal.AsSpan(_letters);
        int first = 0, breakAt = -1;
        float x = 0, inked = 0, inkedAtBreak = 0, costOfBreak = 0, rest = MeasureParagraph(0);
        for (var i = 0; i < letters.Length; i++)
        {
            ref var letter = ref letters[i];
            if (letter.Character == '\n')
            {
                End(first, i, inked);
                first = i + 1;
                breakAt = -1;
                x = inked = 0;
                rest = MeasureParagraph(first);
                continue;
            }

            var space = letter.Character is ' ' or '\t';
            // A thousandth of slack: a text must fit into the width that it asked for.
            if (!space && i > first && x + letter.Advance > width + 0.001f)
            {
                var splits = breakAt <= first;
                var next = splits ? i : breakAt;
                SplitsWord |= splits || letters[next - 1].CostOfBreak >= SplitCost;
                End(first, next, splits ? inked : inkedAtBreak);
                first = next;
                breakAt = -1;
                x = inked = 0;
                rest = MeasureParagraph(first);
                i = first - 1;
                continue;
            }

            letter.X = x;
            x += letter.Advance;
            if (!space)
                inked = x;
            if (i + 1 == letters.Length || letter.CostOfBreak >= Never)
                continue;
            var cost = letter.CostOfBreak - MostForRoom * inked / width;
            if (!space)
            {
                // One more line than the text needs, or one that is hardly begun or left with a letter or two.
                var share = inked / width;
                if (MathF.Ceiling((rest - x) / width) > MathF.Ceiling(rest / width) - 1)
                    cost += 6;
                if (share < 0.25f)
                    cost += Never;
                cost += 3 * int.Max(0, 4 - (letters.Length - i));
            }

            if (breakAt <= first || cost <= costOfBreak)
                (breakAt, inkedAtBreak, costOfBreak) = (i + 1, inked, cost);
        }

        End(first, letters.Length, inked);
    }

    private void End(int first, int end, float width)
    {
        _lines.Add(new Line(first, end, width));
        Width = MathF.Max(Width, width);
    }

    // Chinese and Japanese go without spaces. Their marks stay with what they open or close, and a small or lengthening
    // kana with the one that it changes, and a number stays with what it counts. Foreign words, in katakana, stay whole.
    private static bool CanBreakBetween(int left, int right) =>
        (Phrases.IsEastAsian(left) || Phrases.IsEastAsian(right)) && !Holds(OpeningMarks, left) && !Holds(NeverFirst, right)
            && left is not (>= '0' and <= '9') && !(IsKatakana(left) && IsKatakana(right));

    private static float CostOfBreak(ReadOnlySpan<Letter> letters, int next, Phrases? phrases)
    {
        int left = letters[next - 1].Character, right = letters[next].Character;
        if (left is not (' ' or '\t' or '-') && !CanBreakBetween(left, right))
            return Never;
        if (Holds(" \t-、。，：；！？…", left))
            return -6;
        // The months of "12か月" stay with their number.
        if (left == 'か' && next > 1 && letters[next - 2].Character is >= '0' and <= '9')
            return Never;
        var begins = Holds(SeldomFirst, right) ? -1 : phrases?.BeginsWith(letters, next) ?? 0;
        // What may be a phrase of its own doesn't make the text smaller. Where the models aren't sure, though, they are often wrong.
        return begins < 0 ? SplitCost - 2 - begins / 125 : MathF.Max(8 - begins / 80, -3);
    }

    /// <summary>From a letter to the next line that the text itself begins.</summary>
    private float MeasureParagraph(int first)
    {
        var width = 0f;
        for (; first < _letters.Count && _letters[first].Character != '\n'; first++)
            width += _letters[first].Advance;
        return width;
    }

    private static bool IsKatakana(int character) => character is >= 0x30A1 and < 0x30FB or 0x30FC;

    private static bool Holds(string characters, int character) => character <= char.MaxValue && characters.Contains((char)character);

    /// <summary>
    /// Answers the length of the tag, or 0 for a text in angle brackets that is none: that shows as it stands.
    /// </summary>
    private int ReadTag(string text, int at, ref int style, Func<string, Sprite?> sprites, out int pictured)
    {
        pictured = 0;
        var end = text.IndexOf('>', at);
        if (end < 0)
            return 0;
        var tag = text.AsSpan(at + 1, end - at - 1);
        var length = end + 1 - at;
        if (tag is ['/', .. var closing])
        {
            for (var i = _open.Count - 1; i >= 0; i--)
            {
                if (!closing.SequenceEqual(_open[i].Tag))
                    continue;
                style = _open[i].StyleBefore;
                _open.RemoveRange(i, _open.Count - i);
                return length;
            }

            return 0;
        }

        var equals = tag.IndexOf('=');
        var name = equals < 0 ? tag : tag[..equals];
        var value = equals < 0 ? [] : tag[(equals + 1)..].Trim('"');
        var next = _styles[style];
        string known;
        switch (name)
        {
            case "color" when Color.TryHex(value, out var color):
                next.Color = color;
                known = "color";
                break;
            case "mark" when Color.TryHex(value, out var mark):
                next.Mark = mark;
                known = "mark";
                break;
            case "u" when equals < 0:
                next.Underlined = true;
                known = "u";
                break;
            case "link" when equals > 0:
                next.Link = value.ToString();
                known = "link";
                break;
            case "sprite name" when sprites(value.ToString()) is { } found:
                // It styles one letter alone, and nothing closes it.
                next.Sprite = found;
                pictured = _styles.Count;
                _styles.Add(next);
                return length;
            default:
                return 0;
        }

        _open.Add((known, style));
        _styles.Add(next);
        style = _styles.Count - 1;
        return length;
    }
}

/// <summary>One character of a text, or an inline picture.</summary>
internal struct Letter(int character, int place, float advance, int style)
{
    public const int Picture = -1;

    public readonly int Character = character;

    /// <summary>Where it stands in the text that was read.</summary>
    public readonly int Place = place;

    public readonly int Style = style;
    public float Advance = advance;

    /// <summary>How bad a place to end a line it is behind this letter.</summary>
    public float CostOfBreak;

    /// <summary>The pen's way from the start of the line.</summary>
    public float X;
}

/// <summary>Letters from the first up to, not including, the end; spaces at the end don't count for the width.</summary>
internal readonly record struct Line(int First, int End, float Width);

internal struct TextStyle
{
    public Color? Color, Mark;
    public bool Underlined;
    public string? Link;
    public Sprite? Sprite;
}
