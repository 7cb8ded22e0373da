namespace Bundler.Tests;

using System.Runtime.CompilerServices;
using Ashmere.Model.Content;
using Bundler.Source;

/// <summary>The tables of content/, compiled and read as the game reads them.</summary>
internal static class ShippedContent
{
    public static Ged Load([CallerFilePath] string thisFile = "") =>
        GameData.Load(
            new ContentCompiler(new Problems(), "", "", DateTimeOffset.UnixEpoch)
                .Compile(Path.Combine(Path.GetDirectoryName(thisFile)!, "../../content")));
}
