namespace Bundler.Tests;

using System.Runtime.CompilerServices;
using Ashmere.Model.Content;
using Bundler.Source;

/// <summary>The designers' folder content/ as it comes with the game.</summary>
internal static class ShippedContent
{
    public static readonly string Folder = FindFolder();

    /// <summary>Its tables, compiled and read as the game reads them. All tests share them, as nothing changes them.</summary>
    public static readonly Ged Ged = GameData.Load(new ContentCompiler(new Problems(), "", "", DateTimeOffset.UnixEpoch).Compile(Folder));

    private static string FindFolder([CallerFilePath] string thisFile = "") =>
        Path.GetFullPath(Path.Combine(Path.GetDirectoryName(thisFile)!, "../../content"));
}
