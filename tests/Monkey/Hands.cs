using System.Numerics;
using Korvane.Engine;

namespace Monkeys;

/// <summary>Fingers, a keyboard and a window for somebody who uses them at random. Each move says what it was.</summary>
internal sealed class Hands(World world, Random chance, Action<double> wait)
{
    private const string Letters = "aZ9 {}%<\u202e\u0000é漢😀'\"\\";

    private static readonly Key[] s_keys = Enum.GetValues<Key>();
    private static readonly Vector2[] s_sizes = [new(720, 1280), new(1080, 1920), new(1920, 1080), new(400, 700), new(300, 300), new(2560, 1080)];

    private readonly InputService _input = world.Use<InputService>();
    private readonly Screen _screen = world.Use<Screen>();

    private Vector2 Anywhere => new((float)chance.NextDouble() * _screen.Size.X, (float)chance.NextDouble() * _screen.Size.Y);

    public string DoSomething()
    {
        switch (chance.Next(20))
        {
            case < 11:
                return TapControl();
            case < 13:
                return Tap(Anywhere);
            case < 15:
                return Drag(Anywhere, Anywhere);
            case 15:
                _input.Type(string.Concat(Enumerable.Range(0, chance.Next(1, 20)).Select(_ => Letters[chance.Next(Letters.Length)])));
                wait(0.1);
                return "type";
            case 16:
                return Press(Key.Escape);
            case 17:
                return Press(s_keys[chance.Next(s_keys.Length)]);
            case 18 when chance.Next(4) == 0:
                return Resize(s_sizes[chance.Next(s_sizes.Length)]);
            case 18:
                _input.TurnWheel(Anywhere, chance.Next(-9, 9));
                wait(0.1);
                return "wheel";
            default:
                return Pinch();
        }
    }

    /// <summary>One that a finger reaches.</summary>
    public string TapControl()
    {
        List<UiControl> controls = [.. world.Scenes.Append(world.Survivors).SelectMany(scene => scene.Roots).SelectMany(root => root.GetAllBelow<UiControl>()).Where(control => control is { AtWork: true, Answers: true })];
        for (int tries = 0; tries < 8 && controls.Count > 0; tries++)
        {
            UiControl control = controls[chance.Next(controls.Count)];
            Vector2 middle = control.Owner.GetAbove<Canvas>()!.WorldToScreen(control.Rect.ToWorld(new Vector3(control.Rect.Corner + control.Rect.Size / 2, 0)));
            if (middle.X < 0 || middle.Y < 0 || middle.X >= _screen.Size.X || middle.Y >= _screen.Size.Y || _input.Under(middle)?.Transform.IsBelow(control.Transform) != true)
                continue;
            Tap(middle);
            return $"tap {control.Owner.Name}";
        }

        return "find nothing to tap";
    }

    public string Press(Key key)
    {
        _input.KeyDown(key);
        wait(0.1);
        _input.KeyUp(key);
        wait(0.1);
        return $"key {key}";
    }

    public string Resize(Vector2 size)
    {
        _screen.Size = size;
        wait(0.1);
        return $"size {size.X}x{size.Y}";
    }

    private string Tap(Vector2 at)
    {
        _input.Move(0, at);
        wait(0.03);
        _input.Press(0, at);
        wait(0.1);
        _input.Release(0, at);
        wait(0.05);
        return $"tap {at.X:0} {at.Y:0}";
    }

    private string Drag(Vector2 from, Vector2 to)
    {
        _input.Move(0, from);
        _input.Press(0, from);
        for (int step = 0; step <= 6; step++)
        {
            _input.Move(0, Vector2.Lerp(from, to, step / 6f));
            wait(0.04);
        }

        _input.Release(0, to);
        wait(0.1);
        return $"drag {from.X:0} {from.Y:0} {to.X:0} {to.Y:0}";
    }

    /// <summary>Either finger may lift first.</summary>
    private string Pinch()
    {
        int first = chance.Next(2);
        _input.Press(0, Anywhere);
        _input.Press(1, Anywhere);
        wait(0.1);
        _input.Move(0, Anywhere);
        _input.Move(1, Anywhere);
        wait(0.1);
        _input.Release(first, Anywhere);
        _input.Release(1 - first, Anywhere);
        _input.Leave(1);
        wait(0.05);
        return "two fingers";
    }
}
