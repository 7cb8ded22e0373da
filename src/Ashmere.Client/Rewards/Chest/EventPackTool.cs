namespace Ashmere.UX.Popup;

using Korvane.Sdk.DebugMenu;
using Korvane.Sdk.Math;

/// <summary>
/// Lets designers try the look of an event in the debug menu, on the chest that stands there. Until the game ends, all chests
/// of its kind keep it.
/// </summary>
public sealed class EventPackTool : SceneComponent
{
    /// <summary>What isn't a colour leaves the former one.</summary>
    [DebugMenuInput(600, "Chest/Colors")]
    public void SetColors(string mainColor, string secondaryColor, string patternColor, string lightTint) => Repaint(look =>
    {
        look.MainColor = Choose(mainColor, look.MainColor);
        look.SecondaryColor = Choose(secondaryColor, look.SecondaryColor);
        look.PatternColor = Choose(patternColor, look.PatternColor);
        look.LightTint = Choose(lightTint, look.LightTint);
    });

    /// <param name="patternImage">A sprite's name.</param>
    [DebugMenuInput(601, "Chest/Pattern")]
    public void SetPattern(string patternImage, float patternIntensity, float patternScale, float patternAngle) => Repaint(look =>
        (look.PatternImage, look.PatternIntensity, look.PatternScale, look.PatternAngle) = (
            patternImage, (FixedPoint)patternIntensity, (FixedPoint)patternScale, (FixedPoint)patternAngle));

    /// <param name="emblemImage">A sprite's name.</param>
    [DebugMenuInput(602, "Chest/Emblem")]
    public void SetEmblem(string emblemImage, string emblemColor) =>
        Repaint(look => (look.EmblemImage, look.EmblemColor) = (emblemImage, Choose(emblemColor, look.EmblemColor)));

    protected override void OnEnable() => DebugMenuHelper.Offer(this);

    protected override void OnDisable() => DebugMenuHelper.Withdraw(this);

    private static string Choose(string color, string former) => Color.TryHex(color, out _) ? color : former;

    private void Repaint(Action<ChestCustomization> change)
    {
        if (Owner.GetBelow<GachaPackCustomizer>() is not { Look: { } look } chest)
            return;
        change(look);
        chest.Init(look);
    }
}
