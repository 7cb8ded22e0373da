/*
 * Drives the text provider against a simulated world and a temporary package folder. The
 * constructor sets the device language to "es", writes one packaged German text file and installs
 * the provider as the shared Localization.Instance. A language change then takes two steps:
 * ChangeLanguage makes the choice, and OnLocalizationLoaded brings the texts for it. Both provider
 * events are written to _changes, so tests can assert their order as well as their number.
 */
namespace Korvane.Sdk.Client.Tests;

using Korvane.Engine;
using Korvane.Sdk.Logging;
using Korvane.Sdk.UX.Globalization;

public sealed class LocalizationTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("ashmere").FullName;
    private readonly ContentLocalizationProvider _provider = new();
    private readonly List<string> _changes = [];

    public LocalizationTests()
    {
        // Tests reach this world again through World.Current, where they change the device's
        // country and language.
        var world = new World();
        world.Use<Folders>().Packaged = _folder;
        world.Use<Device>().Language = "es";
        Directory.CreateDirectory(Path.Combine(_folder, "AppPackageLocalization"));
        // The file carries the full language code as its name, without extension. German is the
        // one language with packaged texts here.
        File.WriteAllText(Path.Combine(_folder, "AppPackageLocalization", "de-DE"), "msgid \"loading\"\nmsgstr \"Lädt\"\n\nmsgid \"go\"\nmsgstr \"Los\"\n");
        Korvane.Sdk.UX.Globalization.Localization.Instance = _provider;
        _provider.OnPrepareLanguageChange += l => _changes.Add("fonts " + l);
        _provider.OnLanguageChanged += l => _changes.Add("texts " + l);
    }

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    /// <summary>
    /// Case is ignored, a bare language gets a fixed region ("zh" gives "zh-CN"), "es-419" becomes
    /// "es-XL", and a code without a match, such as "pt-PT", gives null.
    /// </summary>
    [Theory]
    [InlineData("en", "en-US")]
    [InlineData("EN-us", "en-US")]
    [InlineData("es", "es-ES")]
    [InlineData("es-419", "es-XL")]
    [InlineData("zh", "zh-CN")]
    [InlineData("pt-PT", null)]
    public void Codes_find_the_languages_of_the_game(string code, string? expected) =>
        Assert.Equal(expected, Korvane.Sdk.UX.Globalization.Localization.NormalizeLanguageCode(code));

    [Fact]
    public void The_device_chooses_among_the_supported_languages()
    {
        // The device already speaks "es", but until supported languages are set the default stays
        // "en-US".
        Assert.Equal("en-US", Korvane.Sdk.UX.Globalization.Localization.DefaultLanguage);
        _provider.SetSupportedLanguages(["en-US", "es-ES", "es-XL"]);
        // With "es" as the device language the country decides: none or ES gives "es-ES", MX gives
        // "es-XL".
        foreach ((var country, var expected) in ((string, string)[])[("", "es-ES"), ("ES", "es-ES"), ("MX", "es-XL")])
        {
            World.Current.Use<Device>().Country = country;
            Assert.Equal(expected, Korvane.Sdk.UX.Globalization.Localization.DefaultLanguage);
        }

        _provider.SetSupportedLanguages(["zh-CN", "zh-TW"]);
        // The script part "Hant" selects "zh-TW", although the country is still "MX" from the loop
        // above.
        World.Current.Use<Device>().Language = "zh-Hant";
        Assert.Equal("zh-TW", Korvane.Sdk.UX.Globalization.Localization.DefaultLanguage);
    }

    [Fact]
    public void Loaded_texts_join_those_that_came_with_the_game()
    {
        // Initialize alone makes the packaged texts readable, but Ready stays false until loaded
        // texts arrive.
        _provider.Initialize(null!, "de-DE");
        Assert.Equal(("Los", false), (_provider.GetText("go"), _provider.Ready));
        // The loaded "go" replaces the packaged one and "way" is new, while "loading" still comes
        // from the package.
        Load("de-DE", new() { ["go"] = "Auf geht's, {0}!", ["way"] = "{0:N1} km" });
        // Arguments are formatted by the rules of the chosen language, hence the German point and
        // comma.
        Assert.Equal("1.234,5 km", _provider.GetText("way", 1234.5));
        Assert.Equal("Auf geht's, Maren!", _provider.GetText("go", "Maren"));
        Assert.Equal("Auf geht's, {0}!", _provider.GetUnformattedText("go"));
        // A key without a text comes back with "###" before it.
        Assert.Equal(("Lädt", "###stop"), (_provider.GetText("loading"), _provider.GetText("stop")));
        Assert.Equal(["fonts de-DE", "texts de-DE"], _changes);
    }

    /// <summary>
    /// With the single argument 7, "{1}" asks for a second one, "{name}" has no index, and "Open {"
    /// is never closed.
    /// </summary>
    [Theory]
    [InlineData("{1} of {0}")]
    [InlineData("{name}")]
    [InlineData("Open {")]
    public void A_text_with_a_wrong_place_for_an_argument_shows_as_it_is_and_warns_once(string text)
    {
        var warnings = 0;
        // ConsoleWriter is static, so it is kept here and put back after the two reads.
        var writer = LogManager.ConsoleWriter;
        LogManager.ConsoleWriter = (_, line) => warnings += line.StartsWith("Text go") ? 1 : 0;
        Load("en-US", new() { ["go"] = text });
        Assert.Equal([text, text], [_provider.GetText("go", 7), _provider.GetText("go", 7)]);
        LogManager.ConsoleWriter = writer;
        Assert.Equal(1, warnings);
    }

    [Fact]
    public void A_label_follows_the_language_also_while_it_is_hidden()
    {
        var label = new UiText { Text = "designed" };
        var node = World.Current.ActiveScene.Add(new UiNode("Label") { label, new UITextLocalizer { TextId = "go" } });
        World.Current.Frame(0.1f);
        Assert.Equal("designed", label.Text);
        // An empty answer is enough: "Los" comes from the packaged file.
        Load("de-DE", []);
        Assert.Equal("Los", label.Text);
        node.Active = false;
        // No frame runs after this load, so the hidden label must get its text during the load
        // itself.
        Load("fr-FR", new() { ["go"] = "Allez" });
        Assert.Equal("Allez", label.Text);
    }

    [Fact]
    public void A_late_answer_gives_way_to_a_newer_choice_and_a_failure_can_be_tried_again()
    {
        _provider.Initialize(null!, "de-DE");
        Choose("de-DE");
        Choose("fr-FR");
        // Null stands for a failed load. The German answer after it belongs to a choice already
        // replaced, so neither raises an event.
        _provider.OnLocalizationLoaded("fr-FR", null);
        _provider.OnLocalizationLoaded("de-DE", []);
        Assert.Empty(_changes);
        Choose("fr-FR");
        _provider.OnLocalizationLoaded("fr-FR", []);
        Assert.Equal("fr-FR", _provider.CurrentLanguage);
    }

    /// <summary>
    /// The choice has to come first, because an answer for a language that isn't the current choice
    /// is dropped.
    /// </summary>
    private void Load(string language, Dictionary<string, string> texts)
    {
        Choose(language);
        _provider.OnLocalizationLoaded(language, texts);
    }

    // There is no session here that could load anything: only the choice counts.
    private void Choose(string language) => Assert.Throws<NullReferenceException>(() => _provider.ChangeLanguage(language));
}
