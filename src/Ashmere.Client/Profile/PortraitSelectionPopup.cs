namespace Ashmere.UX.Popup;

using System.Runtime.InteropServices;

/// <summary>The first choice of a face, from those that everybody has. One tap chooses.</summary>
public sealed class PortraitSelectionPopup : PopupBase
{
    private readonly List<PortraitSettingsItem> _icons = [];
    private PlayerInfoController _playerInfoController = null!;

    public PortraitSettingsItem PortraitTemplate { get; set; } = null!;

    /// <summary>The places of four faces, and those of six. Each kind has a parent of its own.</summary>
    public List<SceneObject> PortraitLayout4 { get; set; } = [];

    public List<SceneObject> PortraitLayout6 { get; set; } = [];

    /// <summary>Whose faces everybody may have.</summary>
    public static List<Item> FindHeroes() => Ged.Instance.Where<Item>(item => item is { Type: ItemType.Hero, PortraitAlwaysAvailable: true });

    public void Init(PlayerInfoController playerInfoController)
    {
        _playerInfoController = playerInfoController;
        Clear();
        var heroes = FindHeroes();
        var layout = heroes.Count < 5 ? PortraitLayout4 : PortraitLayout6;
        PortraitLayout4[0].Parent!.Active = layout == PortraitLayout4;
        PortraitLayout6[0].Parent!.Active = layout == PortraitLayout6;
        var isFirstHour = StoryManager.Instance.IsRigged(RiggedFeature.UseTutorialAvatarSelect);
        if (isFirstHour)
            Shuffle(heroes);
        foreach ((var hero, var place) in heroes.Zip(layout))
        {
            var cell = World.Copy(PortraitTemplate, place.Transform);
            cell.Owner.Active = true;
            cell.Init(SelectItem, SpriteDefinitions.Instance.Get("Bust" + hero.Id), Color.White, hero.Id, enableVFX: isFirstHour && _icons.Count == 0);
            _icons.Add(cell);
        }
    }

    public override void OnClose()
    {
        base.OnClose();
        StoryManager.Instance.Event(GameEvent.PortraitSelectionPopupClosed, null);
    }

    public override IEnumerator TransitionOut()
    {
        yield return base.TransitionOut();
        Clear();
    }

    /// <summary>One comes first, and the others as they like.</summary>
    private static void Shuffle(List<Item> heroes)
    {
        var priority = Ged.Instance.GetFTUEConfig<string>("FTUE.AvatarSelectionPriorityId");
        var first = heroes.FindIndex(hero => hero.Id == priority);
        if (first > 0)
            (heroes[0], heroes[first]) = (heroes[first], heroes[0]);
        Random.Shared.Shuffle(CollectionsMarshal.AsSpan(heroes)[Math.Min(1, heroes.Count)..]);
    }

    private void SelectItem(PortraitSettingsItem chosen)
    {
        foreach (var cell in _icons)
            cell.SetSelected(cell == chosen);
        _playerInfoController.UpdatePlayerInfo("", chosen.ID, "", chosen.ID);
        PopupManager.Instance.Close(this);
    }

    private void Clear()
    {
        _icons.ForEach(cell => cell.Owner.Destroy());
        _icons.Clear();
    }
}
