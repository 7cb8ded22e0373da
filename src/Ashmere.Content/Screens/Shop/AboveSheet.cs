namespace Ashmere.Content.Screens;

/// <summary>Rises with a sheet that would else hide it.</summary>
public sealed class AboveSheet : SceneComponent
{
    /// <summary>Above this it would stand behind the title.</summary>
    private const float Highest = 230;

    private Vector2 _place;

    public required UiRect Sheet { get; set; }

    /// <summary>How high the sheet may be before anything has to rise.</summary>
    public required float Room { get; set; }

    protected override void OnStart() => _place = Owner.Rect().AnchoredPosition;

    protected override void OnFrame() => Owner.Rect().AnchoredPosition = _place + new Vector2(0, Math.Clamp(Sheet.Size.Y - Room, 0, Highest));
}
