namespace Korvane.Engine.Tests;

public sealed class TextTests
{
    private static readonly Font s_font = Fonts.Text();
    private readonly UiWorld _ui = new();
    private SceneObject _node = null!;

    [Fact]
    public void Lines_break_at_spaces_and_inside_words_only_where_they_must()
    {
        var text = Show("one two three", 30, Width("one two ", 30));
        Assert.Equal(["onetwo", "three"], Lines());
        text.Text = "one\ntwo";
        Assert.Equal(["one", "two"], Lines());
        text.Text = "lanternlight";
        Assert.Equal(2, Lines().Length);
        text.Wrap = false;
        Assert.Equal(["lanternlight"], Lines());
        _node.Rect().Size = new Vector2(65, 300);
        text.Wrap = true;
        text.Text = "夕方の散歩。";
        Assert.Equal(["夕方", "の散", "歩。"], Lines());
        text.Text = "散歩，夜「道";
        Assert.Equal(["散", "歩，", "夜", "「道"], Lines());
    }

    [Theory]
    [InlineData("ja-JP", "みんながもらえるの", 7, "みんなが もらえるの")]
    [InlineData("ja-JP", "冬のシーズンは終わりました", 11, "冬のシーズンは 終わりました")]
    [InlineData("ja-JP", "夜明けのフクロウ団", 6, "夜明けの フクロウ団")]
    [InlineData("ja-JP", "もう帰りますか？", 7, "もう 帰りますか？")]
    [InlineData("zh-CN", "这就回家？", 4, "这就 回家？")]
    [InlineData("zh-CN", "打开一个宝箱拿卡牌", 5, "打开一个 宝箱拿卡牌")]
    [InlineData("zh-TW", "收件匣裡寫著", 5, "收件匣裡 寫著")]
    [InlineData("ja-JP", "座ったまま、15分だけ足に歩いてきてもらおう。", 21, "座ったまま、15分だけ足に 歩いてきてもらおう。")]
    [InlineData("ja-JP", "残り時間は12か月", 7, "残り時間は 12か月")]
    [InlineData("zh-CN", "附近有家客栈。收留幸存者，英雄们也来喝汤。", 11, "附近有家客栈。 收留幸存者，英雄们也来 喝汤。")]
    [InlineData("zh-CN", "弹药在地图上的宝箱里", 6, "弹药在 地图上的 宝箱里")]
    [InlineData("zh-CN", "自动补到上限", 5, "自动补到 上限")]
    [InlineData("ja-JP", "宝箱の中身", 4, "宝箱の 中身")]
    public void Lines_end_between_phrases(string language, string words, int letters, string lines)
    {
        Assert.SkipUnless(File.Exists(Path.Combine(Fonts.Folder, language + ".phrases")), "What tells phrases apart is not installed.");
        _ui.World.Use<Phrases>().Speak(language);
        Show(words, 30, Width(words[..letters], 30));
        Assert.Equal(lines, string.Join(' ', Lines()));
    }

    [Fact]
    public void Lines_end_early_to_keep_Japanese_words_and_counted_things_whole()
    {
        Assert.SkipUnless(s_font.Has('夜'), "The letters of East Asia are not installed.");
        var text = Show("静かな夜のランタン", 30, Width("静かな夜のラ", 30));
        Assert.Equal(["静かな夜の", "ランタン"], Lines());
        text.Text = "夜のシーズン";
        _node.Rect().Size = new Vector2(Width("夜のシーズ", 30), 300);
        Assert.Equal(["夜の", "シーズン"], Lines());
        _node.Rect().Size = new Vector2(Width("静かな夜のラ", 30), 300);
        text.Text = "夜道散歩用20枚";
        Assert.Equal(["夜道散歩用", "20枚"], Lines());
        text.Text = "夜道散歩用具店。";
        Assert.Equal(["夜道散歩用", "具店。"], Lines());
        text.Text = "夜道散歩用具";
        _node.Rect().Size = new Vector2(Width("夜道散歩用", 30), 300);
        Assert.Equal(["夜道散", "歩用具"], Lines());
        _node.Rect().Size = new Vector2(Width("静かな夜のラ", 30), 300);
        text.Text = "한국어는 낱말을 나누지 않는다";
        Assert.Equal(["한국어는", "낱말을나누지", "않는다"], Lines());
    }

    [Fact]
    public void Text_asks_for_the_room_it_needs()
    {
        var text = Show("Walk on", 40, 1000);
        Assert.Equal(Width("Walk on", 40), text.Measure(0).Preferred, 0.2);
        text.LineHeight = 1.5f;
        text.Text = "Walk\non";
        _ui.Frame();
        Assert.Equal(120, text.Measure(1).Preferred);
    }

