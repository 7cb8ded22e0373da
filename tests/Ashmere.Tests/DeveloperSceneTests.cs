namespace Ashmere.Tests;

using Ashmere.Content;
using Korvane.Sdk.Core;

public sealed class DeveloperSceneTests
{
    public static TheoryData<string> Scenes => [.. DeveloperScene.All.Select(s => s.Name)];

    [Theory]
    [MemberData(nameof(Scenes))]
    public void Every_scene_opens_and_runs_without_an_error(string name)
    {
        var data = Directory.CreateTempSubdirectory("ashmere").FullName;
        var world = new World();
        var folders = world.Use<Folders>();
        folders.Packaged = Path.Combine(AppContext.BaseDirectory, "StreamingAssets");
        folders.Persistent = folders.Temporary = data;
        AssetHolder.Resources = DesignerAssets.Make;
        var errors = new List<string>();
        world.Log.Written += (text, trace, kind) =>
        {
            if (kind >= LogKind.Error)
                errors.Add(text + trace);
        };
        DeveloperScene.Find(name)!.Open(world);
        for (var i = 0; i < 90; i++)
            world.Frame(1 / 30f);
        world.Quit();
        GameRun.Delete(data);
        Assert.True(errors.Count == 0, string.Join("\n", errors));
    }
}
