namespace Korvane.Engine.Tests;

public sealed class TextInputTests
{
    private readonly UiWorld _ui = new();
    private readonly InputService _input;
    private readonly TextInput _field;
    private readonly UiText _label;

    public TextInputTests()
    {
        _input = _ui.World.Use<InputService>();
        _ui.Show(new UiNode
        {
            new UiHitArea(),
            new UiNode { new UiText { Wrap = false }.Out(out _label) }.Fill(),
            new TextInput { Label = _label }.Out(out _field),
        }.Size(300, 88).Anchor(At.LowerLeft));
    }

    [Fact]
    public void A_rule_that_fails_costs_its_character_and_nothing_else()
    {
        _field.Validation = (_, _, character) => character == 'x' ? throw new InvalidOperationException() : character;
        _field.Focus();
        Type("axb");
        _ui.Frame(3);
        Assert.Equal("ab", _field.Text);
    }

    [Fact]
    public void Keys_edit_the_text_at_the_caret()
    {
        _field.Focus();
        Type("lantern");
        Press(Key.Home, Key.Delete);
        Type("L");
        Press(Key.Right, Key.Right, Key.Backspace);
        Type("x");
        Assert.Equal(("Laxtern", "Laxtern", 3), (_field.Text, _label.Text, _field.Caret));

        Hold(Key.Control, Key.A, Key.C);
        Press(Key.End);
        Hold(Key.Control, Key.V);
        Assert.Equal("LaxternLaxtern", _field.Text);
        Press(Key.Home);
        Hold(Key.Shift, Key.Right, Key.Right);
        Type("M");
        Assert.Equal("MxternLaxtern", _field.Text);
    }

    [Theory]
    [InlineData(Key.Enter, false, "new", KeyboardStatus.Done)]
    [InlineData(Key.Escape, false, "new", KeyboardStatus.Cancelled)]
    [InlineData(Key.Escape, true, "old", KeyboardStatus.Cancelled)]
    [InlineData(Key.None, false, "new", KeyboardStatus.LostFocus)]
    public void Enter_is_done_and_escape_cancels_but_throws_away_only_what_is_replaced_as_a_whole(Key key, bool selectsAll, string text, KeyboardStatus status)
    {
        (_field.Text, _field.SelectsAll) = ("old", selectsAll);
        var ended = new List<string>();
        _field.Ended.Listen(ended.Add);
        _field.Focus();
        Hold(Key.Control, Key.A);
        Type("new");
        Assert.Equal(KeyboardStatus.Visible, _field.Keyboard);
        if (key == Key.None)
            _input.Press(0, new Vector2(900, 900));
        else
            _input.KeyDown(key);
        _ui.Frame(2);
        Assert.Equal((text, status, false), (_field.Text, _field.Keyboard, _field.IsEditing));
        Assert.Equal([text], ended);
        Assert.False(_input.WentDown(key));
    }

    [Fact]
    public void Whoever_goes_on_writing_after_Enter_loses_no_letter()
    {
        var lines = new List<string>();
        _field.Ended.Listen(line =>
        {
            lines.Add(line);
            _field.Text = "";
            _field.Focus();
        });
        _field.Focus();
        _input.Type("one");
        _input.KeyDown(Key.Enter);
        _input.Type("two");
        _ui.Frame(2);
        Assert.Equal(("one", "two"), (string.Join(", ", lines), _field.Text));
    }

    [Fact]
    public void A_field_that_comes_back_takes_no_keys_until_it_is_chosen_again()
    {
        _field.Focus();
        _field.Owner.Active = false;
        _field.Owner.Active = true;
        _input.KeyDown(Key.A);
        Type("a");
        Assert.Equal((true, ""), (_input.WentDown(Key.A), _field.Text));
        _field.Focus();
        Assert.True(_field.IsEditing);
    }

    [Fact]
    public void Each_character_is_checked_and_counted()
    {
        _field.Limit = 5;
        _field.Validation += (text, place, added) => added == 'e' ? '\0' : added;
        _field.Validation += (text, place, added) => char.ToUpperInvariant(added);
        _field.Focus();
        _input.Clipboard.Text = "per\nson";
        Type("he");
        Hold(Key.Control, Key.V);
        Assert.Equal("HPR S", _field.Text);
    }

