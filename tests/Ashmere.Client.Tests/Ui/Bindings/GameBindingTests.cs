/*
 * Checks bindings for timers, flags, translated texts, toggles, scrolling and text input against
 * the small view model Watch. Each test puts controls and bindings below the root, calls Open to
 * bind them and draw a first frame, then changes the model and calls Update, which marks it dirty
 * and runs frames. The texts are echoed as their key followed by the arguments, so a test sees
 * which format was chosen and with what numbers.
 */
namespace Ashmere.Client.Tests.Ui.Bindings;

using System.Numerics;
using Ashmere.UX;
using Ashmere.UX.MVI;
using Ashmere.UX.Mvi;
using Assets.Ashmere.UX.Mvi;
using Korvane.Sdk.UX.Mvi;
using Localization = Korvane.Sdk.UX.Globalization.Localization;

public sealed class GameBindingTests
{
    private readonly BoundModel<Watch> _screen = new(new Watch());

    [Fact]
    public void A_timer_changes_its_text_when_its_smaller_unit_has_passed()
    {
        const long minute = 60_000, hour = 60 * minute;
        long now = 0;
        // The timer reads the captured variable, so the test moves the clock by assigning to it;
        // times are in milliseconds.
        var label = Add(new UiText(), new MviTimer { FieldName = "Until", Now = () => now });
        _screen.Model.Until = 26 * hour + 30 * minute;
        _screen.Open();
        Assert.Equal("TimeFormat.d.h|1|2", label.Text);
        // 25 hours and 31 minutes are left, which is 1 day and 1 hour, but the text stays until a
        // full hour has passed since it was written.
        At(59 * minute, "TimeFormat.d.h|1|2");
        // A new language forces the text to be written again, and so the hour is corrected early.
        Localization.Instance.ChangeLanguage("fr-FR");
        At(59 * minute, "TimeFormat.d.h|1|1");
        At(60 * minute, "TimeFormat.d.h|1|1");
        // 90 seconds are left here and 59 in the next step, so the format moves to smaller units;
        // past the end it stays at 0.
        At(26 * hour + 28 * minute + 30_000, "TimeFormat.m.s|1|30");
        At(26 * hour + 29 * minute + 1_000, "TimeFormat.s|59");
        At(30 * hour, "TimeFormat.s|0");

        void At(long time, string text)
        {
            now = time;
            _screen.Update();
            Assert.Equal(text, label.Text);
        }
    }

    [Fact]
    public void A_timer_stands_among_other_values()
    {
        // ParameterIndex picks the second of the two parts as the time. Counting up from 2,000 to
        // 92,000 gives 90 seconds, and the name before it is passed on unchanged.
        var label = Add(new UiText(), new MviTimer { FieldName = "Parts", ParameterIndex = 1, FormatLocalizationId = "Wait", IsIncreasing = true, Now = () => 92_000 });
        _screen.Open();
        Assert.Equal("Wait|Maren|TimeFormat.m.s|1|30", label.Text);
    }

    [Theory]
    [InlineData(Weather.None, "None", true)]
    [InlineData(Weather.Rain, "None", false)]
    [InlineData(Weather.Rain | Weather.Fog, "None", false)]
    [InlineData(Weather.Fog, "Fog", true)]
    public void Flags_choose_texts_looks_and_controls(Weather weather, string child, bool dry)
    {
        _screen.Model.Weather = weather;
        // The flag is written in small letters on purpose, as names match in either case.
        var shown = Add(new UiText(), new MviSetActiveEnum { FieldName = "Weather", ExcludedFlagNames = "rain" }).Owner;
        var both = Add(new UiText(), new MviSetActiveEnum { FieldName = "Weather", ExcludedFlagNames = "Rain | Fog" }).Owner;
        var button = Add(new UiButton(), new MviInteractableEnum { FieldName = "Weather", IncludedFlagNames = "Rain" });
        var text = Add(new UiText(), new MviLocalizedTextEnum
        {
            FieldName = "Weather", ExcludedFlagNames = "Rain", PositiveLocalizationKey = "Dry", NegativeLocalizationKey = "Wet"
        });
        var children = new UiNode("Sky") { new MviSetActiveEnumChildren { FieldName = "Weather" }, new UiNode("fog"), new UiNode("Snow"), new UiNode("None of the above") };
        _screen.Root.Add(children);
        _screen.Open();

        Assert.Equal((dry, !dry, dry ? "Dry" : "Wet"), (shown.Active, button.Interactable, text.Text));
        // Flags joined by a bar must all be set to exclude, so rain or fog alone leaves the node
        // active.
        Assert.Equal(weather != (Weather.Rain | Weather.Fog), both.Active);
        // A child shows only when its name matches the whole value: rain with fog does not light
        // up the fog child. Rain has no child of its own, so it too falls back to the last one.
        Assert.Equal([child == "Fog" ? "fog" : "None of the above"], children.Transform.Children.Where(c => c.Owner.Active).Select(c => c.Owner.Name));
        Assert.Empty(_screen.Errors);
    }

