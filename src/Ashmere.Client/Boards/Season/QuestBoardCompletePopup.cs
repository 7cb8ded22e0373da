namespace Ashmere.UX;

using Ashmere.GuildQuest;

/// <summary>The guild has filled a board: who did it, what it brings, and where it goes on.</summary>
public sealed class QuestBoardCompletePopup : PopupBase
{
    private const float SecondsOfGlide = 1.5f;

    private Action? _onClaimClicked;
    private bool _animateTier;
    private float _glide;

    public MviController Controller { get; set; } = null!;

    /// <summary>This tier, and beside it what follows.</summary>
    public UiRect TierStrip { get; set; } = null!;

    public void Init(
        GuildQuestController guildQuestController, QuestBoardModel quest, int boardIndex, string guildName, bool alreadyClaimed,
        PlayerInfoController playerInfoController, Action? onClaimClicked)
    {
        (_onClaimClicked, _animateTier, _glide) = (onClaimClicked, boardIndex == quest.BoardAmount - 1, 0);
        MoveStrip();
        Controller.Bind(new QuestBoardCompleteViewModel(guildQuestController, quest, boardIndex, guildName, alreadyClaimed, playerInfoController));
    }

    public void CloseClicked() => _onClaimClicked?.Invoke();

    /// <summary>Behind a finished board its chest still waits.</summary>
    public override bool TakeBackButton()
    {
        CloseClicked();
        return true;
    }

    protected override void OnFrame()
    {
        if (!_animateTier || State != PopupState.Open || _glide >= 1)
            return;
        _glide = float.Min(_glide + World.Clock.Delta / SecondsOfGlide, 1);
        MoveStrip();
    }

    private void MoveStrip() => TierStrip.AnchoredPosition = TierStrip.AnchoredPosition with { X = -_glide * TierStrip.Width / 2 };
}
