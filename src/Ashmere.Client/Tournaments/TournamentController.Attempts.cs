namespace Ashmere.Client.Services;

using Ashmere.Model.Map;
using Ashmere.States;
using Korvane.Sdk.Math;

// Attempts of three stages, each with a companion and a weapon of its own.
public sealed partial class TournamentController
{
    /// <summary>Starts the next stage. False when the round doesn't take attempts now, or no loadout is chosen.</summary>
    public bool StartAttempt(TournamentLeaderboardPath ctx)
    {
        var stage = GetAttemptStageIndex(ctx);
        if (!Lookup.TryGet(ctx.TournamentIndex, ctx.TournamentDivisionIndex, ctx.TournamentDivisionRoundIndex, out var round)
            || round.GetState(Pipeline.Time) != TournamentDivisionRoundState.Ongoing
            || Player.GetTournamentLoadOut(ctx.TournamentIndex) is not { } loadout || stage >= loadout.Companions.Count)
            return false;

        PopupManager.Instance.CloseAll();
        var place = Lookup.Tournaments[ctx.TournamentIndex].Coordinates;
        Pipeline.ExecuteCommand(new StartTournamentMissionCommand(
            Player, GetMissionId(ctx), GetStage(ctx, stage).MissionSubtypeId, GetSubtype(ctx, stage).PowerLevelDelta,
            (FixedPoint)place.Longitude, (FixedPoint)place.Latitude, loadout.Companions[stage], loadout.Weapons[stage]));
        PopupManager.Instance.OpenHud<TransitionHUD>(curtain => curtain.Init(0, 2, 0, 2.5f));
        HasOngoingStage = true;
        StateManager.Instance.ApplyStateTransition("combat");
        return true;
    }

    public void SetAttemptFinished() => HasOngoingStage = false;

    /// <summary>The stage that comes next, from 0.</summary>
    public int GetAttemptStageIndex(TournamentLeaderboardPath ctx) => Player.GetTournamentMissionAttemptTier(GetMissionId(ctx));

    /// <param name="ctx">The round.</param>
    /// <param name="stage">From 1, as the scores are kept.</param>
    public int GetCurrentAttemptStageScore(TournamentLeaderboardPath ctx, int stage) => Player.GetTournamentAttemptStageScore(Lookup, ctx.TournamentIndex, stage);

    public int GetCurrentAttemptTotalScore(TournamentLeaderboardPath ctx) =>
        Enumerable.Range(1, TournamentConstants.NumberOfAttemptStages).Sum(stage => GetCurrentAttemptStageScore(ctx, stage));

    public int GetCurrentRoundHighScore(TournamentLeaderboardPath ctx) => Player.GetTournamentRoundHighScore(Lookup, ctx.TournamentIndex);

    /// <summary>The stage as the map would show it.</summary>
    public MissionPoint GetAttemptStageMissionPoint(TournamentLeaderboardPath ctx, int stage)
    {
        string subtypeId = GetStage(ctx, stage).MissionSubtypeId, flavorId = GetAttemptStageMissionFlavorId(ctx, stage);
        return new MissionPoint
        {
            Id = GetMissionId(ctx),
            RegionId = TournamentConstants.TournamentRegionId,
            Type = MissionType.Encounter,
            Level = 1,
            BaitItemId = subtypeId,
            OverrideSubtypeId = subtypeId,
            MissionSubtype = GetSubtype(ctx, stage),
            OverrideFlavorId = flavorId,
            Flavor = Ged.Instance.Get<MissionFlavor>(flavorId),
        };
    }

    public string GetAttemptStageMissionFlavorId(TournamentLeaderboardPath ctx, int stage) =>
        IsValidRound(ctx) ? BaitHelpers.GetFirstFlavorIdWithFlavorType(Ged.Instance, GetSubtype(ctx, stage).UseMissionFlavor) : "";

