/*
 * Proposes a guild along with the quest board stack chosen by its tier and the current schedule's
 * column; a tier of 0 counts as 1, and without a schedule the column is 1.
 */
namespace Ashmere.UX.Popup;

/// <summary>Proposes a guild that was found near the player.</summary>
public sealed class GuildJoinPopup : PopupBase
{
    public MviController Controller { get; set; } = null!;

    public void Init(PlayerModel player, CommandPipeline pipeline, GuildController guildController, GuildDiscovery guildDiscovery)
    {
        var column = QuestBoardModel.GetCurrentCompetitionScheduleFromGed(Ged.Instance, pipeline.Time, false)?.BoardColumn ?? 1;
        var stack = QuestBoardModel.GetStack(Math.Max(1, guildDiscovery.Tier), column, Ged.Instance.QuestBoardTierStack!);
        Controller.Bind(new GuildJoinViewModel(player, pipeline, guildController, guildDiscovery, stack));
    }
}
