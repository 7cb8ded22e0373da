namespace Korvane.Sdk.Analytics.Model;

public static class KeyHelpers
{
    public const string deltaSuffix = "_delta";

    public static string GetDeltaKey(string key) => key + deltaSuffix;
}
