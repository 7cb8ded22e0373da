/*
 * Turns random numbers into input for the game's InputService and Screen. DoSomething picks a kind
 * of move by weight, while TapControl, Press and Resize can also be called on their own. Each move
 * is told first, then made in steps with waits between them, because the world only advances
 * inside wait. Life passes a wait that runs frames of 1/30 s, so 0.1 means three frames and 0.03
 * one. All choices come from the one Random, so their order is part of what a seed repeats.
 */
namespace Monkeys;

using System.Numerics;
using Korvane.Engine;

/// <summary>Fingers, a keyboard and a window for somebody who uses them at random.</summary>
/// <param name="world">Where they are at work.</param>
/// <param name="chance">What decides.</param>
/// <param name="tell">Hears of each move before it is made.</param>
/// <param name="wait">Lets seconds go by.</param>
internal sealed class Hands(World world, Random chance, Action<string> tell, Action<double> wait)
{
    /// <summary>
    /// Holds braces, quotes, a null character, a right-to-left override and an emoji. The emoji is
    /// two chars and letters are drawn by char, so half of it can be typed alone.
    /// </summary>
    private const string Letters = "aZ9 {}%<\u202e\u0000é漢😀'\"\\";

    private static readonly Key[] s_keys = Enum.GetValues<Key>();
    private static readonly Vector2[] s_sizes = [new(720, 1280), new(1080, 1920), new(1920, 1080), new(400, 700), new(300, 300), new(2560, 1080)];

    private readonly InputService _input = world.Use<InputService>();
    private readonly Screen _screen = world.Use<Screen>();

    /// <summary>
    /// Draws a new point on each read, within the size that the window has at that moment.
    /// </summary>
    private Vector2 Anywhere => new((float)chance.NextDouble() * _screen.Size.X, (float)chance.NextDouble() * _screen.Size.Y);

    public void DoSomething()
    {
        // Of 20 numbers, 11 tap a control, 2 tap anywhere and 2 drag. The rest have one each.
        switch (chance.Next(20))
        {
            case < 11:
                TapControl();
                break;
            case < 13:
                Tap(Anywhere);
                break;
            case < 15:
                Drag(Anywhere, Anywhere);
                break;
            case 15:
                Type(string.Concat(Enumerable.Range(0, chance.Next(1, 20)).Select(_ => Letters[chance.Next(Letters.Length)])));
                break;
            case 16:
                Press(Key.Escape);
                break;
            case 17:
                Press(s_keys[chance.Next(s_keys.Length)]);
                break;
            // One in four of a twentieth, so about one move in 80. When the guard fails, the next
            // case turns the wheel.
            case 18 when chance.Next(4) == 0:
                Resize(s_sizes[chance.Next(s_sizes.Length)]);
                break;
            case 18:
                // From -9 to 8, zero included.
                TurnWheel(Anywhere, chance.Next(-9, 9));
                break;
            default:
                Pinch();
                break;
        }
    }

    /// <summary>One that a finger reaches.</summary>
    public void TapControl()
    {
        List<UiControl> controls =
        [
            .. world.Scenes.Append(world.Survivors).SelectMany(scene => scene.Roots).SelectMany(root => root.GetAllBelow<UiControl>())
                .Where(control => control is { AtWork: true, Answers: true })
        ];
        // Picks may repeat, so eight misses don't prove that nothing can be reached.
        for (var tries = 0; tries < 8 && controls.Count > 0; tries++)
        {
            var control = controls[chance.Next(controls.Count)];
            var middle = control.Owner.GetAbove<Canvas>()!.WorldToScreen(control.Rect.ToWorld(new Vector3(control.Rect.Corner + control.Rect.Size / 2, 0)));
            // Skips a control whose middle is off the screen or covered by something that doesn't
            // belong to it. Nothing under the point also counts as a miss.
            if (middle.X < 0 || middle.Y < 0 || middle.X >= _screen.Size.X || middle.Y >= _screen.Size.Y || _input.Under(middle)?.Transform.IsBelow(control.Transform) != true)
                continue;
            Tap(middle, control.Owner.Name);
            return;
        }

        // No time goes by here, so a caller that loops until something changes must wait by
        // itself.
        tell("find nothing to tap");
    }

    public void Press(Key key)
    {
        tell($"press {key}");
        _input.KeyDown(key);
        // Without frames between down and up, the game would get no frame in which the key is
        // held.
        wait(0.1);
        _input.KeyUp(key);
        wait(0.1);
    }

    public void Resize(Vector2 size)
    {
        tell($"make the window {size.X}x{size.Y}");
        _screen.Size = size;
        wait(0.1);
    }

    private void Tap(Vector2 at, string? what = null)
    {
        // A control is told by its name, a bare point by its rounded coordinates.
        tell($"tap {what ?? $"{at.X:0} {at.Y:0}"}");
        _input.Move(0, at);
        wait(0.03);
        _input.Press(0, at);
        wait(0.1);
        _input.Release(0, at);
        wait(0.05);
    }

    private void Type(string text)
    {
        // Only the length is told, which keeps the odd characters out of the output.
        tell($"type {text.Length} letters");
        _input.Type(text);
        wait(0.1);
    }

    private void TurnWheel(Vector2 at, int steps)
    {
        tell($"turn the wheel by {steps}");
        _input.TurnWheel(at, steps);
        wait(0.1);
    }

    private void Drag(Vector2 from, Vector2 to)
    {
        tell($"drag {from.X:0} {from.Y:0} {to.X:0} {to.Y:0}");
        _input.Move(0, from);
        _input.Press(0, from);
        // Seven moves, from 0/6 to 6/6, so both ends are touched exactly.
        for (var step = 0; step <= 6; step++)
        {
            _input.Move(0, Vector2.Lerp(from, to, step / 6f));
            wait(0.04);
        }

        _input.Release(0, to);
        wait(0.1);
    }

    /// <summary>Either finger may lift first.</summary>
    private void Pinch()
    {
        tell("use two fingers");
        // 0 or 1, and 1 - first is the other finger.
        var first = chance.Next(2);
        _input.Press(0, Anywhere);
        _input.Press(1, Anywhere);
        wait(0.1);
        _input.Move(0, Anywhere);
        _input.Move(1, Anywhere);
        wait(0.1);
        _input.Release(first, Anywhere);
        _input.Release(1 - first, Anywhere);
        // Finger 0 stays, as the one that Tap and Drag go on using.
        _input.Leave(1);
        wait(0.05);
    }
}
