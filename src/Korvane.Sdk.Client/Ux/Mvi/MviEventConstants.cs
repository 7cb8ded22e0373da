namespace Korvane.Sdk.UX.Mvi;

public static class MviEventConstants
{
    /// <summary>A repeater made an object for one element of its list.</summary>
    public const string RepeaterItemCreated = "__repeaterItemCreated";
}
