namespace Ashmere.Map.Features;

/// <summary>How wide streets are shown, in metres without their curbs.</summary>
public static class StreetWidths
{
    public static float Of(SegmentUsage usage) => usage switch
    {
        SegmentUsage.Road => 8,
        SegmentUsage.ArterialRoad => 10.5f,
        SegmentUsage.Highway or SegmentUsage.ControlledAccessHighway => 13,
        SegmentUsage.Footpath => 2,
        SegmentUsage.Rail => 2.2f,
        SegmentUsage.Ferry => 1,
        _ => 6,
    };
}
