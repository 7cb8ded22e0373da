namespace Ashmere.UX.Popup;

using Ashmere.Audio;
using Ashmere.Combat;
using Ashmere.GuildQuest;
using Korvane.Sdk.Audio;

/// <summary>Presents the kinds of enemies that the player meets for the first time, one after the other.</summary>
public sealed class RotlingIntroductionPopup : PopupBase
{
    private const string EndClip = "RotlingIntroductionEnd";

    /// <summary>Too little for an eye, but all of it is drawn.</summary>
    private const float Invisible = 0.001f;

    /// <summary>Few frames beneath the curtain are drawn, and the third one has all pictures.</summary>
    private const float UnseenSeconds = 0.2f;

    private RotlingIntroductionView? _viewModel;
    private RotlingIntroModelHelper? _model;
    private List<RotlingType> _rotlingQueue = [];
    private Action? _onQueueEnd;
    private bool _closing;

    public MviController Controller { get; set; } = null!;
    public Animator Animator { get; set; } = null!;
    public UiGroup Content { get; set; } = null!;

    /// <summary>Where the enemy stands.</summary>
    public SceneObject RotlingParent { get; set; } = null!;

    /// <summary>Turned by the popup's clips, and with it the enemy's head.</summary>
    public SceneObject AnimationRotationTarget { get; set; } = null!;

    // Set by the popup's clips as well.
    public float OutlineWidth { get; set; }
    public float OpacityTextureBlend { get; set; }

    public List<UiText> BulletPointInfos { get; set; } = [];

    // Each icon belongs to the text at its place.
    public List<UiText> WeakAgainstInfoTexts { get; set; } = [];
    public List<UiImage> WeakAgainstIcons { get; set; } = [];

    /// <param name="rotlingQueue">Not empty. Whoever has been introduced leaves it.</param>
    public void Init(List<RotlingType> rotlingQueue, Action? onQueueEnd)
    {
        (_rotlingQueue, _onQueueEnd) = (rotlingQueue, onQueueEnd);
        // Not earlier: a popup that still fades out would come once more.
        Animator.SetBool("close", false);
        if (SkipUnknown())
            RefreshContent(rotlingQueue[0]);
        else
            End();
        Animator.SetBool("isFirst", true);
    }

    /// <summary>Draws all of it where nobody sees it: the first time takes too long for a fight.</summary>
    public IEnumerator DrawAhead(RotlingType type)
    {
        // A first shot, or a long wait beneath the curtain, has opened it already.
        if (State == PopupState.Open || !CanIntroduce(type))
            yield break;
        InitializeCanvas();
        (Content.Alpha, Content.TakesInput, Animator.Enabled) = (Invisible, false, false);
        Owner.Active = true;
        Present(type);
        OutlineWidth = 1;
        yield return Wait.RealSeconds(UnseenSeconds);
        if (Destroyed)
            yield break;
        (Content.Alpha, Content.TakesInput, Animator.Enabled) = (1, true, true);
        if (State == PopupState.Open)
            yield break;
        Owner.Active = false;
        Clear();
    }

    /// <summary>Also when the fight ends before it.</summary>
    public override void OnClose()
    {
        base.OnClose();
        PopupManager.Instance.GetFromCache<CombatHUD>()?.ShowFrontCanvas();
        MusicHelpers.Hush(false);
        Clear();
    }

    public void StartClosingRoutine()
    {
        if (!_closing)
            StartRoutine(CloseRoutine());
    }

    public void OnTitlePop() => AudioEventManager.Instance?.PlayEvent("UI/RotlingIntroTextPop");

    public void OnTextSlide() => AudioEventManager.Instance?.PlayEvent("UI/RotlingIntroTextSlide");

    public void OnRotlingPop() => AudioEventManager.Instance?.PlayEvent("UI/RotlingIntroRotlingPop");

    public void OnStartAnimationDone() => _viewModel?.StartAnimationDone = true;

    protected override void OnLateFrame()
    {
        if (_closing || _model.Alive() is not { } model)
            return;
        if (!Animator.GetBool("close"))
            model.Head.Transform.LocalRotation = AnimationRotationTarget.Transform.LocalRotation;
        ShowOutline(model);
    }