    public static List<RotlingType> GetRotlingTypesPerStage(string stageFlavorId)
    {
        var flavor = Ged.Instance.Get<MissionFlavor>(stageFlavorId);
        return
        [
            .. (flavor.RotlingType ?? []).Select(row => row.Type)
                .Concat(Ged.Instance.Where<Bait>(row => row.BaitType == flavor.FlavorType && row.RotlingIncrement >= 1)
                    .Select(row => Enum.Parse<RotlingType>(row.RotlingType, ignoreCase: true)))
                .Distinct(),
        ];
    }

    public bool IsHookActiveWithLoadout(TournamentLeaderboardPath ctx, string hook) =>
        Player.GetTournamentLoadOut(ctx.TournamentIndex)?.IsHookActive(Ged.Instance, hook) == true;

    /// <summary>What the card adds to the multiplier of the score.</summary>
    public static FixedPoint GetHookMultiplierForItem(TournamentLeaderboardPath ctx, string itemId, List<string>? hooksToIgnore) =>
        Lookup.TryGet(ctx.TournamentIndex, ctx.TournamentDivisionIndex, ctx.TournamentDivisionRoundIndex, out var round)
            ? TournamentExtensions.CalculateScoreMultiplierForItem(Ged.Instance, itemId, round.GetHooksInLists(hooksToIgnore))
            : 0;

    /// <summary>Chooses, stage by stage, who adds most to what the others already bring.</summary>
    public void InitLoadout(TournamentLeaderboardPath ctx)
    {
        if (CanChoose(ctx) && !Player.HasTournamentLoadOut(ctx.TournamentIndex) && !TryChooseLoadout(ctx))
            return;
        if (string.IsNullOrEmpty(Player.CurrentThrowableId))
            PlayerModelClientHelpers.ChooseRandomThrowable(Player, Pipeline);
    }

    public void UpdateCompanionInLoadout(TournamentLeaderboardPath ctx, string companionId, int index) =>
        Change(ctx, (companions, _) => companions[index] = companionId);

    public void UpdateWeaponInLoadout(TournamentLeaderboardPath ctx, string weaponId, int index) =>
        Change(ctx, (_, weapons) => weapons[index] = weaponId);

    /// <summary>Refills the list with the hooks that the loadout meets.</summary>
    public static void UpdateActiveHooks(List<(string Hook, FixedPoint Multiplier)>? hooks, TournamentLoadout? loadout, List<string> activeHooks)
    {
        activeHooks.Clear();
        if (hooks != null && loadout != null)
            activeHooks.AddRange(hooks.Select(hook => hook.Hook).Where(hook => loadout.IsHookActive(Ged.Instance, hook)));
    }

    public static float CalculateHeroModifier(List<Hero_RotlingModifier>? modifiers, List<RotlingType> types) =>
        1 + (modifiers ?? []).Where(row => types.Contains(row.RotlingType)).Sum(row => (float)row.DamageMultiplier - 1);

    public static float CalculateWeaponModifier(List<Weapon_RotlingModifier>? modifiers, List<RotlingType> types) =>
        1 + (modifiers ?? []).Where(row => types.Contains(row.RotlingType)).Sum(row => (float)row.DamageMultiplier - 1);

    /// <summary>The best first. Those that are as good keep their order.</summary>
    public static List<LoadoutData> DesignedSort(IEnumerable<LoadoutData> list) =>
    [
        .. list.OrderByDescending(card => card.HooksValue).ThenByDescending(card => card.PowerModifier)
            .ThenByDescending(card => card.PowerDisplayValue).ThenByDescending(card => card.Rarity),
    ];

    private static bool IsValidRound(TournamentLeaderboardPath ctx) =>
        Lookup.TryGet(ctx.TournamentIndex, ctx.TournamentDivisionIndex, ctx.TournamentDivisionRoundIndex, out var round) && round.IsValid;

    private static TournamentCombatConfig_Stage GetStage(TournamentLeaderboardPath ctx, int stage)
    {
        Lookup.GetExistingOrEmpty(ctx, out _, out _, out var round);
        return Ged.Instance.Get<TournamentCombatConfig>(round.CombatConfigId).Stage[stage];
    }

