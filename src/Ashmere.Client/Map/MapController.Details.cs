namespace Ashmere.Map;

using Ashmere.Map.Data;
using Ashmere.Model.Map;
using Ashmere.States;
using Korvane.Sdk.Audio;

// What opens over the map for a marker, and the choices that the player makes there.
public sealed partial class MapController
{
    private PopupBase? _detailView;

    private static GlobalState? Session => StateManager.Instance.GlobalState;

    public void ChooseCompanion(string id) => PlayerModelClientHelpers.ChooseCompanion(Player, Pipeline, id);
    public void ChooseRandomCompanion() => PlayerModelClientHelpers.ChooseRandomCompanion(Player, Pipeline);
    public void ChooseWeapon(string id) => PlayerModelClientHelpers.ChooseWeapon(Player, Pipeline, id);
    public void ChooseRandomWeapon() => PlayerModelClientHelpers.ChooseRandomWeapon(Player, Pipeline);
    public void ChooseRandomThrowable() => PlayerModelClientHelpers.ChooseRandomThrowable(Player, Pipeline);

    /// <summary>
    /// The player takes his best cards along, unless he has chosen others or a lesson is about to let him choose. Nobody goes
    /// with an empty hand, or with what the game has given up meanwhile.
    /// </summary>
    /// <param name="enemies">Of the mission that the player looks at.</param>
    public void FillLoadout(ItemRarity rarity = ItemRarity.Common, MissionFlavor? enemies = null)
    {
        var story = StoryManager.Instance;
        if (!story.IsWeaponChangeTutorialToCome())
            Loadout.TakeBest(Player, Pipeline, ItemType.Weapon, rarity, enemies);
        if (!story.IsHeroChangeTutorialToCome())
            Loadout.TakeBest(Player, Pipeline, ItemType.Hero, rarity, enemies);
        Loadout.TakeBestTeam(Player, Pipeline, rarity);
        if (!Has<Weapon>(Player.CurrentWeaponId))
            ChooseRandomWeapon();
        if (!Has<Hero>(Player.CurrentCompanionId))
            ChooseRandomCompanion();
        if (!Has<Throwable>(Player.CurrentThrowableId))
            ChooseRandomThrowable();
        // Once a jar is empty, he takes what he has most of.
        if (Player.GetCurrentThrowableItem() is { Amount: 0 } && Player.FilterItemsWith(Ged.Instance, ItemType.Grenade).MaxBy(item => item.Amount) is { Amount: > 0 } most)
            Pipeline.ExecuteCommand(new EquipThrowableCommand(Player, most.Id));
    }

    public void ChooseHeal(string healItemId, string heroId) => PlayerModelClientHelpers.ChooseHeal(Player, Pipeline, healItemId, heroId);

    public void HealTeam(string healItemId, List<string> heroIds)
    {
        if (!heroIds.Exists(id => Player.GetHero(id) is { FatiguedUntilUtcUnixMs: > 0 }))
            return;
        Pipeline.ExecuteCommand(new HealTeamCommand(Player, healItemId, heroIds));
        AudioEventManager.Instance.PlayEvent("UI/Heal");
    }

    public bool IsDetailsViewOpen() => _detailView != null;

    /// <summary>The player has opened that page from the sheet of a marker.</summary>
    public bool IsOverDetailsView(PopupBase? page) => _detailView != null && _detailView != page;

    /// <summary>The menu around the player, or the panel of an ability.</summary>
    public bool IsMenuOpen() => PopupManager.Instance.GetFromCache<MapHUD>() is { } hud
        && (hud.ContextMenu.MenuState == ContextMenuState.Maximized || hud.AbilityMenu.IsOpen() || hud.CarouselFeed.Controller.IsSingleOpenOrOpening);

    /// <summary>False when a lesson keeps it open.</summary>
    public bool CloseMenu()
    {
        if (PopupManager.Instance.GetFromCache<MapHUD>() is { } hud)
        {
            if (hud.ContextMenu.MenuState != ContextMenuState.Hidden)
                hud.ContextMenu.Minimize();
            hud.AbilityMenu.CloseAll();
            if (hud.CarouselFeed.Controller.IsSingleOpenOrOpening)
                hud.CarouselFeed.Controller.CloseCategories();
        }

        return !IsMenuOpen();
    }

