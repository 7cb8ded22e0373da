/*
 * Checks bindings that carry one value into the components beside them: colours, visibility,
 * sliders, texts, stars, usage rows and emblems. Bind on a BoundScreen attaches a binding with its
 * first value and its companion components, Set gives the next value, and Failures collects what a
 * binding could not use. Bindings on one screen share its value, so a test that needs a second,
 * independent value makes another BoundScreen. Expected localized texts are the key followed by
 * its arguments, joined by "|".
 */
namespace Ashmere.Client.Tests.Ui.Bindings;

using System.Numerics;
using System.Reflection;
using Ashmere.Client.Services;
using Ashmere.Map;
using Ashmere.Model;
using Ashmere.UX;
using Korvane.Sdk.UX.Globalization;
using Korvane.Sdk.UX.Mvi;
using Localization = Korvane.Sdk.UX.Globalization.Localization;

public sealed class ValueBindingTests
{
    private readonly BoundScreen _screen = new();

    [Flags]
    public enum Marks
    {
        None = 0,
        A = 1,
        B = 2,
        C = 4,
        D = 8,
    }

    /// <summary>
    /// Included flags must all be set for the positive colour, so A alone fails "A, b". Excluded
    /// flags spoil it only when all of them are set: C alone passes "C|D", C and D together do not.
    /// Names may be parted by a comma or a bar, and "b" finds B whatever its case.
    /// </summary>
    [Theory]
    [InlineData("A, b", "", Marks.A, false)]
    [InlineData("A, b", "", Marks.A | Marks.B, true)]
    [InlineData("", "C|D", Marks.C, true)]
    [InlineData("", "C|D", Marks.C | Marks.D, false)]
    public void A_colour_follows_flags(string included, string excluded, Marks value, bool positive)
    {
        var shape = new UiShape();
        _screen.Bind(new MviColorEnum { IncludedFlagNames = included, ExcludedFlagNames = excluded, PositiveColor = Color.White, NegativeColor = Color.Black }, null, shape);
        _screen.Set(value);
        Assert.Equal(positive ? Color.White : Color.Black, shape.Color);
    }

    [Fact]
    public void States_follow_their_values()
    {
        var hidden = _screen.Bind(new MviSetActive { Negate = true }, true);
        Assert.False(hidden.Owner.Active);
        _screen.Set(false);
        Assert.True(hidden.Owner.Active);

        // A screen of its own, because a vector set on _screen would also reach the MviSetActive
        // bound above.
        var sizes = new BoundScreen();
        var scaler = sizes.Bind(new MviScaler(), new Vector3(2));
        Assert.Equal(new Vector3(2), scaler.Transform.LocalScale);
        sizes.Set(Vector3.Zero);
        // A scale of zero is replaced by one.
        Assert.Equal(Vector3.One, scaler.Transform.LocalScale);
    }

    /// <summary>
    /// Only false and null hide the graphic; a value that is no boolean leaves it visible.
    /// </summary>
    [Theory]
    [InlineData("no boolean", true)]
    [InlineData(false, false)]
    [InlineData(null, false)]
    public void Graphics_show_unless_something_says_no(object? value, bool visible)
    {
        var shape = new UiShape();
        _screen.Bind(new MviGraphicVisibility(), value, shape);
        Assert.Equal(visible, shape.Enabled);
    }

    [Fact]
    public void A_value_of_the_wrong_kind_is_reported_and_changes_nothing()
    {
        var slider = new UiSlider { Value = 0.5f };
        _screen.Bind(new MviSlider(), "much", slider);
        Assert.Equal(0.5f, slider.Value);
        Assert.Contains("MviSlider", _screen.Failures[0]);
        // The failure does not end the binding: the next proper value gets through.
        _screen.Set(0.7f);
        Assert.Equal(0.7f, slider.Value);
    }

    [Fact]
    public void Texts_are_written_anew_in_another_language()
    {
        UiText key = new(), filled = new();
        _screen.Bind(new MviLocalizedValue { LocalizationKeyFormat = "Item.{0}.Name" }, "Ammo", key);
        Assert.Equal("Item.Ammo.Name", key.Text);
        _screen.Set("Coin");
        // Spoils the text on purpose, so that only a rewrite caused by the language change can
        // restore it.
        key.Text = "old";
        Localization.Instance.ChangeLanguage("de-DE");
        Assert.Equal("Item.Coin.Name", key.Text);

        var others = new BoundScreen();
        // An array is spread out, and its elements become separate arguments of the text.
        others.Bind(new MviLocalizedTextWithValue { TextId = "Of" }, new object[] { 1, 2 }, filled);
        Assert.Equal("Of|1|2", filled.Text);
        others.Set(null);
        // Null still counts as one empty argument, hence the trailing bar.
        Assert.Equal("Of|", filled.Text);

        // What a screen has put together itself, too, though nothing else has changed.
        others.Value = new object[] { 3 };
        // Value was assigned directly, not through Set, and frames alone do not bring the 3 to the
        // text.
        others.Frames(2);
        Assert.Equal("Of|", filled.Text);
        Localization.Instance.ChangeLanguage("fr-FR");
        // The language change makes the binding read the value again, and the text is checked
        // after one more frame.
        others.Frames(0.02f);
        Assert.Equal("Of|3", filled.Text);
    }

