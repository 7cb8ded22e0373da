namespace Korvane.Sdk.Client.Tests.Backend.Fixtures;

using System.Text;

/// <summary>What can happen to a saved file.</summary>
public sealed class Damages : TheoryData<string, Action<string>>
{
    public Damages()
    {
        Add("garbage", path => File.WriteAllBytes(path, [1, 2, 3, 200, 5, 6, 7, 8, 9, 10, 11]));
        Add("empty", path => File.WriteAllBytes(path, []));
        Add("half", path => File.WriteAllBytes(path, File.ReadAllBytes(path)[..^20]));
        Add("still readable", path => File.WriteAllText(path, File.ReadAllText(path, Encoding.Latin1).Replace("st", "\0\0").Replace("oo", "\0\0"), Encoding.Latin1));
        Add("missing", File.Delete);
        Add("a folder", path =>
        {
            File.Delete(path);
            Directory.CreateDirectory(path);
        });
    }
}
