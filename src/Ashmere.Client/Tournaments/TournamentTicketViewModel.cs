namespace Ashmere.UX.ViewModel.Tournament;

/// <summary>The tickets that the player has.</summary>
/// <param name="pipeline">The session.</param>
/// <param name="item">The stack of tickets.</param>
/// <param name="player">Its owner.</param>
/// <param name="nextRegeneration">When he gets another one, in Unix milliseconds.</param>
public sealed class TournamentTicketViewModel(CommandPipeline pipeline, ItemModel item, PlayerModel player, long nextRegeneration)
    : ItemViewModel(pipeline, item, player, null, null, false, false, false)
{
    public long NextRegeneration { get; } = nextRegeneration;
}
