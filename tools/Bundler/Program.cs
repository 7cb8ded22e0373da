namespace Bundler;

using Bundler.Source;

internal static class Program
{
    private static int Main(string[] args)
    {
        if (args is not [var contentFolder, var outputFolder, .. var codeFolders])
        {
            Console.Error.WriteLine("usage: Bundler <content folder> <output folder> [<code folder> ...]");
            return 2;
        }

        var problems = new Problems();
        var compiler = new ContentCompiler(problems, Environment.UserName, Environment.MachineName, DateTimeOffset.UtcNow);
        var files = compiler.Compile(contentFolder, codeFolders);
        if (problems.Any)
        {
            Console.Error.WriteLine(problems);
            return 1;
        }

        foreach (var (path, content) in files)
        {
            var file = Path.Combine(outputFolder, path);
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.WriteAllBytes(file, content);
        }
        return 0;
    }
}
