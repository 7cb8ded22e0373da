namespace Korvane.Engine;

using System.Numerics;

/// <summary>
/// Writes a text into its rectangle. Tags in it colour, mark and underline words, link them and set pictures between
/// them: `&lt;color=#FF7A45&gt;`, `&lt;mark=#D6000060&gt;`, `&lt;u&gt;`, `&lt;link="id"&gt;`, `&lt;sprite name="Survivor"&gt;`.
/// </summary>
public sealed class UiText : UiGraphic, IUiContent
{
    /// <summary>As a share of the font size.</summary>
    private const float MarkMargin = 0.14f, MarkRadius = 0.25f;

    private readonly TextLayout _layout = new();
    private bool _read;
    private Font _hand = Fonts.Text();
    private TextInput? _editing;

    public string Text { get; set => Rewrite(ref field, value ?? ""); } = "";

    public Font Font { get; set => Rewrite(ref field, value); } = Fonts.Text();

    public float FontSize { get; set => Relayout(ref field, value); } = 30;

    /// <summary>Above 0: a text that doesn't fit shrinks down to this size. A single line only has to fit in its width.</summary>
    public float MinFontSize { get; set => Relayout(ref field, value); }

    /// <summary>From line to line, as a multiple of the font size; 0 takes the font's own.</summary>
    public float LineHeight { get; set => Relayout(ref field, value); }

    /// <summary>Added between letters, as a share of the font size.</summary>
    public float Spacing { get; set => Rewrite(ref field, value); }

    /// <summary>Where the text stands in its rectangle; the first part also aligns its lines.</summary>
    public Vector2 Align { get; set => Redraw(ref field, value); } = At.Left;

    /// <summary>Off: only a line break in the text begins a new line.</summary>
    public bool Wrap { get; set => Relayout(ref field, value); } = true;

    /// <summary>Off: tags show as they stand, as they must in what players type.</summary>
    public bool Tags { get; set => Rewrite(ref field, value); } = true;

    /// <summary>The width of a line around the letters.</summary>
    public float Outline { get; set => Redraw(ref field, value); }

    public Color OutlineColor { get; set => Redraw(ref field, value); } = Color.Black;

    /// <summary>Marked letters have this colour then, and no ground behind them.</summary>
    public Color? MarkColor { get; set => Redraw(ref field, value); }

    /// <summary>As small as it may get, a word or line is still wider than its place.</summary>
    public bool IsTooWide
    {
        get
        {
            var (size, fontSize) = (Rect.Size, Fit(Rect.Size));
            return size.X > 0 && (_layout.SplitsWord || _layout.Width * fontSize > size.X + 1);
        }
    }

    private float EmHeight => LineHeight > 0 ? LineHeight : Font.LineHeight;

    public (float Min, float Preferred) Measure(int axis)
    {
        var layout = Read();
        if (axis == 0)
        {
            layout.Break(float.PositiveInfinity);
            return (0, layout.Width * FontSize);
        }

        var height = Fit(Rect.Size with { Y = float.PositiveInfinity }) * EmHeight * layout.Lines.Length;
        return (height, height);
    }

    /// <summary>Has its letters drawn before anybody sees them: a hundred new ones are felt in the frame that opens a screen.</summary>
    public void DrawAhead()
    {
        foreach (ref readonly var letter in Read().Letters)
        {
            if (_layout.StyleOf(letter).Sprite == null)
                _hand.Glyph(letter.Character, FontSize);
        }
    }

    /// <summary>The id of the link under a pixel, as the text's canvas or another camera sees it.</summary>
    public string? LinkAt(Vector2 pixel, Camera? camera = null)
    {
        var point = UiHit.Local(Rect, pixel, camera);
        if (point == null || Text.Length == 0)
            return null;
        var size = Rect.Size;
        var fontSize = Fit(size);
        var at = point.Value - Rect.Corner;
        var lines = _layout.Lines;
        for (var i = 0; i < lines.Length; i++)
        {
            var start = StartOf(i, size, fontSize);
            var top = start.Y + Font.Ascent * fontSize;
            if (at.Y > top || at.Y < top - EmHeight * fontSize)
                continue;
            foreach (ref readonly var letter in _layout.Letters[lines[i].First..lines[i].End])
            {
                var x = start.X + letter.X * fontSize;
                if (at.X >= x && at.X < x + letter.Advance * fontSize)
                    return _layout.StyleOf(letter).Link;
            }
        }

        return null;
    }

