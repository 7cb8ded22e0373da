namespace Korvane.Engine;

/// <summary>
/// Deals out a wide window. Each canvas is a column of its own: those that are docked stand at the right edge, popups that
/// come over them stay in the middle, and all others move into the middle of the room that is left.
/// </summary>
public sealed class WindowRoom : WorldService
{
    /// <summary>Two columns and their margins, in canvas units. A narrower window has one.</summary>
    private const float LeastWidth = 2232;

    private const float Margin = 32;

    /// <summary>How fast the others make room, as a share of the way in a second.</summary>
    private const float Speed = 14;

    private static readonly float s_dock = Canvas.ReferenceSize.X + 2 * Margin;

    private readonly List<Standing> _standing = [];

    /// <summary>Whether the window has room for two columns.</summary>
    public bool IsWide => Width >= LeastWidth;

    /// <summary>How wide a page is in a window with room for two columns, in canvas units.</summary>
    public float PageWidth => Width - TakenWhole;

    /// <summary>What is docked, with its margins, in canvas units; it grows and shrinks while a screen comes or goes.</summary>
    public float Taken { get; private set; }

    /// <summary>What of it reaches from the lower to the upper edge, so that nothing fits above it.</summary>
    public float TakenWhole { get; private set; }

    private float Width
    {
        get
        {
            var size = World.Use<Screen>().Size;
            return size.X / size.Y * Canvas.ReferenceSize.Y;
        }
    }

    protected internal override void OnAttach() => World.Every(FramePhase.LateComponents, Deal);

    internal void Add(Standing standing) => _standing.Add(standing);
    internal void Remove(Standing standing) => _standing.Remove(standing);

    /// <summary>How far right of the window's middle the canvas stands.</summary>
    internal float Aside(Canvas canvas, float beside)
    {
        var screen = Standing.ScreenOf(canvas.Transform);
        var room = Taken;
        for (var i = 0; i < _standing.Count; i++)
        {
            if (_standing[i].Screen != screen)
                continue;
            // Behind a whole page a sheet would look out at its side.
            if (_standing[i].Docked)
                return IsWide ? beside - (_standing[i].Whole ? 0 : Margin * (1 - TakenWhole / s_dock)) : 0;
            room = _standing[i].Room;
        }

        return -room / 2;
    }

    private void Deal()
    {
        var wide = IsWide;
        Taken = Approach(Taken, wide && _standing.Exists(static s => s.Docked) ? s_dock : 0);
        TakenWhole = Approach(TakenWhole, wide && _standing.Exists(static s => s is { Docked: true, Whole: true }) ? s_dock : 0);
        var docked = int.MinValue;
        foreach (var standing in _standing)
            if (wide && standing.Docked)
                docked = Math.Max(docked, standing.Order);
        foreach (var standing in _standing)
            standing.Room = Approach(standing.Room, docked > standing.Order ? s_dock : 0);
    }

    private float Approach(float value, float goal) =>
        MathF.Abs(goal - value) < 1 ? goal : value + (goal - value) * (1 - MathF.Exp(-Speed * World.Clock.UnscaledDelta));
}
