namespace Ashmere.States;

using Ashmere.Audio;
using Ashmere.Combat;
using Ashmere.Map;
using Ashmere.Model.Combat;

/// <summary>
/// There is a fight: its scene with all that it needs, its model, and the controller that moves everybody. The player's
/// mission has begun before; how it ends is told by <see cref="EndCombatState"/>.
/// </summary>
public sealed partial class CombatState : SceneStateBase<SceneInfo.Combat>
{
    private static bool s_commandSerializationInitialized;

    private GlobalState _globalState = null!;
    private CommandPipeline _pipeline = null!;
    private PlayerModel _player = null!;
    private CombatSession? _session;

    public CombatController CombatController => _session!.Controller;

    public FpsStatistics FpsStatistics { get; private set; } = null!;

    /// <summary>The perks that helped; null when none did.</summary>
    public List<TalentInvokeInfo>? TriggeredTalents { get; private set; }

    protected override IEnumerator OnSceneEnter()
    {
        if (MapView.HasInstance)
        {
            MapView.Instance.ShutDown();
            yield return null;
        }

        _globalState = GetParent<GlobalState>();
        _player = _globalState.Player!;
        _pipeline = _globalState.Pipeline;
        _pipeline.IgnoresDeviceClock = true;
        if (_player.LastCombatResults != null)
            _pipeline.ExecuteCommand(new ClearCombatResultsCommand(_player));

        var mission = _player.Mission!.Ref;
        yield return LoadAssets(mission);
        yield return LoadEnvironments(mission);
        yield return CombatSession.ShowTalents(_player);
        _pipeline.ExecuteCommand(new InitCombatCommand(_player));
        _pipeline.ExecuteCommand(new CreateCombatWeaponsCommand(_player));
        _pipeline.ExecuteCommand(new CreateCombatActorsCommand(_player));
        if (!s_commandSerializationInitialized)
        {
            yield return null;
            WarmUpCommandSerialization();
        }

        yield return null;
        _session = new CombatSession(_player, _pipeline);
        yield return _session.GetReady();
        CombatController.CombatOver += OnCombatOver;
        CombatController.CombatEnded += OnCombatEnded;
        FpsStatistics = CombatController.Owner.GetOrAdd<FpsStatistics>();
        FpsStatistics.UpdateIntervalSeconds = 2;
        OpenHud(showArSelect: true);
        StoryManager.Instance.Event(GameEvent.EnterCombat, mission);
        MusicHelpers.StartCombatTrack(mission.MissionSubtypeId ?? "");
        foreach (var perk in _player.CurrentPerkTalents)
            perk.PerkTriggered += OnPerkTriggered;
        foreach (var talent in _player.CurrentHeroTalents.Concat(_player.CurrentWeaponTalents))
            talent.TalentAnimationTriggered += CombatController.OnPlayTalentAnimation;
        yield return CombatController.DrawRotlingIntroAhead();
    }

    protected override IEnumerator OnSceneExit()
    {
        foreach (var perk in _player.CurrentPerkTalents)
            perk.PerkTriggered -= OnPerkTriggered;
        if (_session != null)
        {
            foreach (var talent in _player.CurrentHeroTalents.Concat(_player.CurrentWeaponTalents))
                talent.TalentAnimationTriggered -= CombatController.OnPlayTalentAnimation;
        }

        CloseARIntro();
        _session?.End();
        _session = null;
        StoryManager.Instance.Event(GameEvent.ExitCombat, null);
        _pipeline.IgnoresDeviceClock = false;
        yield break;
    }

    /// <summary>The first of each kind takes long, and must not do so while something walks up to the player.</summary>
    private void WarmUpCommandSerialization()
    {
        s_commandSerializationInitialized = true;
        var combat = _player.Combat!;
        var serializer = _globalState.CommandPipelineOptions.Serializer;
        List<ModelCommand> samples =
        [
            new ShootCommand(_player),
            new ApplyRecoilCommand(combat, false),
            new SpawnInfiniteModeRotlingCommand(combat, Model.Content.RotlingType.Regular),
            new IncrementInfiniteModeWaveCommand(combat, _player),
        ];
        if (combat.AliveCompanions is [var companion, ..])
        {
            samples.Add(new UpdateAoETargetActorsCommand(companion, []));
            samples.Add(new HeroAttacksTargetCommand(companion, _player));
            if ((combat.Rotlings.FirstOrDefault<CombatActorModel>() ?? combat.HumanEnemies.FirstOrDefault()) is { } target)
                samples.Add(new HeroDetermineAttackTargetCommand(_player, companion, target));
        }

        foreach (var sample in samples)
            serializer.SerializeWithType(sample);
    }

    private void OnPerkTriggered(string talentId, TalentInvokeInfo info) => (TriggeredTalents ??= new(1)).Add(info);

    private void OnCombatEnded() => PopupManager.Instance.Get<CombatHUD>(hud => hud.HidePauseButton());

    private void OnCombatOver()
    {
        _session!.CloseHud();
        _globalState.MapSessionState.ShowPromoAfterCombat = true;
        StateManager.Instance.ApplyStateTransition("endCombat");
    }
}
