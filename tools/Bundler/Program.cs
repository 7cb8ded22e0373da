using Bundler;
using Bundler.Source;

if (args is not [var contentFolder, var outputFolder])
{
    Console.Error.WriteLine("usage: Bundler <content folder> <output folder>");
    return 2;
}

var problems = new Problems();
var compiler = new ContentCompiler(problems, Environment.UserName, Environment.MachineName, DateTimeOffset.UtcNow);
var files = compiler.Compile(contentFolder);
foreach (var problem in problems.Errors)
    Console.Error.WriteLine(problem);
if (files.Count == 0)
    return 1;

foreach (var (path, content) in files)
{
    var file = Path.Combine(outputFolder, path);
    Directory.CreateDirectory(Path.GetDirectoryName(file)!);
    File.WriteAllBytes(file, content);
}
return 0;
