namespace Ashmere.UX;

/// <summary>Lets the player choose a face and the colour behind it. Both show at once, and count once he applies them.</summary>
public sealed class PlayerProfileEditAvatarPanel : SceneComponent
{
    private readonly List<PortraitSettingsItem> _icons = [], _colors = [];
    private PlayerInfoController _playerInfoController = null!;
    private string? _savedIcon, _savedColor;

    public PortraitSettingsItem PortraitTemplate { get; set; } = null!;
    public PortraitSettingsItem ColorTemplate { get; set; } = null!;
    public SceneObject PortraitContainer { get; set; } = null!;
    public SceneObject ColorContainer { get; set; } = null!;

    /// <summary>Shows the choice, large.</summary>
    public PlayerPortrait Preview { get; set; } = null!;

    /// <summary>Stands on the chosen colour.</summary>
    public UiText NameLabel { get; set; } = null!;

    public Color InkOnLight { get; set; }
    public Color InkOnDark { get; set; }

    public void Open(PlayerInfoController playerInfoController)
    {
        Close();
        _playerInfoController = playerInfoController;
        var own = playerInfoController.GetOwnDiscoveryInfo() ?? playerInfoController.CreateDefaultPlayerInfoDiscovery();
        (_savedIcon, _savedColor, NameLabel.Text) = (own.IconId, own.BGColorId, DiscoveryClientHelper.GetFilteredName(own, isSelf: true));
        Owner.Active = true;
        CreatePortraits();
        foreach (var color in PortraitAssetHolder.Instance.PortraitColors)
        {
            var cell = Add(_colors, ColorTemplate, ColorContainer);
            cell.Init(SelectItem, null, color.Color, color.Id);
            cell.SetSelected(color.Id == _savedColor);
        }

        ShowChoice();
    }

    public void OnApplyChangesClicked()
    {
        string icon = Find(_icons, _savedIcon), color = Find(_colors, _savedColor);
        if (icon.Length + color.Length > 0)
            _playerInfoController.UpdatePlayerInfo("", icon, color, icon);
        Close();

        // Empty leaves it as it is.
        static string Find(List<PortraitSettingsItem> cells, string? saved) => cells.Find(cell => cell.IsSelected) is { } chosen && chosen.ID != saved ? chosen.ID : "";
    }

    public void Close()
    {
        foreach (var cell in _icons.Concat(_colors))
            cell.Owner.Destroy();
        _icons.Clear();
        _colors.Clear();
        Owner.Active = false;
    }

    /// <summary>Escape leaves the choice, not the page below.</summary>
    protected override void OnEnable() => World.Use<InputService>().Closers.Add(Close);

    protected override void OnDisable() => World.Use<InputService>().Closers.Remove(Close);

    /// <summary>Free faces first, then those that can be had, then whatever else the player owns.</summary>
    private void CreatePortraits()
    {
        var ged = Ged.Instance;
        var owned = _playerInfoController.Player.GetItemIds(includeItemsWithZeroAmount: true);
        var highestLevel = ged.GetConfig<int>("PlayerLevelCap");
        var heroes = ged.Where<Item>(item => item.Type == ItemType.Hero);
        foreach (var hero in heroes.Where(hero => hero.PortraitAlwaysAvailable).Concat(heroes.Where(hero => hero.UnlockLevel <= highestLevel))
            .Concat(heroes.Where(hero => owned.Contains(hero.Id))).Distinct())
        {
            var cell = Add(_icons, PortraitTemplate, PortraitContainer);
            cell.Init(SelectItem, SpriteDefinitions.Instance.GetPortrait(hero.Id), Color.White, hero.Id);
            cell.SetSelected(hero.Id == _savedIcon);
            cell.SetLocked(!hero.PortraitAlwaysAvailable && !owned.Contains(hero.Id));
        }
    }

    private PortraitSettingsItem Add(List<PortraitSettingsItem> cells, PortraitSettingsItem template, SceneObject container)
    {
        var cell = World.Copy(template, container.Transform);
        cell.Owner.Active = true;
        cells.Add(cell);
        return cell;
    }

    private void SelectItem(PortraitSettingsItem chosen)
    {
        foreach (var cell in chosen.IsPortrait ? _icons : _colors)
            cell.SetSelected(cell == chosen);
        ShowChoice();
    }

    private void ShowChoice()
    {
        var icon = _icons.Find(cell => cell.IsSelected)?.ID ?? _savedIcon ?? PlayerInfoController.DefaultAvatarHero;
        var ground = _colors.Find(cell => cell.IsSelected)?.BGColor ?? PortraitAssetHolder.Instance.GetColor(_savedColor);
        Preview.Init(SpriteDefinitions.Instance.Get("Bust" + icon), ground);
        NameLabel.Color = 0.3f * ground.R + 0.59f * ground.G + 0.11f * ground.B < 0.5f ? InkOnDark : InkOnLight;
    }
}