    [Fact]
    public void Taps_set_the_caret_and_long_texts_follow_it()
    {
        _field.Text = new string('m', 40);
        _input.Press(0, new Vector2(_label.Font.Advance('m') * 30 * 2.4f, 44));
        _ui.Frame();
        Assert.Equal(2, _field.Caret);
        _input.Release(0, default);
        Press(Key.End);
        Assert.True(_label.Rect.AnchoredPosition.X < -300);
        Press(Key.Home);
        Assert.Equal(0, _label.Rect.AnchoredPosition.X, 0.01);
    }

    [Fact]
    public void A_field_shows_the_beginning_after_the_editing_and_of_a_shorter_text()
    {
        _field.Text = new string('m', 40);
        _field.Focus();
        _ui.Frame();
        var atEnd = _label.Rect.AnchoredPosition.X;
        Press(Key.Backspace);
        Assert.Equal(atEnd + _label.Font.Advance('m') * 30, _label.Rect.AnchoredPosition.X, 0.01);
        Press(Key.Enter);
        Assert.Equal(0, _label.Rect.AnchoredPosition.X);

        _field.Focus();
        _ui.Frame();
        Hold(Key.Control, Key.A);
        Type("short");
        Assert.Equal(0, _label.Rect.AnchoredPosition.X);
    }

    [Fact]
    public void Tab_accepts_the_entry_and_goes_round_the_fields_that_answer()
    {
        var next = Show(new TextInput { Text = "old" });
        Show(new TextInput { Interactable = false });
        var ended = new List<string>();
        _field.Ended.Listen(ended.Add);
        _field.Focus();
        Type("60, 25");
        Press(Key.Tab);
        Type("new");
        Assert.Equal("new", next.Text);
        Assert.Equal(["60, 25"], ended);
        Press(Key.Tab);
        Assert.True(_field.IsEditing);
        Hold(Key.Shift, Key.Tab);
        Assert.True(next.IsEditing);

        TextInput Show(TextInput field) => _ui.Show(new UiNode { field }).Get<TextInput>()!;
    }

    [Fact]
    public void Words_go_as_a_whole()
    {
        _field.Text = "/maps/old town.osm";
        _field.Focus();
        Hold(Key.Control, Key.Left, Key.Left, Key.Backspace);
        Assert.Equal(("/maps/town.osm", 6), (_field.Text, _field.Caret));
        Hold(Key.Control, Key.Delete);
        Assert.Equal("/maps/.osm", _field.Text);

        var place = new Vector2(_label.Font.Advance('m') * 30 * 2, 44);
        Tap();
        Assert.Equal(_field.Selection.From, _field.Selection.To);
        Tap();
        Assert.Equal((1, 5), _field.Selection);
        Tap();
        Assert.Equal((0, 10), _field.Selection);

        void Tap()
        {
            _input.Press(0, place);
            _input.Release(0, place);
            _ui.Frame();
        }
    }

    [Fact]
    public void Both_halves_of_an_emoji_come_and_go_together()
    {
        var told = new List<string>();
        _field.Changed.Listen(told.Add);
        _field.Limit = 4;
        _field.Text = "abc😀";
        _field.Focus();
        Type("😀");
        _input.Clipboard.Text = "😀d";
        Hold(Key.Control, Key.V);
        Press(Key.Backspace, Key.Backspace);
        Type("😀");
        _field.Caret = 3;
        Press(Key.Delete);
        Assert.Equal(["abc", "abcd", "abc", "ab", "ab😀", "ab"], told);
    }

    private void Type(string text)
    {
        _input.Type(text);
        _ui.Frame();
    }

    private void Press(params Key[] keys)
    {
        foreach (var key in keys)
        {
            _input.KeyDown(key);
            _input.KeyUp(key);
        }

        _ui.Frame();
    }

    private void Hold(Key held, params Key[] keys)
    {
        _input.KeyDown(held);
        Press(keys);
        _input.KeyUp(held);
        _ui.Frame();
    }
}
