namespace Ashmere.Tests;

using Ashmere.Client.Services;
using Ashmere.States;
using Korvane.Sdk.AssetBundleManager;

public sealed class AssetBundleTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("ashmere").FullName;

    public void Dispose() => GameRun.Delete(_folder);

    [Fact]
    public void A_bundle_that_never_comes_ends_in_an_error_and_not_in_an_endless_curtain()
    {
        using var game = new GameRun(_folder);
        game.EnterMap();
        AssetBundleManager.Instance.LoadCollection(new AssetBundleCollection(new AssetBundleDescription
        {
            Name = "bears",
            AssetNames = ["Bear"],
            Url = "http://127.0.0.1:9/bears",
            VersionHash = "1",
        }));
        SpriteDefinitions.Instance.UserDefinedSprites.Add(new SpriteData { Name = "HeroBear", AssetBundleTag = "bears", Object3dAssetBundleId = "Bear" });
        Assert.True(SpriteDefinitions.Instance.RequiresAssetBundleDownloads("HeroBear"));
        Assert.Equal(["bears"], SpriteDefinitions.Instance.GetAssetBundleDownloads());

        var unknown = AssetBundleManager.Instance.StartRoutine(AssetBundleHelpers.LoadAssetBundlesFor(["Nobody"]));
        game.Until(() => unknown.Done);

        bool over = false;
        AssetBundleManager.Instance.StartRoutine(AssetBundleHelpers.LoadAssetBundlesFor(["HeroBear", "HeroCommon01"]));
        AssetBundleManager.Instance.StartRoutine(SpriteDefinitions.Instance.LoadAssetBundlesFor("HeroBear", _ => over = true));
        game.Until(() => over && GameRun.States.CurrentState is ErrorState);
        Assert.Equal(ClientStatus.LoadFailedAssetBundle, ErrorState.ClientStatus);
        SpriteDefinitions.Instance.UserDefinedSprites.RemoveAll(data => data.Name == "HeroBear");
    }
}
