using Ashmere.Client.Services;
using Ashmere.Model;
using Ashmere.Model.Content;
using Korvane.Sdk.UX.Mvi;
using Korvane.Sdk.UX.Popup;
using Korvane.Sdk.ModelFramework;

namespace Ashmere.UX.Popup;

/// <summary>Proposes a guild that was found near the player.</summary>
public sealed class GuildJoinPopup : PopupBase
{
    public MviController Controller { get; set; } = null!;

    public void Init(PlayerModel player, CommandPipeline pipeline, GuildController guildController, GuildDiscovery guildDiscovery)
    {
        int column = QuestBoardModel.GetCurrentCompetitionScheduleFromGed(Ged.Instance, pipeline.Time, false)?.BoardColumn ?? 1;
        QuestBoardTierStack_Stack stack = QuestBoardModel.GetStack(Math.Max(1, guildDiscovery.Tier), column, Ged.Instance.QuestBoardTierStack!);
        Controller.Bind(new GuildJoinViewModel(player, pipeline, guildController, guildDiscovery, stack));
    }
}
