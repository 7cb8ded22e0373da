namespace Ashmere.UX.Popup;

using Ashmere.Combat;
using Ashmere.Model.Storyline;

/// <summary>How a fight went, and what it brought. Who opens it decides where its button leads.</summary>
public sealed class MissionEndPopup : PopupBase
{
    private const int RefreshMs = 1000;

    public bool IsVictory { get; private set; }

    /// <summary>Whether the player ran from the fight. To be set before <see cref="Initialize"/>.</summary>
    public bool HasFled { get; set; }

    /// <summary>Whether the rotlings got all whom the player came to save. To be set before <see cref="Initialize"/>.</summary>
    public bool WasNobodySaved { get; set; }

    public MviController Controller { get; set; } = null!;
    public UiButton CloseButton { get; set; } = null!;
    public SceneObject ContentRoot { get; set; } = null!;

    /// <summary>What is seen behind a defeat, and behind a victory.</summary>
    public SceneObject FailureBg { get; set; } = null!;

    public SceneObject VictoryBg { get; set; } = null!;

    /// <summary>Where those stand who have won: first the player, then his companions.</summary>
    public List<SceneObject> HeroPlaces { get; set; } = [];

    /// <summary>Where somebody stands whom they have saved: between them.</summary>
    public SceneObject SavedPlace { get; set; } = null!;

    /// <summary>Where the player stands who had nobody with him.</summary>
    public SceneObject LonePlace { get; set; } = null!;

    /// <summary>Puts a weapon into the hands of a hero who has another one.</summary>
    public Action<SceneObject, Weapon> Arm { get; set; } = null!;

    /// <summary>The chest that waits.</summary>
    public SceneObject RewardsInfo { get; set; } = null!;

    public PopupTierRoot TierRoot { get; set; } = null!;

    /// <param name="rescuees">The ids of those who were still alive at the end.</param>
    /// <param name="storylineMission">Null for a mission outside the story.</param>
    /// <param name="guildQuestProgresses">What the fight did for the guild's board; it may still grow.</param>
    /// <param name="savedTalentInvokeInfo">The perks that helped.</param>
    /// <param name="companionsIds">Those who fought beside the player.</param>
    /// <param name="rescueesGained">Those for whom there was room.</param>
    public void Initialize(
        CommandPipeline pipeline, PlayerModel playerModel, List<string> rescuees, bool victory, MissionModel mission, StorylineChapterMission? storylineMission,
        List<GuildQuestProgressViewModel> guildQuestProgresses, List<TalentInvokeInfo>? savedTalentInvokeInfo, List<string> companionsIds, int rescueesGained)
    {
        IsVictory = victory;
        var viewModel = new MissionEndViewModel(
            pipeline, guildQuestProgresses, playerModel, victory, mission, storylineMission, savedTalentInvokeInfo, companionsIds, rescuees.Count, rescueesGained)
        {
            HasFled = HasFled,
            WasNobodySaved = WasNobodySaved,
        };
        if (victory)
            GatherTeam(pipeline, companionsIds, rescuees, Ged.Instance.Get<Weapon>(playerModel.GetItemIdIfAvailable(mission.ForcedWeaponId, playerModel.CurrentWeaponId)));
        ContentRoot.Active = true;
        FailureBg.Active = !victory;
        VictoryBg.Active = victory;
        RewardsInfo.Active = viewModel.HasMissionGacha;
        ShowTiers(viewModel.CurrentTier, mission);
        Controller.Bind(viewModel)
            .WithUpdatesAfterCommands(pipeline)
            .WithUpdatesAfterSharedMessages(pipeline)
            .WithIntervalUpdates(IntervalUpdateUnit.Milliseconds, RefreshMs);
    }

    public void HideContent() => ContentRoot.Active = false;

    /// <summary>Stays until the curtain or the next popup, which opens in this very frame, hides the fight.</summary>
    public override IEnumerator TransitionOut()
    {
        do
            yield return null;
        while (PopupManager.Instance.IsArriving || PopupManager.Instance.GetFromCache<TransitionHUD>() is { Ready: false });
    }

    /// <param name="weapon">Null for the hero's own.</param>
    private void Stand(SceneObject? template, SceneObject place, Weapon? weapon = null)
    {
        place.ClearChildren();
        if (template == null)
            return;
        var figure = World.Current.Copy(template, place.Transform);
        if (weapon != null)
            Arm(figure, weapon);
        figure.MoveToLayer(place.Layer);
    }

    private void GatherTeam(CommandPipeline pipeline, List<string> companionsIds, List<string> rescuees, Weapon weapon)
    {
        // Whoever hasn't chosen a face yet would see somebody else in his place.
        var story = StoryManager.Instance;
        if (companionsIds.Count > 0 && story.HasOngoingFTUE() && !story.IsCheckpointPassed(Checkpoint.FirstTimeAvatar))
        {
            Gather(null, companionsIds, rescuees, null);
            return;
        }

        Gather(PortraitInfo.DefaultHero, companionsIds, rescuees, weapon);
        story.GlobalState?.PlayerInfoController?.GetPortrait(
            pipeline.PublicId, (portrait, _) => Gather(portrait.HeroId ?? PortraitInfo.DefaultHero, companionsIds, rescuees, weapon));
    }

    /// <param name="player">Null when only the others are seen.</param>
    private void Gather(string? player, List<string> companionsIds, List<string> rescuees, Weapon? weapon)
    {
        // Nobody stands beside himself, also when the player wears a companion's face.
        SceneObject?[] team =
        [
            .. companionsIds.Where(companion => companion != player).Prepend(player).OfType<string>().Select(Hero),
            .. rescuees.Select(id => ShownHero.GetRescuee(id)),
        ];
        var alone = team.Length == 1;
        Stand(alone ? team[0] : null, LonePlace, weapon);
        List<SceneObject> places = [.. HeroPlaces];
        places.Insert(rescuees.Count > 0 ? 2 : places.Count, SavedPlace);
        for (var i = 0; i < places.Count; i++)
            Stand(alone ? null : team.ElementAtOrDefault(i), places[i], i == 0 ? weapon : null);

        static SceneObject? Hero(string id) => SpriteDefinitions.Instance.TryToGetObject3D(id, out var template) ? template : null;
    }

    private void ShowTiers(int currentTier, MissionModel mission)
    {
        TierRoot.Owner.Active = currentTier >= 0;
        if (currentTier < 0)
            return;
        TierRoot.InitializeTierCount(Ged.Instance.Find<MissionSubtype>(mission.MissionSubtypeId!)?.TierCount ?? 1);
        TierRoot.FillCurrentPoint = true;
        TierRoot.SetCurrentTier(currentTier, immediately: true);
    }
}