    private MissionSubtype GetSubtype(TournamentLeaderboardPath ctx, int stage) => MissionModelHelpers.GetBaitSubtype(
        Pipeline.Time, Ged.Instance, MissionType.Bait, GetMissionId(ctx), 0, Player.Level, GetStage(ctx, stage).MissionSubtypeId);

    private string GetMissionId(TournamentLeaderboardPath ctx) =>
        TournamentExtensions.GenerateMissionId(ctx, Player.GetTournamentAttemptIndex(Lookup, ctx.TournamentIndex));

    private bool CanChoose(TournamentLeaderboardPath ctx) =>
        IsValidRound(ctx) && Lookup.Tournaments[ctx.TournamentIndex].GetState(Pipeline.Time) == Model.TournamentState.Ongoing;

    private bool TryChooseLoadout(TournamentLeaderboardPath ctx)
    {
        var ged = Ged.Instance;
        List<ItemModel> heroes = [.. PlayerController.FilterItemsWith(ged, ItemType.Hero)], weapons = [.. PlayerController.FilterItemsWith(ged, ItemType.Weapon)];
        if (heroes.Count < TournamentConstants.NumberOfAttemptStages || weapons.Count < TournamentConstants.NumberOfAttemptStages)
            return false;

        var hooks = Lookup.GetAllHooksDefinitions(ctx);
        var loadout = new TournamentLoadout();
        var met = new List<string>();
        for (var stage = 0; stage < TournamentConstants.NumberOfAttemptStages; stage++)
        {
            var types = GetRotlingTypesPerStage(GetAttemptStageMissionFlavorId(ctx, stage));
            UpdateActiveHooks(hooks, loadout, met);
            Choose(heroes, loadout.Companions, id => CalculateHeroModifier(ged.Get<Hero>(id).RotlingModifier, types));
            Choose(weapons, loadout.Weapons, id => CalculateWeaponModifier(ged.Get<Weapon>(id).RotlingModifier, types));
        }

        Store(ctx, loadout.Companions, loadout.Weapons);
        return true;

        void Choose(List<ItemModel> cards, List<string> chosen, Func<string, float> getModifier)
        {
            var best = DesignedSort(cards.Select(card => new LoadoutData(
                card.Id, GetHookMultiplierForItem(ctx, card.Id, met), getModifier(card.Id), PlayerModelHelpers.GetPowerDisplayValue(card, ged),
                ged.Get<Item>(card.Id).Rarity)))[0].Id;
            chosen.Add(best);
            cards.RemoveAll(card => card.Id == best);
        }
    }

    private void Change(TournamentLeaderboardPath ctx, Action<List<string>, List<string>> change)
    {
        if (!CanChoose(ctx) || Player.GetTournamentLoadOut(ctx.TournamentIndex) is not { } loadout)
            return;
        List<string> companions = [.. loadout.Companions], weapons = [.. loadout.Weapons];
        change(companions, weapons);
        Store(ctx, companions, weapons);
    }

    private void Store(TournamentLeaderboardPath ctx, List<string> companions, List<string> weapons)
    {
        Pipeline.ExecuteCommand(new SetTournamentLoadoutCommand(
            Player, ctx.TournamentIndex, ctx.TournamentDivisionIndex, ctx.TournamentDivisionRoundIndex, companions, weapons));
        _loadoutChanged = true;
    }

    /// <summary>A card that could go.</summary>
    /// <param name="Id">That of the item.</param>
    /// <param name="HooksValue">What it adds to the multiplier.</param>
    /// <param name="PowerModifier">How well it does against the stage's rotlings.</param>
    /// <param name="PowerDisplayValue">Its power.</param>
    /// <param name="Rarity">That of the card.</param>
    public sealed record LoadoutData(string Id, FixedPoint HooksValue, float PowerModifier, int PowerDisplayValue, ItemRarity Rarity);
}