    [Fact]
    public void Text_that_does_not_fit_shrinks_as_far_as_it_may()
    {
        var text = Show("Survivors", 60, Width("Survivors", 42));
        text.Wrap = false;
        text.MinFontSize = 20;
        Assert.InRange(Letters()[0].Size.Y, Letter('S', 41), Letter('S', 42.1f));
        text.MinFontSize = 50;
        Assert.Equal(Letter('S', 50), Letters()[0].Size.Y, 0.3);

        static float Letter(char c, float size) => s_font.Glyph(c, size).Size.Y * size;
    }

    [Fact]
    public void Tags_colour_mark_underline_and_place_pictures()
    {
        var star = new VectorIcon("Star").Disc(12, 12, 10);
        _ui.World.Use<CanvasService>().InlineSprites = name => name == "Star" ? star : null;
        var text = Show("a<color=#FF0000FF><u>b</u>c</color><sprite name=\"Star\"><mark=#00FF0080>de</mark><x>", 30, 1000);
        text.Color = Color.White.WithAlpha(0.5f);
        var drawn = Drawn();
        Assert.Equal("abc*de<x>".Length, drawn.Count(e => e.Kind == UiElementKind.Glyph));
        Assert.Equal(2, drawn.Count(e => e.Kind == UiElementKind.Shape));
        Assert.Equal([1f, 0, 0, 0.5f], [drawn[3].Top.R, drawn[3].Top.G, drawn[3].Top.B, drawn[3].Top.A]);
        text.MarkColor = Color.White;
        Assert.Single(Drawn(), e => e.Kind == UiElementKind.Shape);
        text.Tags = false;
        Assert.Equal(text.Text.Count(c => c != ' '), Drawn().Length);
    }

    [Fact]
    public void Links_are_found_under_a_pixel_through_their_camera()
    {
        var text = Show("See <link=\"terms\">the terms</link> or <link=help>help</link>", 30, 1000);
        var height = _ui.Place(_node).W / 2;
        Assert.Null(text.LinkAt(new Vector2(5, height)));
        Assert.Equal("terms", text.LinkAt(new Vector2(Width("See th", 30), height)));
        Assert.Equal("help", text.LinkAt(new Vector2(Width("See the terms or he", 30), height)));
        Assert.Null(text.LinkAt(new Vector2(Width("See th", 30), 1000)));

        var camera = _ui.World.ActiveScene.Add("Camera").Add(new Camera { FieldOfView = 30 });
        _ui.Canvas.Camera = camera;
        _ui.Canvas.Mode = CanvasMode.Camera;
        _ui.Frame();
        Assert.Equal("terms", text.LinkAt(new Vector2(Width("See th", 30), height), camera));
    }

    [Fact]
    public void Letters_stand_in_the_middle_of_their_line_and_carry_their_outline()
    {
        var text = Show("H", 100, 400);
        text.Align = At.Middle;
        text.Outline = 7;
        var letter = Assert.Single(Drawn());
        Assert.Equal(7, letter.Border);
        Assert.Equal(200, letter.Origin.X + letter.Size.X / 2, 3.0);
        // The bar in its middle is there in the first frame that shows it.
        var page = letter.Picture!;
        int x = (int)((letter.Source.X + letter.Source.Z) / 2 * page.Width), y = (int)((letter.Source.Y + letter.Source.W) / 2 * page.Height);
        Assert.True(page.Pixels[(y * page.Width + x) * 4 + 3] > 128);
    }

    private UiText Show(string words, float size, float width)
    {
        _node = _ui.Show(new UiNode { new UiText { Text = words, FontSize = size }.Out(out var text) }.Size(width, 300).Anchor(At.LowerLeft));
        return text;
    }

    private static float Width(string words, float size)
    {
        float width = 0;
        for (var i = 0; i < words.Length; i++)
            width += s_font.Advance(words[i]) + (i > 0 ? s_font.Kerning(words[i - 1], words[i]) : 0);
        return width * size + 0.1f;
    }

    private UiElement[] Drawn()
    {
        _ui.Frame();
        return _ui.Canvas.DrawList.Elements.ToArray();
    }

    private UiElement[] Letters() => [.. Drawn().Where(e => e.Kind == UiElementKind.Glyph)];

    private string[] Lines()
    {
        _ui.Frame();
        var text = _node.Get<UiText>()!.Text.Replace(" ", "").Replace("\n", "");
        var size = _node.Get<UiText>()!.FontSize;
        var lines = new List<(float Y, string Words)>();
        var letters = Letters();
        for (var i = 0; i < letters.Length; i++)
        {
            var baseline = letters[i].Origin.Y - s_font.Glyph(text[i], size).Offset.Y * size;
            if (lines.Count == 0 || MathF.Abs(lines[^1].Y - baseline) > 1)
                lines.Add((baseline, ""));
            lines[^1] = (baseline, lines[^1].Words + text[i]);
        }

        return [.. lines.Select(line => line.Words)];
    }
}