    /// <summary>Where a cursor before this character of <see cref="Text"/> stands: the lower end, from the rectangle's lower left.</summary>
    internal Vector2 PlaceOf(int character, out float height)
    {
        var size = Rect.Size;
        var fontSize = Fit(size);
        height = (Font.Ascent + Font.Descent) * fontSize;
        var lines = _layout.Lines;
        var letters = _layout.Letters;
        var place = Vector2.Zero;
        for (var i = 0; i < lines.Length; i++)
        {
            var start = StartOf(i, size, fontSize);
            place = start;
            for (var k = lines[i].First; k < lines[i].End; k++)
            {
                if (letters[k].Place >= character)
                    return new Vector2(start.X + letters[k].X * fontSize, start.Y - Font.Descent * fontSize);
                place.X = start.X + (letters[k].X + letters[k].Advance) * fontSize;
            }

            var last = i == lines.Length - 1;
            if (last || letters[lines[i].End].Place >= character)
                break;
        }

        return place - new Vector2(0, Font.Descent * fontSize);
    }

    /// <summary>The character before which a cursor set at this point stands.</summary>
    internal int CharacterAt(Vector2 point)
    {
        var size = Rect.Size;
        var fontSize = Fit(size);
        var lines = _layout.Lines;
        var letters = _layout.Letters;
        var at = 0;
        while (at < lines.Length - 1 && point.Y < StartOf(at, size, fontSize).Y - Font.Descent * fontSize)
            at++;
        var x = StartOf(at, size, fontSize).X;
        for (var i = lines[at].First; i < lines[at].End; i++)
        {
            if (point.X < x + (letters[i].X + letters[i].Advance / 2) * fontSize)
                return letters[i].Place;
        }

        return lines[at].End < letters.Length ? letters[lines[at].End].Place : Text.Length;
    }

    /// <summary>The character above (−1) or below (1) another one.</summary>
    internal int CharacterBeside(int character, int lines)
    {
        var place = PlaceOf(character, out var height);
        return CharacterAt(place + new Vector2(0, height / 2 - lines * EmHeight * Fit(Rect.Size)));
    }

    /// <summary>Draws the caret and the selection of a field, or none any more.</summary>
    internal void ShowEditing(TextInput? input)
    {
        _editing = input;
        Redraw();
    }

    protected internal override void Paint(UiPainter painter)
    {
        if (_editing.Alive() is { IsEditing: true } input)
            PaintEditing(painter, input);
        if (Text.Length == 0)
            return;
        var size = painter.Size;
        var fontSize = Fit(size);
        var lines = _layout.Lines;
        for (var i = 0; i < lines.Length; i++)
        {
            var start = StartOf(i, size, fontSize);
            var letters = _layout.Letters[lines[i].First..lines[i].End];
            PaintMarks(painter, letters, start, fontSize);
            foreach (ref readonly var letter in letters)
            {
                // Nothing underlines the spaces at which the line was broken.
                if (letter.Character != ' ' || letter.X < lines[i].Width)
                    AddLetter(painter, letter, start, fontSize);
            }
        }
    }

    /// <summary>Marked letters that follow each other share one mark, a little wider than they are.</summary>
    private void PaintMarks(UiPainter painter, ReadOnlySpan<Letter> letters, Vector2 start, float size)
    {
        if (MarkColor != null)
            return;
        for (int first = 0, end; first < letters.Length; first = end)
        {
            var mark = _layout.StyleOf(letters[first]).Mark;
            for (end = first + 1; end < letters.Length && _layout.StyleOf(letters[end]).Mark == mark; end++)
            {
            }

            if (mark == null)
                continue;
            float left = letters[first].X - MarkMargin, right = letters[end - 1].X + letters[end - 1].Advance + MarkMargin;
            var corner = new Vector2(left, -Font.Descent);
            AddBar(painter, start + corner * size, new Vector2(right - left, Font.Ascent + Font.Descent) * size, mark.Value, MarkRadius * size);
        }
    }

