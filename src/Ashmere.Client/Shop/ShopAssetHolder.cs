namespace Ashmere.UX;

using Korvane.Sdk.Core;

/// <summary>How sections and products of each style look.</summary>
public sealed class ShopAssetHolder : AssetHolder<ShopAssetHolder>
{
    public List<SectionTemplate> SectionTemplates { get; set; } = [];
    public List<SectionButtonTemplate> SectionButtonTemplates { get; set; } = [];

    /// <param name="ShopSectionStyle">Which ones look so.</param>
    /// <param name="Template">Shows a <see cref="ShopSectionViewModel"/>.</param>
    public sealed record SectionTemplate(ShopSectionStyle ShopSectionStyle, SceneObject Template);

    /// <param name="ShopSectionButtonStyle">Which ones look so.</param>
    /// <param name="Template">Shows a <see cref="ShopProductViewModel"/>.</param>
    public sealed record SectionButtonTemplate(ShopSectionButtonStyle ShopSectionButtonStyle, SceneObject Template);
}
