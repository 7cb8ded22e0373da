namespace Bundler;

using Bundler.Economy;
using Bundler.Fights;
using Bundler.Source;

internal static class Program
{
    private static int Main(string[] args)
    {
        var fights = 100;
        if (args is [_, "fights", var count] && int.TryParse(count, out fights))
            args = args[..2];
        if (args is not [var contentFolder, var output, .. var codeFolders])
        {
            Console.Error.WriteLine("""
                usage: Bundler <content folder> <output folder>
                       Bundler <content folder> check [<code folder> ...]
                       Bundler <content folder> economy
                       Bundler <content folder> fights [<how many of each kind>]
                       Bundler <content folder> replay
                """);
            return 2;
        }

        if (codeFolders.Prepend(contentFolder).FirstOrDefault(folder => !Directory.Exists(folder)) is { } missing)
        {
            Console.Error.WriteLine($"there is no folder {missing}");
            return 2;
        }

        var problems = new Problems();
        // Whoever is handed the game needn't know who built it, and where.
        var compiler = new ContentCompiler(problems, "Ashmere", "Bundler", DateTimeOffset.UtcNow);
        var files = compiler.Compile(contentFolder, codeFolders);
        if (problems.Any)
        {
            Console.Error.WriteLine(problems);
            return 1;
        }

        if (output == "economy")
            EconomyTable.Write(GameData.Load(files), GameData.LoadLights(files), Console.Out);
        else if (output == "fights")
            FightTable.Write(GameData.Load(files), fights, Console.Out);
        else if (output == "replay")
            Replay.Run(GameData.Load(files), Console.In, Console.Out);
        else if (output != "check")
        {
            Write(files, output);
            // Beside the content and not in it: the game doesn't read them.
            Write(ContentCompiler.WriteSchemas(), Path.Combine(output, "..", "ContentSchemas"));
        }

        return 0;
    }

    private static void Write(Dictionary<string, byte[]> files, string folder)
    {
        foreach (var (path, content) in files)
        {
            var file = Path.Combine(folder, path);
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.WriteAllBytes(file, content);
        }
    }
}
