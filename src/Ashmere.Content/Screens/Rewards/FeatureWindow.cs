/*
 * Shows one newly opened feature as a window with art above and a name below. Of builds the nodes,
 * adds this component with the parts it has to recolour, and then binds FeatureIcon to Icon, whose
 * setter chooses the whole look. The component has to be there before Bind, which passes the icon
 * to it.
 */
namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;

/// <summary>A part of the game that has just opened, as a window with a thing in it. What has no picture shows its sign.</summary>
internal sealed class FeatureWindow : SceneComponent
{
    private const float PictureSize = 236, SignSize = 150;

    public required UiShape Ground { get; set; }
    public required UiShape Sun { get; set; }
    public required UiImage Image { get; set; }

    /// <summary>
    /// Reads the window's place among its siblings at the moment of setting, so the window must
    /// already be in its list. Places 1, 2, 3, 4 give colours 2, 1, 0, 2. A sprite with a vector
    /// icon counts as a sign: dark ground, no sun, tinted and 150 large. Null counts as a picture.
    /// </summary>
    public Sprite? Icon
    {
        get => Image.Sprite;
        set
        {
            Image.Sprite = value;
            var sign = value?.Icon != null;
            // Neighbours differ, whatever they are. The first child of a list is its template.
            var colors = RarityColors.Of(2 - ((Transform.SiblingIndex - 1) % 3));
            (Ground.Color, Ground.LowerColor) = sign ? (Colors.Ink, Colors.Ink) : (colors.Top, colors.Bottom);
            Sun.Color = colors.Sun;
            Sun.Owner.Active = !sign;
            Image.Color = sign ? Colors.Lantern : Colors.White;
            Image.Rect.Size = new(sign ? SignSize : PictureSize);
        }
    }

    public static UiNode Of(PlayerLevelUpPopup.FeatureViewModel feature)
    {
        var window = new UiNode("Feature")
        {
            new UiShape { Color = Colors.Bone, Corners = new Corners(150, 24), Shadow = SmallShadow, TakesInput = false },
            new UiNode("Art")
            {
                new UiShape { Corners = new Corners(142, 8), TakesInput = false }.Out(out var ground),
                Shape(Colors.White, 105).Size(210, 210).Anchor(At.Middle, 0, -4).Out(out UiShape sun),
                new UiNode("Icon") { new UiImage { TakesInput = false, KeepProportions = true }.Out(out var image) }.Anchor(At.Middle),
            }.Fill(8, 8, 8, 88),
            Text("", Lettering.Subheading, align: At.Middle).Bottom(80, 4, 12).BindValue(() => feature.FeatureName),
        }.Size(318, 396);
        window.Add(new FeatureWindow { Ground = ground, Sun = sun, Image = image });
        return window.Bind(() => feature.FeatureIcon, (FeatureWindow look, Sprite? icon) => look.Icon = icon);
    }
}
