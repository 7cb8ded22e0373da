/*
 * Plays a user who edits a name, through InputService and a full screen with field, label, counter
 * and edit button. The constructor builds and wires the screen, sets the length limit and runs a
 * first frame. A test then calls Init and OnEditNameClick before it types, and runs frames so that
 * the input takes effect. The last test uses only the world, for a TogglePicker.
 */
namespace Ashmere.Client.Tests.Ui.Input;

using Ashmere.Client.Tests.Map;
using Ashmere.UX;
using Ashmere.UX.UserInput;

public sealed class NameInputTests
{
    private readonly World _world = new();
    private readonly InputField _field = new();
    private readonly UiText _count = new();
    private readonly InputNameController _name = new();

    public NameInputTests()
    {
        // Set before the screen is built, so that texts come back as key and arguments.
        Korvane.Sdk.UX.Globalization.Localization.Instance = new EchoTexts();
        _world.ActiveScene.Add(new UiNode("Screen")
        {
            new Canvas(),
            new UiNode("Edit") { new UiButton() }.Out(out var edit),
            new UiNode("Name")
            {
                new UiNode("Label") { new UiText { Font = Fonts.Text() }.Out(out var label) },
                new UiNode("Count") { _count },
                _field,
                new FilterSurrogatesAndZWJ(),
                new InputFieldCharacterCount { LetterCountText = _count },
            }.Size(400, 80),
            _name,
        });
        (_field.Label, _name.PlayerNameInputField, _name.NameEditButton) = (label, _field, edit);
        // A limit of 6 lets a short entry run over it.
        Tunables.Set(("PlayerSettings.NameLengthLimit", 6));
        _world.Frame(0.02f);
    }

    [Fact]
    public void Only_what_can_be_drawn_gets_in_and_is_counted()
    {
        _name.Init(false, false, null, null);
        _name.OnEditNameClick();
        // The emoji, the zero width joiner and U+1200, which the label's font lacks, are dropped.
        // Eight letters remain and the limit cuts them to "abcdef".
        _world.Use<InputService>().Type("a🙂b\u200D\u1200cdefgh");
        _world.Frame(0.02f);
        Assert.Equal("abcdef", _field.Text);
        Assert.Equal("PlayerSettings.PlayerNameLetterCount|6|6", _count.Text);
    }

    [Theory]
    [InlineData(Key.Enter, "Ada", "saved")]
    [InlineData(Key.Escape, "Mar", "left")]
    public void A_name_is_taken_over_only_when_it_was_confirmed(Key key, string name, string told)
    {
        var heard = new List<string>();
        _name.SetName("Mar");
        _name.Init(false, false, () => heard.Add("saved"), () => heard.Add("left"));
        // The end of an entry is passed on as a submit for both keys, so the controller itself
        // must tell Enter from Escape.
        _field.Ended.Listen(_ => _name.OnSubmit());
        _name.OnEditNameClick();
        _world.Use<InputService>().Type("Ada");
        _world.Frame(0.02f);
        _world.Use<InputService>().KeyDown(key);
        _world.Frame(0.02f);
        _world.Frame(0.02f);
        // Typing replaces "Mar" instead of adding to it, and Escape brings it back.
        Assert.Equal(name, _name.Name);
        Assert.Equal([told], heard);
        Assert.True(_name.NameEditButton!.Active);
    }

    [Fact]
    public void A_picker_tells_the_choice()
    {
        var picker = _world.ActiveScene.Add(new UiNode("Picker") { new TogglePicker(), new UiNode("Choice") { new UiToggle() } }).Get<TogglePicker>()!;
        var picked = new List<int>();
        picker.OnTogglePicked += picked.Add;
        for (var i = 0; i < 3; i++)
            picker.Add();
        Assert.Equal(0, picker.SelectedIndex);
        picker.Select(2);
        // The leading 0 comes from the first toggle, which is selected without a call to Select,
        // and that choice is told as well.
        Assert.Equal([0, 2], picked);
        Assert.Equal(picker.GetAt(2), picker.Selected);
        // Three toggles have the indices 0 to 2.
        Assert.Throws<ArgumentOutOfRangeException>(() => picker.Select(3));
    }
}
