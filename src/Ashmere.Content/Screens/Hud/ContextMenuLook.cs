using System.Numerics;
using Ashmere.UX;
using Korvane.Engine;

namespace Ashmere.Content.Screens;

/// <summary>Keeps the menu beside the avatar's feet, and opens it clockwise.</summary>
internal sealed class ContextMenuLook : UiComponent
{
    /// <summary>How much later each button sets off, and how long it takes, as shares of the whole opening.</summary>
    private const float Later = 0.11f, Way = 0.56f;

    private static readonly Sprite s_plus = new(Icons.Plus), s_cross = new(Icons.Close);

    private float _shown = -1;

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
            Rect.AnchoredPosition = Owner.GetAbove<Canvas>()!.ScreenToCanvas(Vector2.Round(feet));
        ShowToggle(Menu.MenuState == ContextMenuState.Maximized);
        if (_shown == Menu.Openness)
            return;
        _shown = Menu.Openness;
        Ring.Owner.Active = _shown > 0;
        Ring.Alpha = float.Min(1, _shown * 3);
        Hint.Alpha = 1 - Ring.Alpha;
        for (int i = 0; i < Buttons.Count; i++)
            Buttons[i].Transform.LocalScale = new Vector3(new Vector2(Motion.OutBack(float.Clamp((_shown - i * Later) / Way, 0, 1))), 1);
    }

    /// <summary>From Ink with a plus to Bone with a cross. A finger on the button would bring its first colours back.</summary>
    private void ShowToggle(bool open)
    {
        (Toggle.Color, Toggle.FootingColor) = open ? (Colors.Bone, Colors.Line) : (Colors.Plate, Colors.Ink);
        (ToggleIcon.Sprite, ToggleIcon.Color) = open ? (s_cross, Colors.Ink) : (s_plus, Colors.Bone);
    }
}
