namespace Ashmere.Content;

using System.Collections;
using Ashmere.Content.Screens;
using Ashmere.Model;
using Korvane.Sdk.Core;
using Korvane.Sdk.UX.Popup;

/// <summary>
/// Popups with example data, each opened on the one before: `./play --scene "Screen PreCombatDialog +MessagePopup Tooltip"`.
/// After a plus the ones below stay in sight; one after a minus comes and goes, and after a tilde its list scrolls.
/// </summary>
public sealed class ScreenScene : DeveloperScene
{
    private const float SecondsOpen = 0.5f;
    private const int SampleLevel = 17;

    private readonly DeveloperSession _session = new();
    private bool _isReady;

    public override bool IsReady => _isReady;

    public override void Open(World world)
    {
        Atmosphere.Fight(world, Daylight.Dusk);
        world.ActiveScene.Add(Street.Build(Daylight.Dusk));
        Stage.Camera(world, new(0, 1.7f, -4), new(0, 1.6f, 20), 60);
        world.Keep(PopupDesign.SharedCamera());
        world.Routines.Start(null, Show(world, [.. Words.DefaultIfEmpty("MessagePopup").Select(word => (word[0], Find(word.TrimStart('+', '-', '~'))))]));
    }

    private IEnumerator Show(World world, List<(char Sign, PopupDesign Design)> popups)
    {
        yield return _session.Open(world, Raise);
        foreach ((var sign, var design) in popups)
        {
            design.OpenPreview(sign == '+' ? PopupManager.OpenFlags.Additive : PopupManager.OpenFlags.Default);
            if (sign == '-')
                PopupManager.Instance.StartRoutine(ComeAndGo(design));
            if (sign == '~')
                PopupManager.Instance.StartRoutine(Scroll());
        }

        _isReady = true;
    }

    /// <summary>He is in the middle of the game, and owns most cards.</summary>
    private static void Raise(PlayerModel player)
    {
        player.Level = SampleLevel;
        player.Inventory.Clear();
        foreach (var row in Ged.Instance.All<Item>()
            .Where((row, i) => row.UnlockLevel <= SampleLevel && (row.Category == ItemCategory.Collectible ? i % 6 != 5 : row.Category != ItemCategory.Invisible)))
            player.Inventory.Add(new ItemModel { Id = row.Id, Level = 2 + player.Inventory.Count * 7 % 9, Amount = 12 + player.Inventory.Count * 13 % 40 });
        (player.CurrentCompanionId, player.CurrentWeaponId, player.CurrentThrowableId) = (Last<Hero>(), Last<Weapon>(), Last<Throwable>());
        player.AttackTeam =
        [
            .. player.Inventory.Where(item => Ged.Instance.Find<Hero>(item.Id) != null).Select(item => item.Id).TakeLast(Ged.Instance.GetConfig<int>("RequiredAttackTeamSize"))
        ];
        foreach (var victories in (string[])[BlackboardModel.LocksEncounterLevelWon, BlackboardModel.LocksInfestedLevelWon, BlackboardModel.LocksRaiderLevelWon])
            player.Blackboard.SetCounter(victories, SampleLevel / 2);
        for (var level = 2; level <= SampleLevel; level++)
            player.Checkpoints.SetPassed($"PlayerLevel{level}", 0);

        string? Last<T>() where T : class => player.Inventory.FindLast(item => Ged.Instance.Find<T>(item.Id) != null)?.Id;
    }

    private static IEnumerator ComeAndGo(PopupDesign design)
    {
        while (true)
        {
            yield return Wait.Seconds(SecondsOpen);
            PopupManager.Instance.CloseTop();
            yield return Wait.Seconds(SecondsOpen);
            design.OpenPreview();
        }
    }

    private static IEnumerator Scroll()
    {
        const double turn = 6;
        while (true)
        {
            if (PopupManager.Instance.FindTopmostPopup()?.Owner.GetBelow<ScrollView>() is { } list)
                list.VerticalPosition = 0.5f + 0.5f * (float)Math.Cos(World.Current.Clock.Time * Math.Tau / turn);
            yield return null;
        }
    }

    private static new PopupDesign Find(string name) => SceneDesign.All.OfType<PopupDesign>().FirstOrDefault(d => d.Name == name)
        ?? throw new ArgumentException($"There is no popup {name}. There are: {string.Join(", ", SceneDesign.All.OfType<PopupDesign>().Select(d => d.Name))}.");
}
