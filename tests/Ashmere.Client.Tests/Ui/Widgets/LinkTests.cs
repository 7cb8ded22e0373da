/*
 * Taps links in rendered text and records what happens as strings in _done. The constructor
 * installs texts that echo their keys and a device opener that only notes the address, so no
 * browser is needed. Click lays out a text with one link, taps it and lets a few frames pass; the
 * tests then compare _done with the effects they expect. The legal links are called directly,
 * without a tap.
 */
namespace Ashmere.Client.Tests.Ui.Widgets;

using System.Numerics;
using Ashmere.UX.Popup;
using Korvane.Sdk.UX.Popup;
using Localization = Korvane.Sdk.UX.Globalization.Localization;

public sealed class LinkTests
{
    private readonly World _world = new();
    private readonly List<string> _done = [];

    public LinkTests()
    {
        Localization.Instance = new EchoTexts();
        _world.Use<Device>().Opener = address => _done.Add("open " + address);
    }

    /// <summary>
    /// Curly quotes around an id are ignored. An id with its own action beats the general one, so
    /// "never" must not appear. An id without either is looked up as a text and opened if that
    /// gives an address, which gains a final slash on the way; "nobody" only yields "###nobody" and
    /// does nothing.
    /// </summary>
    [Theory]
    [InlineData("tos", "tos")]
    [InlineData("\u201Ctos\u201D", "tos")]
    [InlineData("news", "any news")]
    [InlineData("Web.Site", "open https://ashmere.example/")]
    [InlineData("nobody")]
    public void A_link_does_one_thing(string id, params string[] done)
    {
        Localization.Instance.RegisterMissingTextCallback((key, _) => key == "Web.Site" ? "https://ashmere.example" : "###" + key);
        var link = new TextMeshLink();
        link.Init(new Dictionary<string, Action> { ["tos"] = () => _done.Add("tos") });
        link.Init(new Dictionary<string, Action<string>> { ["tos"] = _ => _done.Add("never"), ["news"] = news => _done.Add("any " + news) });
        Click(link, id);
        Assert.Equal(done, _done);
    }

    [Theory]
    [InlineData("ashmere.example", "http://ashmere.example")]
    [InlineData("HTTPS://ashmere.example", "HTTPS://ashmere.example")]
    public void An_address_opens_once_the_player_has_agreed(string id, string address)
    {
        WarningPopup warning = new() { TitleLabel = new(), MessageLabel = new(), ButtonText = new(), SecondaryButtonText = new() };
        // The popup is loaded as a scene, so the test supplies that scene and gives the popup its
        // two buttons before adding it.
        _world.SceneSource = _ =>
        {
            var scene = new SceneObject(nameof(WarningPopup));
            scene.AddChild(new UiNode("close") { new UiButton().Out(out var close) });
            scene.AddChild(new UiNode("second") { new UiButton().Out(out var second) });
            (warning.CloseButton, warning.SecondaryButton) = (close, second);
            scene.Add(warning);
            return [scene];
        };
        Click(new TextMeshLinkURL(), id);
        Assert.Equal("OpenUrlDialog.Message|" + address, warning.MessageLabel.Text);
        Assert.Empty(_done);
        // Declining closes the popup and opens nothing. The same popup object is then told to go
        // ahead, which must open the address exactly once.
        warning.OnSecondaryClick();
        Assert.Empty(_done);
        Assert.False(PopupManager.Instance.IsOpen<WarningPopup>());
        warning.OnButtonClick();
        Assert.Equal("open " + new Uri(address), Assert.Single(_done));
    }

    [Fact]
    public void Legal_texts_open_where_their_makers_say()
    {
        var address = "https://ashmere.example/terms";
        // The callback reads the captured variable whenever it runs, so assigning address later
        // changes the answer without registering again.
        Localization.Instance.RegisterMissingTextCallback((key, _) => key == "TermsOfService.Url" ? address : "###" + key);
        LegalLinks.OpenTermsOfService();
        Assert.Equal(["open " + address], _done);

        address = "";
        Assert.Throws<InvalidOperationException>(LegalLinks.OpenTermsOfService);
    }

    private void Click(SceneComponent link, string id)
    {
        // The wide line of letters is centred on the screen, so that the tap at its middle hits
        // the link.
        var text = new UiNode("text") { new UiText { Text = $"<link=\"{id}\">MMMMMMMM</link>", FontSize = 100, Align = At.Middle }, link }.Size(900, 200);
        _world.ActiveScene.Add(new UiNode("screen") { new Canvas(), text });
        _world.Frame(0.02f);
        var input = _world.Use<InputService>();
        input.Press(1, new Vector2(540, 960));
        input.Release(1, new Vector2(540, 960));
        for (var i = 0; i < 5; i++)
            _world.Frame(0.02f);
    }
}
