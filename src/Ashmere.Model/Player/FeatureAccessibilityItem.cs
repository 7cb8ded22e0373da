/*
 * Holds one checkpoint, possibly null, for the list in FeatureAccessibilityConfig.
 */
namespace Ashmere.Model;

public sealed class FeatureAccessibilityItem
{
    public string? CheckpointToBePassed;
}
