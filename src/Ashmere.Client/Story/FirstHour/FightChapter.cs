namespace Ashmere.StoryEngine;

using Ashmere.Combat;

/// <summary>What the lessons inside of fights have in common.</summary>
public abstract class FightChapter : ScriptedChapter
{
    /// <summary>Null until the fight is over.</summary>
    protected bool? Won { get; private set; }

    /// <summary>The fight and its reward lie behind the player.</summary>
    protected bool IsOnMap { get; private set; }

    protected static CombatController Fight => World.Current.Find<CombatController>()!;

    protected static CombatHeroView? Companion => Fight.CompanionView;

    public override void Event(GameEvent e, object? parameters)
    {
        if (e == GameEvent.CombatOver)
            Won = parameters is true;
        IsOnMap |= e == GameEvent.EnterMap;
    }

    protected sealed override IEnumerator Script()
    {
        (Won, IsOnMap) = (null, false);
        return FightScript();
    }

    protected abstract IEnumerator FightScript();

    protected IEnumerator UntilFightIsOver()
    {
        if (Won == null)
            yield return Until(GameEvent.CombatOver);
    }

    protected static string Tunable(string name) => Ged.Instance.GetFTUEConfig<string>($"FTUE.{name}");

    /// <summary>Where the companion's head is, as a share of the screen's width.</summary>
    internal static float CompanionPlace() => CompanionPlace(World.Current.Find<CombatController>());

    internal static float CompanionPlace(CombatController? fight) =>
        fight.Alive() is { CompanionView.Head: { } head, CombatCamera: var eye } ? eye.WorldToViewport(head.Transform.Position).X : 0;

    /// <summary>Only those who fight stand still.</summary>
    protected static void Pause(bool pause) => Fight.Pause(pause, ignoreTimeScaleChange: true, showPopupWhenPaused: false);

    protected static IEnumerator Introduce(RotlingType type, FTUEAnalyticsSteps step)
    {
        var isOver = false;
        PopupManager.Instance.Open<RotlingIntroductionPopup>(PopupManager.OpenFlags.SortOnTop | PopupManager.OpenFlags.Additive, popup =>
        {
            popup.Init([type], () =>
            {
                Pause(false);
                isOver = true;
            });
            Record(step);
        });
        while (!isOver)
            yield return null;
    }

    /// <summary>What the running lesson gives, without a chest to open. Whoever has taken it goes on fighting.</summary>
    protected static IEnumerator Give(bool allowOverflow, Action onClosed)
    {
        Execute(new RewardTutorialGachaCommand(Player, 1, allowOverflow));
        Pause(true);
        var isOver = false;
        PopupManager.Instance.Open<RewardPopup>(PopupManager.OpenFlags.SortOnTop, popup =>
        {
            popup.Initialize(Story.Pipeline!, Player, () =>
            {
                Pause(false);
                onClosed();
                isOver = true;
            }, RewardPopupType.Basic, collectAllRewards: false);
            popup.OpenPack();
        });
        while (!isOver)
            yield return null;
    }

    /// <summary>A fight of the first hour, as its tunables describe it.</summary>
    protected static void StartMission(string chapter, string reward) => Execute(new StartTutorialMissionCommand(
        Player, Tunable(chapter + "_Mission"), Tunable(chapter + "_Flavor"), Tunable(chapter + "_Layout"), Tunable(chapter + reward), MissionType.Encounter,
        Tunable(chapter + "_SubtypeId"), Ged.Instance.GetFTUEConfig<int>($"FTUE.{chapter}_MissionLevel")));

    /// <summary>What somebody holds has to be there before it is handed over.</summary>
    protected static IEnumerator Load(string itemId)
    {
        if (SpriteDefinitions.Instance.AssetsAvailableFor(itemId))
            yield break;
        yield return SpriteDefinitions.Instance.LoadAssetBundlesFor(itemId);
    }
}
