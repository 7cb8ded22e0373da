namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

/// <summary>Offers the missions of a fake location anew.</summary>
public sealed class ResetFakeLocationMissionsCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public string FakeLocationId = null!;

    public ResetFakeLocationMissionsCommand() { }

    public ResetFakeLocationMissionsCommand(PlayerModel player, string fakeLocationId)
    {
        Player = new ModelRef<PlayerModel>(player);
        FakeLocationId = fakeLocationId;
    }

    public override void Execute(ModelCommandContext context)
    {
        var ged = context.GetGed();
        if (ged.Find<FakeLocation>(FakeLocationId) == null)
            throw new Exception(
                $"Tried to reset fake location missions but could not find fakelocation: {FakeLocationId}");
        foreach (var marker in ged.FakeLocationMarkers ?? [])
            if (marker.FakeLocationId == FakeLocationId
                && Player.Ref.VisitedMissions.TryGetValue($"{FakeLocation.RegionId}/{marker.Id}", out var mission))
                mission.ExpireTimeUtcUnixMs = 0;
    }
}
