namespace Ashmere.Content.Screens;

/// <summary>Keeps the menu beside the avatar's feet, and opens it clockwise.</summary>
internal sealed class ContextMenuLook : UiComponent
{
    /// <summary>How much later each button sets off, and how long it takes, as shares of the whole opening.</summary>
    private const float Later = 0.11f, Way = 0.56f;

    /// <summary>How far beside the feet the button lies.</summary>
    public const float Beside = 114;

    private const float Radius = 40;

    private const float SecondsBetweenLooks = 0.5f;

    /// <summary>The corners of the open menu, from the feet.</summary>
    private static readonly Vector2 s_lower = new(-450, -190), s_upper = new(450, 522);

    private static readonly Sprite s_backpack = new(Icons.Backpack), s_cross = new(Icons.Close);

    private readonly Move _side = new(1);
    private float _shown = -1;
    private double _nextLook;

    public ContextMenu Menu { get; set; } = null!;
    public UiGroup Ring { get; set; } = null!;
    public List<SceneObject> Buttons { get; set; } = [];

    public UiShape Toggle { get; set; } = null!;
    public UiImage ToggleIcon { get; set; } = null!;

    /// <summary>What makes room for the open menu.</summary>
    public UiGroup Hint { get; set; } = null!;

    protected override void OnLateFrame()
    {
        // On whole pixels: each step of the avatar shifts him by less, and any shift draws the whole canvas anew.
        if (Menu.AvatarPlace is { } feet)
        {
            var canvas = Owner.GetAbove<Canvas>()!;
            Rect.AnchoredPosition = canvas.ScreenToCanvas(Vector2.Round(feet));
            StepAside(feet, canvas.ScaleFactor);
            // What can be read on the map would mix with the menu's own words.
            if (Menu.Openness > 0)
                Menu.CoverSigns(feet + s_lower * canvas.ScaleFactor, feet + s_upper * canvas.ScaleFactor);
        }

        ShowToggle(Menu.MenuState == ContextMenuState.Maximized);
        if (_shown == Menu.Openness)
            return;
        _shown = Menu.Openness;
        Ring.Owner.Active = _shown > 0;
        Ring.Alpha = float.Min(1, _shown * 3);
        Hint.Alpha = 1 - Ring.Alpha;
        for (var i = 0; i < Buttons.Count; i++)
            Buttons[i].Transform.LocalScale = new Vector3(new Vector2(Motion.OutBack(float.Clamp((_shown - i * Later) / Way, 0, 1))), 1);
    }

    /// <summary>To the avatar's other hand when the button hides less there: signs count more than what stands below them.</summary>
    private void StepAside(Vector2 feet, float scale)
    {
        if (World.Clock.UnscaledTime >= _nextLook && Menu.MenuState == ContextMenuState.Minimized)
        {
            _nextLook = World.Clock.UnscaledTime + SecondsBetweenLooks;
            var way = new Vector2(Beside * scale, 0);
            _side.To(CountHidden(feet + way, Radius * scale) > CountHidden(feet - way, Radius * scale) ? -1 : 1, Motion.Fade, Motion.OutQuad);
        }

        _side.Advance(World.Clock.UnscaledDelta);
        Toggle.Rect.AnchoredPosition = new Vector2(Beside * _side.Value, Toggle.Rect.AnchoredPosition.Y);
    }

    private int CountHidden(Vector2 place, float radius)
    {
        var hidden = 0;
        foreach (var way in (ReadOnlySpan<Vector2>)[Vector2.Zero, Vector2.UnitY, -Vector2.UnitY, Vector2.UnitX, -Vector2.UnitX])
        {
            var pixel = place + way * radius;
            if (Menu.IsSignAt(pixel))
                return 2;
            if (hidden == 0 && (Menu.IsMarkerAt(pixel) || Menu.IsFollowerAt(pixel)))
                hidden = 1;
        }

        return hidden;
    }

    /// <summary>From Ink with a backpack to Bone with a cross. A finger on the button would bring its first colours back.</summary>
    private void ShowToggle(bool open)
    {
        (Toggle.Color, Toggle.FootingColor) = open ? (Colors.Bone, Colors.Line) : (Colors.Plate, Colors.Ink);
        (ToggleIcon.Sprite, ToggleIcon.Color) = open ? (s_cross, Colors.Ink) : (s_backpack, Colors.Bone);
    }
}
