namespace Ashmere.UX.Popup;

/// <summary>The title of a chapter. It covers what loads behind it, and goes once it has been told to.</summary>
public sealed class ChapterPopup : PopupBase
{
    private const string LastState = "WelcomeDone";

    /// <summary>Seconds after which it goes in any case: a lesson waits for that.</summary>
    private const double LongestEnd = 4;

    private readonly ChapterViewModel _viewModel = new();
    private float _normalizedValueNeededToClose;
    private double _end;

    public Animator Animator { get; set; } = null!;
    public MviController Controller { get; set; } = null!;

    /// <summary>A stone for each chapter of the first hour.</summary>
    public PopupTierRoot Dots { get; set; } = null!;

    public int DotCount { get; set; } = 3;

    /// <summary>The poster of each chapter, from the first on.</summary>
    public List<SceneObject> Posters { get; set; } = [];

    public void SetChapter(string chapterTitle, string chapterSubtitle, int dotNumber, bool showLogo, bool endAnimation)
    {
        _normalizedValueNeededToClose = Ged.Instance.GetFTUEConfig<float>("FTUE.ChapterPopUpNormalizedCompletionNeeded");
        _end = double.MaxValue;
        Animator.Restart();
        (_viewModel.Chapter, _viewModel.Subtitle, _viewModel.ShowLogo) = (chapterTitle, chapterSubtitle, showLogo);
        Controller.Bind(_viewModel);
        Dots.Owner.Active = dotNumber >= 1;
        if (dotNumber >= 1)
        {
            Dots.InitializeTierCount(DotCount);
            Dots.SetCurrentTier(dotNumber, immediately: true);
            Dots.RefreshPoints(immediately: true);
        }

        for (var i = 0; i < Posters.Count; i++)
            Posters[i].Active = i == Math.Clamp(dotNumber - 1, 0, Posters.Count - 1);
        Animator.Speed = Ged.Instance.GetFTUEConfig<float>("FTUE.ChapterPopUpPlaybackSpeed");
        if (endAnimation)
            EndAnimation(dotNumber);
    }

    public void EndAnimation(int dotNumber)
    {
        Dots.SetCurrentTier(dotNumber, immediately: false);
        Animator.SetBool("combatLoaded", true);
        _end = World.Clock.RealTime + LongestEnd;
    }

    /// <summary>A lesson waits for its end.</summary>
    public override bool TakeBackButton() => true;

    protected override void OnFrame()
    {
        base.OnFrame();
        var state = Animator.Current();
        if (State != PopupState.Open || (World.Clock.RealTime < _end && !(state.IsName(LastState) && state.Time >= _normalizedValueNeededToClose)))
            return;
        _end = double.MaxValue;
        PopupManager.Instance.Close(this);
        StoryManager.Instance.Event(GameEvent.ChapterPopUpClosed, null);
    }
}
