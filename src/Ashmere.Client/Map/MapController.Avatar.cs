namespace Ashmere.Map;

public sealed partial class MapController
{
    private SceneObject? _avatar;
    private Animator? _avatarAnimator;

    /// <summary>The pixel on which the avatar stands.</summary>
    public Vector2 GetAvatarPlace()
    {
        var place = _mapCamera.GetCamera().WorldToScreen(_viewRoot.AvatarContainer.Transform.Position);
        return new Vector2(place.X, place.Y);
    }

    /// <summary>Shows the player as the hero whom he chose for himself.</summary>
    public void SpawnAvatar()
    {
        ReleaseAvatar();
        var heroId = PlayerInfoController.GetOwnDiscoveryInfo()?.HeroId;
        InstantiateAvatar(string.IsNullOrEmpty(heroId) ? PlayerInfoController.DefaultAvatarHero : heroId);
    }

    private void InstantiateAvatar(string id)
    {
        _viewRoot.AvatarContainer.Active = true;
        _avatar = World.Current.Copy(MapAssetHolder.Instance.GetAvatar(id), _viewRoot.AvatarContainer.Transform);
        foreach (var collider in _avatar.GetAllBelow<Collider>(includeInactive: true))
            collider.Destroy();

        _avatarAnimator = _avatar.GetBelow<Animator>(includeInactive: true);
        _avatarAnimator?.Owner.Add<MapAvatarView>().Initialize(Player, Pipeline, this);
        _viewRoot.FreeRoamAvatarFxController.Initialize(Pipeline, _playerController, _avatar);
    }

    /// <summary>Those whom the last fight freed come from where it was; when that is no longer known, they stand beside the player.</summary>
    private void ShowRescuees()
    {
        var figures = _viewRoot.RescueeManager;
        var count = GetRescueeCount();
        if (!SessionState.ShowReturnFromCombatActivitiesOnMap || Player.LastCombatResults?.Rescuees is not { Length: > 0 } freed)
        {
            figures.SetRescueeCount(count);
            return;
        }

        freed = freed[..Math.Min(freed.Length, count)];
        figures.SetRescueeCount(count - freed.Length);
        figures.GainRescuees(
            freed,
            Selection.HasSelection() ? _mapMarkerManager.CoordinatesToWorldSpace!(Selection.GetGeoPos()) : (figures.RescueeTarget ?? _viewRoot.AvatarContainer.Transform).Position);
    }

    private void ReleaseAvatar()
    {
        _avatar?.Destroy();
        (_avatar, _avatarAnimator) = (null, null);
    }

    private void OnPlayerInfoChanged(PlayerInfoDiscovery info)
    {
        if (!string.IsNullOrEmpty(info.HeroId))
            SpawnAvatar();
    }
}