    [Fact]
    public void A_yes_or_no_text_follows_its_value_and_the_language()
    {
        var text = Add(new UiText(), new MviLocalizedTextBool { FieldName = "On", PositiveLocalizationKey = "Yes", NegativeLocalizationKey = "No" });
        _screen.Open();
        Assert.Equal("No", text.Text);
        _screen.Model.On = true;
        _screen.Update();
        Assert.Equal("Yes", text.Text);
        // The text is wiped by hand and no frame follows, so only the change of language can bring
        // it back.
        text.Text = "";
        Localization.Instance.ChangeLanguage("de-DE");
        Assert.Equal("Yes", text.Text);
    }

    [Fact]
    public void A_toggle_shows_the_value_and_sends_every_change()
    {
        var toggle = Add(new UiToggle(), new MviToggle { FieldName = "On", Action = "Switch" });
        _screen.Open();
        _screen.Model.On = true;
        _screen.Update();
        Assert.True(toggle.IsOn);
        toggle.IsOn = false;
        // One event comes from the model's change reaching the toggle, the other from switching it
        // by hand; opening with an unchanged value sends none.
        Assert.Equal(["Switch", "Switch"], _screen.Model.Heard);
    }

    [Fact]
    public void Scrolling_goes_smoothly_at_once_or_not_at_all()
    {
        ScrollView smooth = AddView(new MviScroll { FieldName = "Place" }), jump = AddView(new MviScrollNormalized { FieldName = "Place" });
        var still = AddView(new MviScrollEnabled { FieldName = "On" });
        _screen.Open();
        // One second of frames lets the views settle at the starting place of 1 before the move is
        // measured.
        _screen.Update(frames: 20);
        _screen.Model.Place = 0.25f;
        _screen.Update(frames: 2);
        Assert.Equal(0.25f, jump.VerticalPosition, 3);
        // After 0.1 seconds the smooth view has barely left 1, while the other is already there;
        // 0.6 seconds later both have arrived.
        Assert.InRange(smooth.VerticalPosition, 0.8f, 0.99f);
        _screen.Update(frames: 12);
        Assert.Equal(0.25f, smooth.VerticalPosition, 3);
        Assert.False(still.Vertical);
        Assert.Empty(_screen.Errors);

        // Each binding gets a view of its own, so that none can move another's.
        ScrollView AddView(MviBindingBase binding)
        {
            var content = new UiNode("Content").Top(1000);
            var node = new UiNode("View") { new ScrollView { Content = content.Rect() }.Out(out var view), binding, content }.Size(300, 200);
            _screen.Root.Add(node);
            return view;
        }
    }

    [Fact]
    public void A_tag_empties_the_field_as_soon_as_it_is_complete()
    {
        var input = new TextInput { Text = "a <b" };
        Add(input, new InputFieldHTMLRemover { InputField = input });
        Assert.Equal('c', input.Validation!(input.Text, 4, 'c'));
        // The bracket completes the tag, so the character is refused and the whole field emptied,
        // including the harmless start. The tuple is evaluated from left to right, so Text is read
        // after the validation.
        Assert.Equal(('\0', ""), (input.Validation(input.Text, 4, '>'), input.Text));

        // Who waits for the text still does when the screen was away for a while.
        var heard = false;
        input.Ended.Listen(_ => heard = true);
        input.Owner.Active = false;
        input.Owner.Active = true;
        input.Ended.Tell("");
        Assert.True(heard);
    }

    private T Add<T>(T control, SceneComponent binding) where T : SceneComponent
    {
        _screen.Root.Add(new UiNode("Node") { control, binding });
        return control;
    }

    [Flags]
    public enum Weather
    {
        None = 0,
        Rain = 1,
        Fog = 2,
        /// <summary>
        /// No case sets this flag; its child is there to prove that it stays hidden.
        /// </summary>
        Snow = 4,
    }

    /// <summary>
    /// The bindings name these properties in strings, so renaming one means changing each FieldName
    /// that uses it.
    /// </summary>
    private sealed class Watch : ViewModelBase
    {
        public long Until { get; set; }
        public object[] Parts { get; } = ["Maren", 2_000L];
        public Weather Weather { get; set; }
        public bool On { get; set; }
        public float Place { get; set; } = 1;
        public List<string> Heard { get; } = [];

        public override void Event(string action, object? item, MviBindingBase? sender) => Heard.Add(action);
    }
}
