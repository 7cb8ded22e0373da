/*
 * Drives PressedBy and InputService through a UiWorld to see when a key presses a button and when
 * the game hears of the key instead. Add shows a button that Enter presses and that writes its
 * name into _pressed, and Press plays a whole keystroke over three frames. The tests then read
 * _pressed for what the buttons heard and WentDown for what is left to the game.
 */
namespace Korvane.Engine.Tests;

public sealed class KeyTests
{
    private readonly UiWorld _ui = new();
    private readonly InputService _input;
    private readonly List<string> _pressed = [];

    public KeyTests() => _input = _ui.World.Use<InputService>();

    [Fact]
    public void A_key_presses_a_button_as_a_finger_would_and_the_game_does_not_hear_of_it()
    {
        var main = Add("main", 0);
        Press(Key.Enter);
        Assert.Equal(["main"], _pressed);
        Assert.False(_input.WentDown(Key.Enter));

        main.Get<UiButton>()!.Interactable = false;
        Press(Key.Enter);
        main.Get<UiButton>()!.Interactable = true;
        // The cover fills the canvas above the button, so the key is stopped where a finger would
        // be. _pressed still holds just the first press.
        var cover = new UiNode("Cover") { new UiHitArea() }.Fill();
        _ui.Show(cover);
        Press(Key.Enter);
        cover.Destroy();
        Assert.Single(_pressed);

        // Nobody knows which one was meant.
        Add("other", 300);
        Press(Key.Enter);
        Assert.Single(_pressed);
    }

    [Fact]
    public void What_points_at_something_lets_keys_press_that_before_all_else()
    {
        Add("main", 0);
        // With its own PressedBy off, this button can be pressed through the hand alone, which
        // lies at x 400 within its span of 300 to 500.
        Add("meant", 300).Get<PressedBy>()!.Enabled = false;
        var hand = new UiNode("Hand") { new PressedBy { Keys = [Key.Enter], Points = true } }.Size(20, 20).Anchor(At.LowerLeft, 400, 50);
        _ui.Show(hand);
        Press(Key.Enter);
        hand.Active = false;
        Press(Key.Enter);
        Assert.Equal(["meant", "main"], _pressed);
    }

    [Fact]
    public void A_key_that_is_held_does_something_once()
    {
        _input.KeyDown(Key.Escape);
        _ui.Frame();
        Assert.True(_input.WentDown(Key.Escape));
        _input.KeyRepeats(Key.Escape);
        _ui.Frame();
        Assert.False(_input.WentDown(Key.Escape));

        var field = new TextInput();
        _ui.Show(new UiNode { new UiHitArea(), field }.Size(200, 100));
        field.Focus();
        // The field uses up Escape to end its editing, so WentDown stays false for the game.
        _input.KeyDown(Key.Escape);
        _input.KeyRepeats(Key.Escape);
        _ui.Frame();
        Assert.Equal((false, false), (field.IsEditing, _input.WentDown(Key.Escape)));
    }

    private UiNode Add(string name, float x)
    {
        var node = new UiNode(name) { new UiHitArea(), new UiButton(), new PressedBy { Keys = [Key.Enter] } }.Size(200, 100).Anchor(At.LowerLeft, x, 0);
        node.Get<UiButton>()!.Clicked.Listen(() => _pressed.Add(name));
        _ui.Show(node);
        return node;
    }

    private void Press(Key key)
    {
        _ui.Frame();
        _input.KeyDown(key);
        _ui.Frame();
        _input.KeyUp(key);
        _ui.Frame();
    }
}
