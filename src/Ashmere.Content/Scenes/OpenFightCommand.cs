using Ashmere.Model;
using Ashmere.Model.Combat;
using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

namespace Ashmere.Content;

/// <summary>Gives a developer's player whatever a fight needs, and a mission to fight in.</summary>
internal sealed class OpenFightCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public MissionType Type;
    public int Level;
    public string WeaponId = "";
    public string CompanionId = "";
    public string? LayoutId;
    public string? FlavorId;

    public override void Execute(ModelCommandContext context)
    {
        Ged ged = context.GetGed();
        PlayerModel player = Player.Ref;
        foreach (string id in new[] { WeaponId, CompanionId, "BogApple" })
        {
            if (id == "")
                continue;
            ItemModel? item = player.GetItem(id);
            if (item == null)
                player.Inventory.Add(item = new ItemModel { Id = id });
            (item.Amount, item.Level) = (Math.Max(item.Amount, 9), Level);
        }

        player.CurrentWeaponId = WeaponId;
        player.CurrentCompanionId = CompanionId;
        player.CurrentThrowableId = "BogApple";
        MissionSubtype subtype = ged.MissionSubtype!.First(row => row.MissionType == Type);
        var mission = context.ModelService.Create<MissionModel>();
        mission.Initialize(
            $"Fight{context.Time}", context.Time, Type, 0, 0, subtype.Id, Level, Level, 0, 1, 1, DifficultyLevel.Easy, storylineMissionUid: -1, null, null, isTournamentMission: false);
        mission.FlavorId = FlavorId ?? ged.MissionFlavor!.First(row => row.MissionType == Type).Id;
        mission.LayoutId = LayoutId;
        player.Mission = new ModelRef<MissionModel>(mission);
    }
}
