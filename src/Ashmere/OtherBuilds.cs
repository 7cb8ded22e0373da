namespace Ashmere;

using Ashmere.States;

/// <summary>The way to builds of the game that players don't get, such as "developer" with its debug menu.</summary>
internal static class OtherBuilds
{
    /// <summary>The step with which a script begins that needs one, before the build's name.</summary>
    public const string Step = "build";

    /// <summary>False when there is none that the game may go on as.</summary>
    public static bool Choose(LaunchOptions options)
    {
        var wanted = options.Build;
        if (File.Exists(options.Script))
            wanted ??= File.ReadLines(options.Script).Select(line => line.Split()).FirstOrDefault(words => words is [Step, _])?[1];
#if PLAYED
        return wanted == null;
#else
        return wanted == null || BuildConfigurationManager.Instance.Choose(wanted);
#endif
    }
}