    private void PaintEditing(UiPainter painter, TextInput input)
    {
        (var from, var to) = input.Selection;
        for (var i = from; i < to; i++)
        {
            Vector2 start = PlaceOf(i, out var lineHeight), end = PlaceOf(i + 1, out _);
            if (end.Y == start.Y)
                AddBar(painter, start, new Vector2(end.X - start.X, lineHeight), Color.WithAlpha(0.25f));
        }

        if (input.ShowsCaret)
            AddBar(painter, PlaceOf(input.Caret, out var height), new Vector2(TextInput.CaretWidth, height), Color);
    }

    private void AddLetter(UiPainter painter, in Letter letter, Vector2 start, float size)
    {
        var style = _layout.StyleOf(letter);
        var color = (style.Mark == null ? style.Color : MarkColor ?? style.Color) is { } own ? own.WithAlpha(own.A * Color.A) : Color;
        if (style.Underlined)
            AddBar(painter, start + new Vector2(letter.X, -0.14f) * size, new Vector2(letter.Advance, 0.06f) * size, color);
        var pen = new Vector2(start.X + letter.X * size, start.Y);
        if (style.Sprite != null)
        {
            var inset = (TextLayout.PictureWidth - 1) / 2 * size;
            var middle = Font.CapHeight * size / 2;
            style.Sprite.Paint(painter, pen + new Vector2(inset, middle - size / 2), new Vector2(size), color);
            return;
        }

        ref var glyph = ref painter.AddGlyph(_hand.Glyph(letter.Character, size), pen, size, color);
        glyph.Border = Outline;
        glyph.BorderColor = OutlineColor;
    }

    private static void AddBar(UiPainter painter, Vector2 corner, Vector2 size, Color color, float radius = 0)
    {
        ref var bar = ref painter.Add(UiElementKind.Shape, corner, size);
        bar.Top = bar.Bottom = color;
        bar.Radii = new Vector4(radius);
    }

    /// <summary>The pen's place at the start of a line, from the rectangle's lower left corner.</summary>
    private Vector2 StartOf(int line, Vector2 size, float fontSize)
    {
        var lineHeight = EmHeight * fontSize;
        var room = size.Y - lineHeight * _layout.Lines.Length;
        var top = size.Y - room * (1 - Align.Y) - line * lineHeight;
        // Letters stand in the middle of their line, however high that is.
        var baseline = top - (lineHeight - (Font.Ascent + Font.Descent) * fontSize) / 2 - Font.Ascent * fontSize;
        return new Vector2((size.X - _layout.Lines[line].Width * fontSize) * Align.X, baseline);
    }

    /// <summary>Breaks the lines for a room, and answers the largest font size that fits into it.</summary>
    private float Fit(Vector2 room)
    {
        var layout = Read();
        var size = FontSize;
        if (Fits(size) || MinFontSize <= 0 || MinFontSize >= size || room.X <= 0)
            return size;
        float low = MinFontSize, high = size;
        while (high - low > 0.5f)
        {
            var middle = (low + high) / 2;
            if (Fits(middle))
                low = middle;
            else
                high = middle;
        }

        Fits(low);
        return low;

        bool Fits(float tried)
        {
            layout.Break(Wrap ? room.X / tried : float.PositiveInfinity);
            return layout.Width * tried <= room.X + 0.01f && (!Wrap || (!layout.SplitsWord && layout.Lines.Length * EmHeight * tried <= room.Y + 0.01f));
        }
    }

    private TextLayout Read()
    {
        if (!_read)
        {
            var world = Owner?.World ?? (World.Exists ? World.Current : null);
            _hand = Font.For(Text);
            _layout.Read(Text, Tags, _hand, Spacing, world?.Use<CanvasService>().InlineSprites ?? (static _ => null), world?.Use<Phrases>());
            _read = true;
        }

        return _layout;
    }

    private void Rewrite<T>(ref T setting, T value)
    {
        if (EqualityComparer<T>.Default.Equals(setting, value))
            return;
        _read = false;
        Relayout(ref setting, value);
    }
}
