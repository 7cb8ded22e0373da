using Ashmere.Model.Content;
using Korvane.Engine;

namespace Ashmere.UX.Popup;

/// <summary>Stands on a chest that can be painted.</summary>
public sealed class GachaPackCustomizer : SceneComponent
{
    /// <summary>Paints a chest: the colours are those of its wood, its fittings and its bands.</summary>
    public Action<SceneObject, Color, Color, Color> Paint { get; set; } = static (_, _, _, _) => { };

    public void Init(ChestCustomization chestCustomization) => Paint(
        Owner, Color.Hex(chestCustomization.MainColor), Color.Hex(chestCustomization.SecondaryColor), Color.Hex(chestCustomization.PatternColor));
}
