namespace Ashmere.Tests;

using Ashmere.Content;
using Ashmere.GuildQuest;
using Korvane.Sdk.Core;

public sealed class CatalogueTests
{
    [Fact]
    public void All_that_the_game_data_names_has_its_own_art()
    {
        var world = new World();
        world.Use<Folders>().Packaged = Path.Combine(AppContext.BaseDirectory, "StreamingAssets");
        GedContainer.Reset();
        var ged = GedContainer.Ged;
        var catalogue = SpriteCatalogue.Create();

        Assert.NotEmpty(ged.Item!);
        Dictionary<Picture, string> pictures = [];
        foreach (var item in ged.Item!)
        {
            var data = catalogue.GetData(item.Id, SpriteCategory.Items);
            Assert.True(data?.Icon?.Picture != null && data.SmallIcon != null && data.Object3D != null && data.InspectorTemplate != null, item.Id);
            Assert.True(pictures.TryAdd(data.Icon.Picture, item.Id), $"{item.Id} looks like {pictures.GetValueOrDefault(data.Icon.Picture)}.");
        }

        IEnumerable<string?> named =
        [
            .. ged.Gacha!.Select(row => row.ChestObject), .. ged.Gacha!.Select(row => row.BackgroundName), .. (ged.ChestCustomization ?? []).Select(row => row.Template),
            .. (ged.StorylineMission ?? []).Select(row => row.SpriteId), .. (ged.Talent ?? []).Select(row => $"Perk{row.Id}"),
        ];
        Assert.All(named.Where(id => !string.IsNullOrEmpty(id)), id => Assert.NotNull(catalogue.GetIcon(id!)));
        // Whoever adds up what a chest says of itself.
        Assert.All(ged.Gacha!, row => Assert.True(row.GuaranteedCommon + row.GuaranteedRare + row.GuaranteedEpic + row.GuaranteedLegendary <= row.Amount, row.Id));

        AssetHolder.Resources = DesignerAssets.Make;
        Assert.All(
            ged.QuestStackSchedule!.Select(week => week.SeasonId).Distinct().Where(season => !string.IsNullOrEmpty(season)),
            season => Assert.NotNull(GuildQuestClientHelpers.GetSeasonGround(season!)));
    }
}
