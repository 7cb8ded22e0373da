namespace Ashmere.UX.Popup;

using System.Globalization;

/// <summary>Who built the house, who governs it, and who else brought somebody.</summary>
public sealed partial class SafehouseViewModel
{
    private readonly Dictionary<Guid, (PortraitInfo Portrait, PlayerInfoDiscovery Info)> _known = [];
    private List<Contributor> _topContributors = [];
    private bool _isAsking;

    /// <summary>Everybody, by what they did.</summary>
    public List<Contributor> TopContributors
    {
        get
        {
            RefreshContributorList();
            return _topContributors;
        }
    }

    public List<Contributor> TopContributorOnly => [.. TopContributors.Take(1)];

    /// <summary>Even if he never brought anybody.</summary>
    public List<Contributor> FounderContributor { get; private set; } = [];

    public List<Contributor> YourPositionContributor { get; private set; } = [];

    /// <summary>Whether the player governs the house.</summary>
    public bool IsCurrentPlayerOwner => _safehouse.GetHighestTotalContributor()?.PlayerId == _pipeline.PublicId;

    /// <summary>Nobody needs to be shown twice side by side.</summary>
    public bool IsFounderApart => FounderContributor.FirstOrDefault() != _topContributors.FirstOrDefault();

    public bool IsYourPositionApart => YourPositionContributor is [var own] && own != _topContributors[0] && own.Guid != Founder;

    public bool HasContributors => _safehouse.Contributors.Count > 0;

    public bool IsPlayerContributing() => _safehouse.GetContributor(_pipeline.PublicId) != null;

    public bool AreContributorsUpToDate() => _playerInfos == null || _safehouse.GetAllContributorIds().TrueForAll(_known.ContainsKey);

    /// <summary>Asks only for those who are new.</summary>
    public void RefreshContributorList()
    {
        if (_playerInfos == null || _isAsking)
            return;
        List<Guid> ids = [.. _safehouse.GetAllContributorIds().Append(Founder).Where(id => !_known.ContainsKey(id)).Distinct()];
        if (ids.Count == 0)
        {
            RefreshContributorAmounts();
            return;
        }

        _isAsking = true;
        _playerInfos.GetPlayerInfos(ids, (portraits, infos) =>
        {
            _isAsking = false;
            for (var i = 0; i < ids.Count; i++)
                _known[ids[i]] = (portraits[i], infos[i]);
            RefreshContributorAmounts();
            MarkDirty();
        });
    }

    private Guid Founder => Guid.TryParse(_safehouse.OwnerId, out var id) ? id : Guid.Empty;

    /// <summary>Lists stay the same ones while nothing has changed in them.</summary>
    private void RefreshContributorAmounts()
    {
        // In the order in which the region chooses its governor.
        List<Contributor> ranked =
        [
            .. _safehouse.Contributors.Where(contributor => _known.ContainsKey(contributor.PlayerId)).OrderByDescending(contributor => contributor.GetTotalContributions())
                .ThenByDescending(contributor => contributor.PlayerId).Select((contributor, i) => Make(contributor.PlayerId, contributor.GetTotalContributions(), i + 1)),
        ];
        var founder = ranked.Find(row => row.Guid == Founder) ?? (_known.ContainsKey(Founder) ? Make(Founder, 0, null) : null);
        if (ranked.SequenceEqual(_topContributors) && founder == FounderContributor.FirstOrDefault())
            return;
        _topContributors = ranked;
        FounderContributor = founder == null ? [] : [founder];
        YourPositionContributor = ranked.FindAll(row => row.Guid == _pipeline.PublicId);
    }

    /// <summary>Those whom the player has just brought count as soon as the region has heard of them.</summary>
    private IEnumerator ShowContributors(SafehouseLevelUpPopup popup, int level, bool isComplete)
    {
        while (!isComplete && _safehouse.Level <= level)
            yield return null;
        GetContributorsAt(level, popup.SetContributors);
    }

    /// <summary>Those who helped with one level: the best of them, and how many they are.</summary>
    private void GetContributorsAt(int level, Action<Contributor?, int> callback)
    {
        List<SafehouseModel.SafehouseContributor> all =
            [.. _safehouse.Contributors.Where(contributor => contributor.GetContributionAt(level) > 0).OrderByDescending(contributor => contributor.GetContributionAt(level))];
        _playerInfos?.GetPlayerInfos([.. all.Select(contributor => contributor.PlayerId)], (portraits, infos) =>
        {
            for (var i = 0; i < all.Count; i++)
                _known[all[i].PlayerId] = (portraits[i], infos[i]);
            callback(all.Count == 0 ? null : Make(all[0].PlayerId, all[0].GetContributionAt(level), 1), all.Count);
        });
    }

    private Contributor Make(Guid id, int amount, int? rank)
    {
        (var portrait, var info) = _known[id];
        var isUser = id == _pipeline.PublicId;
        var role = id == Founder
            ? GetText("Safehouse.Founder")
            : id == _safehouse.GetHighestTotalContributor()?.PlayerId
            ? GetText("Safehouse.Governor")
            : GetText("Safehouse.Member");
        return new Contributor(
            id, info.InboxId, DiscoveryClientHelper.GetFilteredName(info, isUser), amount, rank == null ? "" : $"#{rank}", portrait, role,
            info.Level.ToString(CultureInfo.InvariantCulture), isUser ? _popup.UserColor : _popup.NonUserColor, isUser);
    }

    private void ShowActions(Contributor row)
    {
        if (_guilds != null && _player.StoryProgress.ChapterId != "SafehouseReachableContextTutorial")
            SocialActionPopup.OpenIfValid(_guilds, row.Guid, popup => popup.Show(_guilds, new PlayerInbox(row.Guid, row.InboxId), row.Name, null));
    }

    /// <param name="Guid">The player.</param>
    /// <param name="InboxId">For what others send him.</param>
    /// <param name="Name">As it may be shown.</param>
    /// <param name="Amount">How many survivors he brought.</param>
    /// <param name="Rank">Such as #3; empty for who brought nobody.</param>
    /// <param name="Portrait">His face.</param>
    /// <param name="MemberType">What he is to the house.</param>
    /// <param name="Level">His own.</param>
    /// <param name="IsUser">The colour of his row.</param>
    /// <param name="IsSelf">It is the player himself.</param>
    public sealed record Contributor(
        Guid Guid, Guid InboxId, string Name, int Amount, string Rank, PortraitInfo Portrait, string MemberType, string Level, Color IsUser, bool IsSelf = false);
}
