namespace Benchmarks.Engine;

using System.Numerics;
using BenchmarkDotNet.Attributes;
using Korvane.Engine;

/// <summary>A screen of 500 elements in nested rows and columns, as an inventory has them.</summary>
[MemoryDiagnoser]
public class ScreenBenchmarks
{
    private readonly World _world = new();
    private readonly SceneObject _canvas;
    private readonly SceneObject _screen;
    private readonly UiText _text;
    private readonly SceneObject _template;
    private int _turn;

    public ScreenBenchmarks()
    {
        _canvas = new UiNode { new Canvas() };
        _world.ActiveScene.Add(_canvas);
        _screen = MakeScreen();
        _canvas.AddChild(_screen);
        _text = _screen.GetBelow<UiText>()!;
        _template = MakeScreen();
        _world.Frame(0.016f);
    }

    /// <summary>Every width and every height is dealt out anew.</summary>
    [Benchmark]
    public void LayOutAll()
    {
        _screen.Rect().Width = 900 + (_turn++ & 63);
        _screen.Rect().RebuildLayout();
    }

    /// <summary>One text changes, as a countdown does, and the canvas is drawn again.</summary>
    [Benchmark]
    public void ChangeOneText()
    {
        _text.Text = (_turn++ & 1) == 0 ? "12:59" : "1 h";
        _world.Frame(0.016f);
    }

    /// <summary>Nothing changed but the mouse's place.</summary>
    [Benchmark]
    public void MoveMouse()
    {
        _world.Use<InputService>().Move(0, new Vector2(400 + (_turn++ & 63), 900));
        _world.Frame(0.016f);
    }

    /// <summary>Copies the screen's 500 objects with their components twice, and destroys them.</summary>
    [Benchmark]
    public void CopyAThousandObjects()
    {
        SceneObject first = _world.Copy(_template), second = _world.Copy(_template);
        first.Destroy();
        second.Destroy();
    }

    private static SceneObject MakeScreen()
    {
        var screen = new UiNode { new UiColumn { Spacing = 8 } }.Size(1000, 1800);
        for (var row = 0; row < 20; row++)
        {
            var line = new UiNode { new UiRow { Spacing = 8, Padding = 8 }, new UiShape { Corners = 20 } };
            for (var card = 0; card < 8; card++)
            {
                line.Add(new UiNode
                {
                    new UiColumn(),
                    new UiShape { Corners = new Corners(30, 8) },
                    new UiNode { new UiText { Text = $"Card {card}" } },
                    new UiNode { new UiShape() }.Size(60, 20),
                }.Grow());
            }

            screen.Add(line);
        }

        return screen;
    }
}
