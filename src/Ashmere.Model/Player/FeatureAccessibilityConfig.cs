namespace Ashmere.Model;

/// <summary>Checkpoints that every player is to have passed, so that their features are open.</summary>
public sealed class FeatureAccessibilityConfig
{
    public List<FeatureAccessibilityItem>? Items;
}
