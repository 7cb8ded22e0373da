namespace Ashmere.Tests;

using Ashmere.Combat;
using Ashmere.StoryEngine;
using Korvane.Sdk.AssetBundleManager;
using Korvane.Sdk.Client.Tests.Media.Bundles;
using Ged = Ashmere.Model.Content.Ged;

public sealed class AssetBundleTests
{
    [Fact]
    public void A_bundle_that_never_comes_ends_in_an_error_and_not_in_an_endless_curtain()
    {
        using var game = new GameRun();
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

        var over = false;
        AssetBundleManager.Instance.StartRoutine(AssetBundleHelpers.LoadAssetBundlesFor(["HeroBear", "HeroCommon01"]));
        AssetBundleManager.Instance.StartRoutine(SpriteDefinitions.Instance.LoadAssetBundlesFor("HeroBear", _ => over = true));
        game.Until(() => over && GameRun.States.CurrentState is ErrorState);
        Assert.Equal(ClientStatus.LoadFailedAssetBundle, ErrorState.ClientStatus);
        SpriteDefinitions.Instance.UserDefinedSprites.RemoveAll(data => data.Name == "HeroBear");
    }

    [Fact]
    public void The_places_of_fights_are_asked_for_together_with_everything_else()
    {
        using var game = new GameRun();
        game.EnterMap();
        Assert.Empty(AssetBundleHelpers.GetMissingBundles());
        AssetBundleManager.Instance.LoadCollection(new AssetBundleCollection(new AssetBundleDescription
        {
            Name = "places", AssetNames = ["Quay"], Url = "http://127.0.0.1:9/places", VersionHash = "1",
        }));
        var places = CombatAssetHolder.Instance.TournamentEnvironments;
        places.Add(new() { Name = "Quay", AssetBundleTag = "places", DayMaterialAssetId = "Quay", DuskOrDawnMaterialAssetId = "Quay", NightMaterialAssetId = "Quay" });
        Assert.Equal(["places"], AssetBundleHelpers.GetMissingBundles());
        places.RemoveAt(places.Count - 1);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_player_is_asked_before_content_is_fetched_and_a_broken_line_ends_with_a_clear_word(bool breaks)
    {
        using var game = new GameRun();
        using var server = new BundleServer();
        game.EnterMap(3);
        var player = StoryManager.Instance.Player!;
        Assert.True(AssetBundleHelpers.NeedToLoadAtStart(Ged.Instance, player, player.Info));
        var bear = new byte[3_000_000];
        new Random(1).NextBytes(bear);
        var file = AssetArchive.Pack(new Dictionary<string, object> { ["Bear"] = bear });
        server.Files["/bears"] = file;
        AssetBundleManager.Instance.LoadCollection(new AssetBundleCollection(new AssetBundleDescription
        {
            Name = "bears", AssetNames = ["Bear"], Url = $"{server.Address}/bears", VersionHash = "1", Size = file.Length,
        }));
        SpriteDefinitions.Instance.UserDefinedSprites.Add(new SpriteData { Name = "HeroBear", AssetBundleTag = "bears", Object3dAssetBundleId = "Bear" });
        if (breaks)
            server.Plan([.. Enumerable.Repeat(BundleServer.Fault.BreaksOff, 10)]);

        var needed = game.World.Routines.Start(null, AssetBundleHelpers.RequestDownloadWithPopup(StoryManager.Instance.Pipeline!, false, "A bear has come"));
        var popup = game.Popup<ContentLoaderPopup>();
        game.Run(1);
        Assert.Equal("There is more to see: 3 MB.", popup.MessageText.Text);
        Assert.Equal((0, false), (server.Requests, needed.Done));
        List<float> progress = [];
        popup.ProgressChanged += progress.Add;
        game.Tap("Bring it in");
        game.Until(() => needed.Done || GameRun.States.CurrentState is ErrorState);

        Assert.Equal(!breaks, needed.Done);
        if (breaks)
        {
            Assert.Equal(ClientStatus.ContentDownloadFailed, ErrorState.ClientStatus);
            game.Popup<ErrorPopup>();
        }
        else
        {
            Assert.Equal(progress.Order(), progress);
            Assert.Equal((1, "2.9 of 2.9 MB"), (progress[^1], popup.SizeText.Text));
            Assert.Empty(game.Problems);
        }

        SpriteDefinitions.Instance.UserDefinedSprites.RemoveAll(data => data.Name == "HeroBear");
    }
}
