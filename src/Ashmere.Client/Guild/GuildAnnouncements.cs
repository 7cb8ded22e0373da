/*
 * Frame routines that speak to the player about guilds on the map. OfferGuild looks for a guild
 * for a player without one, and either joins it for him or shows it as a suggestion.
 * AskForBetterName keeps the edit form open while the guild's texts are refused. Searches go
 * through Search, which gives up after a time limit, and each routine ends only when its popup has
 * gone, so that a caller can run them one after another.
 */
namespace Ashmere.Client.Services;

using Korvane.Sdk.Core;

/// <summary>What players hear of guilds when they come to the map.</summary>
public sealed class GuildAnnouncements(GuildController guilds, CommandPipeline pipeline, PlayerModel player)
{
    private const PopupManager.OpenFlags OnTop = PopupManager.OpenFlags.SortOnTop | PopupManager.OpenFlags.Additive;

    // Nothing on the map can be touched meanwhile.
    private const double PatienceSeconds = 8;

    private static double Now => World.Current.Clock.UnscaledTime;

    /// <summary>Company for who has none: a guild to choose, and later one that is chosen for him.</summary>
    public IEnumerator OfferGuild()
    {
        if (player.GuildId != Guid.Empty || StoryManager.Instance.HasOngoingTutorial())
            yield break;
        // The suggestion normally comes first: SuggestGuild asks for the toggle to be set but bars
        // forcing for this session. In a later one this condition can hold, and ForceGuild then
        // asks for the toggle to be cleared and the counter raised, which rules out a second time.
        if (!GuildForcePopup.InvalidForThisSession && IsEnabled(GameFeature.ForceGuild)
            && player.Blackboard.GetToggle(BlackboardModel.ToggleEnableForcedGuildAttempt) && player.Blackboard.GetCounter(BlackboardModel.CounterGuildsForcedUponPlayer, 0) == 0)
            yield return ForceGuild();
        // The guild is checked again because ForceGuild may just have found one. The number of
        // combats has to exceed the configured one: with 3 configured, the offer comes from the
        // fourth.
        if (IsEnabled(GameFeature.SuggestGuild) && player.GuildId == Guid.Empty && guilds.GuildState == GuildState.None && DeviceHelpers.ShouldGuildSuggestionBeShown()
            && player.Blackboard.GetCounter(BlackboardModel.CounterCombatsCompleted, 0) > Ged.Instance.GetConfig<int>("Tutorial.GuildJoin.RequiredCombatsPlayed"))
            yield return SuggestGuild();
    }

    /// <summary>The form opens again until the guild has a name, tag and description that can stay.</summary>
    public IEnumerator AskForBetterName()
    {
        if (!IsEnabled(GameFeature.ProfanityFiltering) || guilds is not { GuildState: GuildState.Normal, Guild: { IsProfane: true } guild })
            yield break;
        // Looks once a frame. Holding on to the guild object ends the loop when another takes its
        // place, and losing the right to edit ends it too.
        while (guild.IsProfane && guilds.GuildState == GuildState.Normal && guilds.Guild == guild && guilds.CanEditDetails())
        {
            if (!PopupManager.Instance.IsOpen<GuildCreatePopup>())
                GuildCreatePopup.Open(guilds, newGuild: false);
            yield return null;
        }

        PopupManager.Instance.Close<GuildCreatePopup>();
    }

    private static bool IsEnabled(GameFeature feature) => GameFeatureManager.Instance.IsEnabled(feature, tutorialOverrides: true);

    private IEnumerator ForceGuild()
    {
        var search = new Search();
        yield return search.Run(IsEnabled(GameFeature.GuildDiscoveryQuery)
            ? guilds.DiscoverSingleGuildForced(search.Answer)
            : guilds.CoGedDefinedSingleGuildDiscovery(search.Answer, "forced_guild_popup", "ForcedGuildSuggestion"));
        // Only an open guild can be joined without asking. Otherwise the attempt isn't counted,
        // and the next visit may try again.
        if (search.Found is not { IsOpen: true } guild)
            yield break;
        guilds.JoinOpenGuild(guild);
        pipeline.ExecuteCommand(new ForcedGuildCommand(player, enableForcedGuildAttempts: false, increaseForcedGuildAttempts: true));
        PopupManager.Instance.Open<GuildForcePopup>(OnTop, popup => popup.Init());
        while (PopupManager.Instance.IsOpen<GuildForcePopup>())
            yield return null;
    }

    private IEnumerator SuggestGuild()
    {
        var search = new Search();
        yield return search.Run(IsEnabled(GameFeature.GuildDiscoveryQuery)
            ? guilds.DiscoverSingleGuildSuggested(search.Answer)
            : guilds.CoSingleGuildDiscovery(search.Answer, "suggestion_popup"));
        // Nothing is used up when no guild was found, so the suggestion can still come another
        // time.
        if (search.Found is not { } guild)
            yield break;
        DeviceHelpers.DisableGuildSuggestion();
        GuildForcePopup.InvalidForThisSession = true;
        pipeline.ExecuteCommand(new ForcedGuildCommand(player, enableForcedGuildAttempts: true, increaseForcedGuildAttempts: false));
        PopupManager.Instance.Open<GuildJoinPopup>(OnTop, popup => popup.Init(player, pipeline, guilds, guild));
        while (PopupManager.Instance.IsOpen<GuildJoinPopup>())
            yield return null;
    }

    /// <summary>Ends with or without an answer.</summary>
    private sealed class Search
    {
        /// <summary>
        /// Kept apart from Found, because an answer may be null when no guild suits.
        /// </summary>
        private bool _isAnswered;

        public GuildDiscovery? Found { get; private set; }

        public void Answer(GuildDiscovery? guild) => (Found, _isAnswered) = (guild, true);

        /// <summary>
        /// Starts the search as a routine of its own, so that it can be stopped when the time is
        /// up. The flag is not reset, so each search needs a new instance.
        /// </summary>
        public IEnumerator Run(IEnumerator search)
        {
            var routine = FrameRoutineRunner.Instance.StartRoutine(search);
            for (var end = Now + PatienceSeconds; !_isAnswered && Now < end;)
                yield return null;
            routine.Stop();
        }
    }
}
