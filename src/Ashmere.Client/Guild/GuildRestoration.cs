/*
 * Works through two orders kept on the player, leaving first and returning second, each waiting a
 * limited time for the guild side. Run goes on to the return even if the leaving timed out.
 */
namespace Ashmere.Client.Services;

using Vexo.Sdk;

/// <summary>
/// Carries out what player support has decided: to take the player out of his guild, or back into one that he lost. A guild
/// that doesn't answer is tried again another time.
/// </summary>
public sealed class GuildRestoration(GuildController guilds, CommandPipeline pipeline, PlayerModel player)
{
    private const double PatienceSeconds = 10;

    private static double Now => World.Current.Clock.UnscaledTime;

    public IEnumerator Run()
    {
        if (player.ForceLeaveGuildId != Guid.Empty && player.ForceLeaveGuildId == player.GuildId)
            yield return LeaveGuild();
        if (player.GuildIdToRestore != Guid.Empty)
            yield return ReturnToGuild();
    }

    private IEnumerator LeaveGuild()
    {
        yield return Until(() => guilds.GuildState == GuildState.Normal);
        // Until ends the same way on success and on timeout, so the state has to be tested again.
        if (guilds.GuildState != GuildState.Normal)
            yield break;
        guilds.LeaveGuild(checkForSeasonEndReward: true, GuildMemberRemovalReason.Voluntary);
        yield return Until(() => guilds.GuildState == GuildState.None && player.GuildId == Guid.Empty);
    }

    private IEnumerator ReturnToGuild()
    {
        bool? isMember = null;
        // Subscribed before the command goes out, so that its answer can't be missed; the finally
        // block undoes it.
        pipeline.OnSharedModel += OnSharedModel;
        try
        {
            pipeline.ExecuteCommand(new GuildIdRestorationLoadCommand(player));
            yield return Until(() => isMember != null || player.GuildIdToRestore == Guid.Empty);
        }
        finally
        {
            pipeline.OnSharedModel -= OnSharedModel;
        }

        // Without an answer isMember is still null and no response is sent, so silence isn't taken
        // for a no.
        if (isMember is { } answer && player.GuildIdToRestore != Guid.Empty)
            pipeline.ExecuteCommand(new GuildIdRestorationResponseCommand(player, answer));

        void OnSharedModel(Guid id, SharedModel? model)
        {
            // Models with other ids are ignored. For the right id, a null model or one without
            // this player counts as false.
            if (id == player.GuildIdToRestore)
                isMember = (model as GuildModel)?.HasMember(pipeline.PublicId) ?? false;
        }
    }

    private static IEnumerator Until(Func<bool> isDone)
    {
        for (var end = Now + PatienceSeconds; !isDone() && Now < end;)
            yield return null;
    }
}