    private static void Fill(List<UiText> labels, List<string> textIds)
    {
        for (var i = 0; i < labels.Count; i++)
        {
            labels[i].Owner.Parent!.Active = i < textIds.Count;
            if (i < textIds.Count)
                labels[i].Text = Localization.Instance.GetText(textIds[i]);
        }
    }

    /// <summary>Who can't be shown must not hold up the fight. False when nobody is left.</summary>
    private bool SkipUnknown()
    {
        while (_rotlingQueue is [var next, ..] && !CanIntroduce(next))
            _rotlingQueue.RemoveAt(0);
        return _rotlingQueue.Count > 0;
    }

    private static Sprite? GetIcon(IntroductionPopup_WeakAgainst weakness) => weakness.IconAssetHolder switch
    {
        "Weapon" => ClassSpriteDefinitions.Instance.Get(weakness.Icon),
        "QuestBoard" => QuestBoardAssetHolder.Instance.GetTaskIcon(weakness.Icon),
        "SpriteDef" => SpriteDefinitions.Instance.Get(weakness.Icon),
        _ => null,
    };

    private static Rotling? Find(RotlingType type) => Ged.Instance.Rotling?.Find(row => row.RotlingType == type);

    private static bool CanIntroduce(RotlingType type) => Find(type) is { } rotling && Ged.Instance.Find<IntroductionPopup>(rotling.Id) != null
        && CombatAssetHolder.Instance.GetRotlingIntroductionAsset(type) != null;

    private void RefreshContent(RotlingType type)
    {
        Clear();
        PopupManager.Instance.GetFromCache<CombatHUD>()?.HideFrontCanvas();
        Present(type);
        Animator.SetBool("isSpiked", type == RotlingType.Spiked);
        MusicHelpers.Hush(type == RotlingType.Hushling);
    }

    private void Present(RotlingType type)
    {
        var rotling = Find(type)!;
        _viewModel = new RotlingIntroductionView(rotling, Animator, World.Clock, StartClosingRoutine);
        // Time alone lets the player go on.
        Controller.Bind(_viewModel).WithIntervalUpdates(IntervalUpdateUnit.Milliseconds, 100);
        InitInfoTexts(Ged.Instance.Get<IntroductionPopup>(rotling.Id));
        var asset = CombatAssetHolder.Instance.GetRotlingIntroductionAsset(type)!.RotlingAssetBundleId;
        _model = World.Copy(SpriteDefinitions.Instance.GetObject3D(asset), RotlingParent.Transform).Get<RotlingIntroModelHelper>()!;
        _model.Owner.MoveToLayer(RotlingParent.Layer);
        (OutlineWidth, OpacityTextureBlend) = (0, 0);
        ShowOutline(_model);
    }

    private void InitInfoTexts(IntroductionPopup introduction)
    {
        Fill(BulletPointInfos, introduction.Description.ConvertAll(row => row.LocalizationId));
        Fill(WeakAgainstInfoTexts, introduction.WeakAgainst.ConvertAll(row => row.LocalizationId));
        foreach ((var icon, var row) in WeakAgainstIcons.Zip(introduction.WeakAgainst))
            icon.Sprite = GetIcon(row);
    }

    private void ShowOutline(RotlingIntroModelHelper model)
    {
        foreach (var renderer in model.SkinnedMeshOutllneRenderers.Concat<Drawable>(model.StaticMeshOutlineRenderers))
        {
            renderer.OwnMaterial().SetNumber("_OutlineWidth", OutlineWidth);
            renderer.OwnMaterial().SetNumber("_OpacityTextureBlend", OpacityTextureBlend);
        }
    }

    private IEnumerator CloseRoutine()
    {
        _closing = true;
        _rotlingQueue.RemoveAt(0);
        if (SkipUnknown())
        {
            Animator.SetBool("isFirst", false);
            Animator.SetTrigger("refresh");
            RefreshContent(_rotlingQueue[0]);
            yield break;
        }

        Animator.SetBool("close", true);
        yield return Wait.RealSeconds(Animator.Controller!.Layers[0].States.First(state => state.Clip?.Name == EndClip).Clip!.Seconds);
        End();
    }

    private void End()
    {
        var onQueueEnd = _onQueueEnd;
        _onQueueEnd = null;
        onQueueEnd?.Invoke();
        PopupManager.Instance.Close(this);
    }

    private void Clear()
    {
        _model.Alive()?.Owner.Destroy();
        _model = null;
        _closing = false;
    }
}
