namespace Ashmere.UX.Popup;

/// <summary>Tells that an infested site or a raiders' camp is cleared on all its tiers.</summary>
public sealed class InfestedSiteCompletePopup : PopupBase
{
    private Action? _onClose;

    public MviController Controller { get; set; } = null!;
    public PopupTierRoot TierRoot { get; set; } = null!;

    /// <summary>The last word, stamped in once the last tier is filled.</summary>
    public SceneObject Cleared { get; set; } = null!;

    // What the place looks like now.
    public SceneObject InfestedSite { get; set; } = null!;
    public SceneObject RaiderBase { get; set; } = null!;

    public void Initialize(int tierCount, Action? onClose, CommandPipeline pipeline, MissionType missionType)
    {
        TierRoot.InitializeTierCount(tierCount);
        TierRoot.SetCurrentTier(tierCount, immediately: false);
        TierRoot.FillCurrentPoint = true;
        _onClose = onClose;
        var viewModel = new InfestedSiteCompleteViewModel(missionType);
        Controller.Bind(viewModel).WithUpdatesAfterCommands(pipeline);
        (InfestedSite.Active, RaiderBase.Active, Cleared.Active) = (!viewModel.IsRaiderBase, viewModel.IsRaiderBase, false);
    }

    public void OnClickClose() => PopupManager.Instance.Close(this);

    /// <summary>Nobody hears of it but the end of the fight, which goes on.</summary>
    public override void OnClose() => _onClose?.Invoke();

    protected override void OnFrame()
    {
        if (!Cleared.Active && TierRoot.Points is [.., { Done.Active: true }])
            Cleared.Active = true;
    }

    public sealed class InfestedSiteCompleteViewModel(MissionType missionType) : ViewModelBase
    {
        public bool IsInfestedSite => missionType is MissionType.InfestedSite or MissionType.DynamicInfestedSite;
        public bool IsRaiderBase => missionType == MissionType.RaiderBase;

        public string LocalizedTitle => IsRaiderBase
            ? Localization.Instance.GetText("InfestedSiteCompletedPopup.Title1stLineRaiderBase")
            : Localization.Instance.GetText("InfestedSiteCompletedPopup.Title1stLine");
    }
}
