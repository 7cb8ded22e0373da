namespace Bundler.Tests;

using System.Runtime.CompilerServices;
using Ashmere.Model;
using Ashmere.Model.Content;
using Bundler.Source;

/// <summary>The designers' folder content/ as it comes with the game.</summary>
internal static class ShippedContent
{
    public static readonly string Folder = FindFolder();

    private static readonly Dictionary<string, byte[]> s_files = new ContentCompiler(new Problems(), "", "", DateTimeOffset.UnixEpoch).Compile(Folder);

    /// <summary>Its tables, compiled and read as the game reads them. All tests share them, as nothing changes them.</summary>
    public static readonly Ged Ged = GameData.Load(s_files);

    public static readonly List<BattlePassMilestone> Lights = GameData.LoadLights(s_files);

    private static string FindFolder([CallerFilePath] string thisFile = "") =>
        Path.GetFullPath(Path.Combine(Path.GetDirectoryName(thisFile)!, "../../content"));
}