    [Fact]
    public void A_closed_page_follows_the_language_once_it_opens_and_is_let_go_if_it_never_does()
    {
        var text = new UiText();
        var page = new UiNode("Page") { text, new MviLocalizedValue { FieldName = "Value" } };
        // Closed before it joins the scene, so that the binding gets its value while inactive.
        page.Active = false;
        var screen = _screen.World.ActiveScene.Add(new UiNode("Screen") { new Canvas(), page });
        _screen.Value = "Coin";
        screen.Add<MviController>().Bind(_screen);
        Assert.Equal("Coin", text.Text);
        // A closed page receives its value but does not listen for languages yet. Any other
        // listener on the shared Localization.Instance would fail this check.
        Assert.Null(Listeners());

        // Stands for a text gone stale while the page was closed; opening must write it again.
        text.Text = "in another language";
        page.Active = true;
        Assert.Equal("Coin", text.Text);
        Assert.NotNull(Listeners());
        screen.Destroy();
        Assert.Null(Listeners());

        // A field-like event keeps its handlers in a private field of the same name, which is null
        // when nobody listens. With hand-written accessors there would be no such field and this
        // lookup would throw.
        static object? Listeners() => typeof(LocalizationProviderBase)
            .GetField(nameof(LocalizationProviderBase.OnLanguageChanged), BindingFlags.Instance | BindingFlags.NonPublic)!.GetValue(Localization.Instance);
    }

    [Fact]
    public void What_a_player_enters_is_stored_and_told_to_the_others()
    {
        UiText label = new(), other = new();
        TextInput input = new() { Label = label };
        _screen.Bind(new MviValue(), "old", input, label);
        _screen.Bind(new MviValue(), "old", other);
        // Raises the event an entry by the player would raise. The value is stored at once, while
        // the second text is checked after a frame.
        input.Changed.Tell("new");
        Assert.Equal("new", _screen.Value);
        _screen.World.Frame(0.02f);
        Assert.Equal("new", other.Text);
    }

    [Fact]
    public void A_fallback_shows_what_the_own_font_has_no_letters_for()
    {
        UiText own = new() { Font = Fonts.Text() }, fallback = new();
        // The fallback needs a node of its own, because the binding switches whole nodes: one goes
        // off as the other comes on.
        _ = new UiNode { fallback };
        _screen.Bind(new MviValue { FallbackText = fallback }, "plain", own);
        Assert.Equal(("plain", true, false), (own.Text, own.Owner.Active, fallback.Owner.Active));
        // A code point from a private use area, for which the text font has no glyph.
        _screen.Set("\U000F1234");
        Assert.Equal(("\U000F1234", false, true), (fallback.Text, own.Owner.Active, fallback.Owner.Active));
    }

    [Fact]
    public void A_rarity_has_stars_and_a_colour()
    {
        SceneObject[] stars = [new(), new(), new()];
        var ground = new UiShape();
        // The holder is handed to nobody; constructing it is enough for the binding to find it.
        _ = new MapAssetHolder { CollectableCardVisuals = [new(), new() { RarityColor = Color.Black }] };
        _screen.Bind(new MviItemRarity { Stars = stars, Background = ground }, 1);
        Assert.Equal([true, true, false], stars.Select(star => star.Active));
        Assert.Equal(Color.Black, ground.Color);
        // Visuals exist for rarities 0 and 1 only. Rarity 2 fails before a star changes, so the
        // two stars of rarity 1 stay.
        _screen.Set(2);
        Assert.NotEmpty(_screen.Failures);
        Assert.Equal([true, true, false], stars.Select(star => star.Active));
    }

    [Fact]
    public void Each_number_of_uses_has_a_row_of_its_own()
    {
        // Row 0 gets one point and row 1 gets two, so a row is known by its number of points.
        UsageIndicatorConfig[] rows = [.. Enumerable.Range(1, 2).Select(count => new SceneObject().Add(
            new UsageIndicatorConfig { Configs = [.. Enumerable.Range(0, count).Select(_ => new UsageIndicatorPoint { DeactivateElement = new() })] }))];
        _screen.Bind(new MviUsageIndicator { Configs = [.. rows] }, new UsageIndicatorData(1, 2));
        Assert.Equal([false, true], rows.Select(row => row.Owner.Active));
        // With the values 1 and 2 the second row is chosen, and one of its two elements is
        // switched off, beginning with the first.
        Assert.Equal([false, true], rows[1].Configs.Select(point => point.DeactivateElement.Active));
        // There is no row with nine points, so the rows are hidden, and this is not reported as a
        // failure.
        _screen.Set(new UsageIndicatorData(1, 9));
        Assert.DoesNotContain(rows, row => row.Owner.Active);
        Assert.Empty(_screen.Failures);
    }

    [Fact]
    public void An_emblem_is_made_of_what_its_ids_stand_for()
    {
        var first = Icon("first");
        // Id 3 occurs twice and the first entry wins. Only the lists for the first symbol are
        // filled.
        _ = new GuildSymbolAssetHolder { SymbolIcons1 = [new(3, first), new(3, Icon("second"))], SymbolColors1 = [new(4, Color.Black)] };
        // Symbol2 starts with a sprite, so that the check for null proves it was cleared.
        GuildSymbol symbol = new() { Symbol1 = new UiImage(), Symbol2 = new UiImage { Sprite = first } };
        var guild = new GuildDiscovery { SymbolIcon1Id = 3, SymbolColor1Id = 4, SymbolIcon2Id = 3, SymbolColor2Id = 4, Tag = "ASH", TagProfanityStatus = ProfanityStatus.Clean };
        _screen.Bind(new MviGuildSymbol { Target = symbol }, guild);
        Assert.Equal((first, Color.Black), (symbol.Symbol1.Sprite, symbol.Symbol1.Color));
        // Ids 3 and 4 are unknown to the second symbol's lists, so it falls back to no sprite and
        // white.
        Assert.Equal((null, Color.White), (symbol.Symbol2.Sprite, symbol.Symbol2.Color));
    }

    private static Sprite Icon(string name) => new(new VectorIcon(name));
}