    /// <summary>False when nothing was open.</summary>
    public bool CloseMapPopups()
    {
        MinimizeSelection();
        PopupManager.Instance.GetFromCache<StashPopup>()?.AdvanceSequence(force: false);
        CloseMenu();
        PopupManager.Instance.GetFromCache<MessageFeedPopup>()?.TopFeed.SoftWipe();
        if (_detailView is not { } details)
            return false;
        PopupManager.Instance.Close(details);
        return true;
    }

    public void OnDetailsViewClosed()
    {
        MinimizeSelection();
        _mapCamera.ResetMove();
        _mapCamera.Details = null;
        _detailView = null;
        StoryManager.Instance.Event(GameEvent.HideMarkerDetails, null);
    }

    /// <summary>Fills the sheet of a fight before anybody opens it, in several frames: the first time takes too long for one.</summary>
    public void FillEncounterAhead()
    {
        if (PopupManager.Instance.GetFromCache<MapEncounterPopup>() is not { State: PopupBase.PopupState.Unknown } popup
            || _mapMarkerManager.NearbyMarkers.Find(marker => marker is { MarkerType: MapMarkerType.Encounter, MissionPoint.HasValues: true }) is not { } marker)
            return;
        // Without the map, which would hand out weapons.
        popup.BindItem(marker, null, _playerController, Session?.GuildQuestController, Session?.QuestsAndBattlePassController, null, Pipeline, animateProgress: false, null);
        _mapMarkerManager.StartRoutine(Fill(popup, marker.MissionPoint!));

        // In between the mission may end, and the next one there isn't known at once.
        static IEnumerator Fill(MapEncounterPopup popup, MissionPoint mission)
        {
            using var parts = popup.Fill().GetEnumerator();
            while (mission.HasValues && parts.MoveNext())
                yield return null;
        }
    }

    private void ShowDetails(PopupBase popup, ShelfBehaviour shelf, MapMarker marker) =>
        (_detailView, _mapCamera.Details) = (popup, (shelf.ScrollRect.Content!, marker.Transform));

    private void ShowEncounter(MapMarker marker) => PopupManager.Instance.Open<MapEncounterPopup>(popup =>
    {
        popup.BindItem(
            marker, this, _playerController, Session?.GuildQuestController, Session?.QuestsAndBattlePassController, marker.Transform, Pipeline,
            animateProgress: false, _mapCamera);
        ShowDetails(popup, popup.BottomShelf, marker);
    });

    private void ShowSafehouse(MapMarkerSafehouse marker) => PopupManager.Instance.Open<SafehousePopup>(popup =>
    {
        popup.Initialize(marker.Safehouse, marker.RegionId, Player, this, MapState.GlobalState.GuildController, PlayerInfoController, Pipeline);
        if (!GoesOnBehindSheets)
            _mapCamera.MoveToTarget(marker.Transform);
        ShowDetails(popup, popup.BottomShelf, marker);
    });

    private void ShowBait(MapMarkerBait marker) => PopupManager.Instance.Open<BaitPopup>(popup =>
    {
        popup.Initialize(
            marker.Bait, marker.MissionPoint, marker.RegionId, _playerController, this, MapState.GlobalState.GuildController, PlayerInfoController,
            Session?.GuildQuestController, Session?.QuestsAndBattlePassController, Pipeline);
        ShowDetails(popup, popup.BottomShelf, marker);
    });

    private void ShowRaiders(MapMarker marker) => PopupManager.Instance.Open<MapRaiderEncounterPopup>(popup =>
    {
        popup.Init(_playerController, this, marker, Pipeline, Session?.GuildQuestController, Session?.QuestsAndBattlePassController, _mapCamera);
        ShowDetails(popup, popup.BottomShelf, marker);
    });
}
