namespace Ashmere.Content.Screens;

/// <summary>The place in the navigation where the player is stands up like a stone.</summary>
internal sealed class PlaceLook : SwitchLook
{
    private const float LowHeight = 160, HighHeight = 208, SmallIcon = 64, LargeIcon = 80;

    public UiShape Face { get; set; } = null!;
    public UiImage Icon { get; set; } = null!;
    public UiText Label { get; set; } = null!;

    /// <summary>What is new there is no news to who is there.</summary>
    public UiGroup? News { get; set; }

    protected override void Show(float on)
    {
        Face.Color = Colors.Bone.WithAlpha(on);
        Icon.Color = Label.Color = Color.Lerp(Colors.Mist, Colors.Ink, on);
        Label.Font = Fonts.Title(on > 0.5f ? 800 : 700);
        UiRect icon = Icon.Owner.Rect(), place = Owner.Rect();
        icon.Height = icon.Width = float.Lerp(SmallIcon, LargeIcon, on);
        place.Height = float.Lerp(LowHeight, HighHeight, on);
        Owner.Get<UiColumn>()!.Padding = new Padding(0, 0, 0, float.Lerp(16, 22, on));
        if (News != null)
            News.Alpha = 1 - on;
    }
}
