namespace Ashmere.UX;

using Ashmere.Model.Map;
using Ashmere.States;
using Korvane.Sdk.Core;
using Korvane.Sdk.UX.Globalization;

/// <summary>The feed over everything else: lessons, and why something on the map can't be had yet.</summary>
public sealed class TopFeed : MessageFeed
{
    /// <summary>The speaker's name stands out of the bubble.</summary>
    private const float AboveWords = 34, Gap = 20, Margin = 24;

    /// <summary>From the upper edge of the screen to below what the player has, which is counted there.</summary>
    private const float Counters = 160;

    /// <summary>From the usual place of words down to the foot of a card's subject: below faces and weapons, above all numbers.</summary>
    private const float BelowSubject = 300;

    private float _dimmerFader, _aside;
    private bool _dimmerDisabled, _canShowHeavyNetworkTrafficMessage;
    private UiGroup? _dimmer;
    private float? _height;
    private List<UiRect>? _subject;

    public required UiGroup FeedBackgroundDimmer { get; set; }
    public required UiGroup FeedBackgroundDimmerTopHalf { get; set; }
    public required UiGroup FeedBackgroundDimmerBottomHalf { get; set; }
    public float DimmerAlpha { get; set; } = 0.75f;
    public float DimmerFadeTimeSecs { get; set; } = 0.5f;
    public required DefaultMessage DefaultMessageSkin { get; set; }
    public required DefaultMessage PromptSkin { get; set; }
    public required QueryMessage QueryMessageSkin { get; set; }
    public required DefaultMessage TrafficMessageSkin { get; set; }
    public required TalkingHeadMessage TalkingHeadSkin { get; set; }
    public required MissionOutOfReachMessage MissionOutOfReachMessageSkin { get; set; }
    public required HeroOnSceneMessage PointingToSceneMessageSkin { get; set; }
    public required QuestBoardProgressSoloMessage QuestProgressSoloMessageSkinTemplate { get; set; }
    public required QuestBoardProgressGroupMessage QuestProgressGroupMessageSkinTemplate { get; set; }

    public override string Sound => "UI/Note";

    /// <summary>Makes room for what messages are about.</summary>
    public void MoveDown(float distance)
    {
        _height ??= Rect.AnchoredPosition.Y;
        Rect.AnchoredPosition = Rect.AnchoredPosition with { Y = _height.Value - distance };
        // That was about the note before.
        (_subject, _aside) = (null, 0);
    }

    /// <summary>Leaves the column free in which it stands, as far as the page has room at the other side.</summary>
    public void StandAsideOf(ITrackable subject)
    {
        if (Owner.GetAbove<Canvas>() is { } canvas)
            _aside = ((canvas.Rect.Width - Rect.Width) / 2 - Margin) * MathF.Sign(canvas.WorldToScreen(Transform.Position).X - subject.GetViewportPos().X * canvas.PixelSize.X);
    }

    /// <summary>Lets the words hang where a screen keeps room for them.</summary>
    public void SetPromptAnchor(TutorialMessageAnchorTarget anchorTarget)
    {
        MoveDown(0);
        if (StoryManager.Instance.FindTrackable(anchorTarget) is { } anchor && Owner.GetAbove<Canvas>() is { } canvas)
            MoveDown((canvas.WorldToScreen(Transform.Position).Y / canvas.PixelSize.Y - anchor.GetViewportPos().Y) * canvas.Rect.Size.Y);
    }

    /// <summary>
    /// Words never lie on what a hand shows, nor under the hand: they go above or below both, whichever is nearer. Many words
    /// hang lower, so that they don't reach the counters.
    /// </summary>
    /// <param name="shown">What should be seen.</param>
    /// <param name="onlyAbove">Words that don't fit above it stay: in the middle of the map they would be in the way of fingers.</param>
    public void LeaveFree(List<UiRect> shown, bool onlyAbove = false)
    {
        if (ShownMessages is not [{ InitialLayoutComplete: true, Dismissed: false } words, ..] || Owner.GetAbove<Canvas>() is not { } canvas)
            return;
        float height = words.Height + AboveWords, room = FromFoot(canvas.PixelSize).Y - Counters;
        if (shown.Count == 0)
        {
            if (height > room + 1 && PopupManager.Instance.GetFromCache<MainHUD>() is { Visible: true })
                Rect.AnchoredPosition -= new Vector2(0, height - room);
            return;
        }

        Vector2 low = new(float.MaxValue), high = new(float.MinValue);
        Span<Vector3> corners = stackalloc Vector3[4];
        foreach (var part in shown)
        {
            part.WorldCorners(corners);
            foreach (var corner in corners)
            {
                var place = FromFoot(part.Owner.GetAbove<Canvas>()!.WorldToScreen(corner));
                (low, high) = (Vector2.Min(low, place), Vector2.Max(high, place));
            }
        }

        var own = words.Owner.Rect();
        var left = own.LocalPosition.X + own.Corner.X - Rect.Corner.X;
        if (high.X < left || low.X > left + own.Width || high.Y < 0 || low.Y > height)
            return;
        float up = high.Y + Gap, down = height + Gap - low.Y;
        var fits = up + height < room;
        if (onlyAbove && !fits)
            return;
        var goesUp = (fits && (onlyAbove || up < down)) || FromFoot(Vector2.Zero).Y + down > 0;
        Rect.AnchoredPosition += new Vector2(0, goesUp ? up : -down);

        Vector2 FromFoot(Vector2 pixel) => (Rect.FromScreen(pixel, canvas.ActingCamera) ?? default) - Rect.Corner;
    }

    /// <summary>A note that was just posted leaves free what it is about, as soon as it has its size.</summary>
    public void StandBeside(List<UiRect> subject)
    {
        MoveDown(0);
        _subject = subject;
    }

    /// <summary>Whatever covers the map has the player's eyes.</summary>
    public override bool FeedRunning() => MapViewState.FocusedView.State == SubsystemState.Ready;

    public override void OnMessageClick() => StoryManager.Instance.Event(GameEvent.AdvanceSequence, null);

    public void PostMessage(string messageText, MessageType type)
    {
        var message = GetMessage(type, DefaultMessageSkin);
        message.Sticky = true;
        message.SetContent(messageText, "", useProceedArrow: false);
        Post(message);
    }

    public void PostBadPointReportSuccess(bool success, string details) =>
        PostNote(
            MessageType.BadPointReport,
            success ? Localization.Instance.GetText("BadPointReporting.Feedback.Success") : Localization.Instance.GetText("BadPointReporting.Feedback.Fail"));

    public void PostLockedMissionMessage(int level)
    {
        MakeWay();
        PostMessage(Localization.Instance.GetText("Map.Msg.MissionLocked", level), MessageType.TooFar);
    }

    public void PostFarhavenMapMessage() => PostNote(MessageType.Default, Localization.Instance.GetText("FarhavenMap.Warning.NoNearbyMissions"));

    public void PostFeatureLockedMessage(string featureName, string howToUnlock) => PostNote($"{featureName}\n{howToUnlock}");

    /// <summary>Says for a moment why something doesn't happen.</summary>
    public void PostNote(string text) => PostNote(MessageType.TooFar, text);

    /// <summary>For a task that each member does alone. The best one's progress stands beside the player's own.</summary>
    public void PostQuestTaskSoloMessage(
        string description, int completionAmount, int completionAmountBest, int completionAmountMax, int completionAmountGain, string taskNumber, Sprite? taskIcon,
        float bestProgress, float soloProgress, float bestProgressGain, float soloProgressGain)
    {
        var wait = LeaveCardFree();
        var message = GetMessage(MessageType.QuestSolo, QuestProgressSoloMessageSkinTemplate);
        message.PrerollSecs = Math.Max(message.PrerollSecs, wait);
        message.CompletionBest.Text = $"{completionAmountBest}/{completionAmountMax}";
        message.SetContent(
            description, completionAmount, completionAmountMax, completionAmountGain, taskNumber, taskIcon, bestProgress, soloProgress, bestProgressGain,
            soloProgressGain);
        Post(message);
    }

    public void PostQuestTaskGroupMessage(
        string description, int completionAmount, int completionAmountMax, int completionAmountGain, string taskNumber, Sprite? taskIcon, float groupProgress, float soloProgress,
        float groupProgressGain, float soloProgressGain)
    {
        var wait = LeaveCardFree();
        var message = GetMessage(MessageType.QuestGroup, QuestProgressGroupMessageSkinTemplate);
        message.PrerollSecs = Math.Max(message.PrerollSecs, wait);
        message.SetContent(
            description, completionAmount, completionAmountMax, completionAmountGain, taskNumber, taskIcon, groupProgress, soloProgress, groupProgressGain,
            soloProgressGain);
        Post(message);
    }

    public void PostOutOfRangeMessage(long now, MissionPoint? mission, MissionSubtype? subtype, MissionFlavor? missionFlavor)
    {
        MakeWay();
        var texts = Localization.Instance;
        var message = GetMessage(MessageType.TooFar, MissionOutOfReachMessageSkin);
        var name = subtype == null ? "" : texts.GetText($"MissionSubtype.{subtype.LocalizationId}");
        message.SetContent(
            now <= 0 || mission == null || subtype == null ? texts.GetText("Map.Msg.TargetOutOfReach")
            : mission.Dynamic ? texts.GetText("Map.Msg.TargetOutOfReachTimed", name, DateTimeHelpers.LocalizeTime(mission.EndTimestamp - now))
            : texts.GetText("Map.Msg.TargetOutOfReachStatic", name),
            "", useProceedArrow: false);
        message.InitializeRotlingsList(missionFlavor);
        message.Stackable = true;
        Post(message);
    }

    /// <summary>Allows the next warning of a busy line.</summary>
    public void PrepareHeavyNetworkTrafficMessage() => _canShowHeavyNetworkTrafficMessage = true;

    public void HeavyNetworkTrafficDetected()
    {
        if (!_canShowHeavyNetworkTrafficMessage)
            return;
        _canShowHeavyNetworkTrafficMessage = false;
        var message = GetMessage(MessageType.HeavyTraffic, TrafficMessageSkin);
        message.Stackable = message.Sticky = true;
        message.SetContent(Localization.Instance.GetText("MessageFeed.HeavyTraffic.Alert"), "", useProceedArrow: false);
        Post(message);
    }

    public void Prompt(string messageText, string additionalDescription, bool useProceedArrow, bool disableDimmer, MessageType type)
    {
        var message = GetPrompt(type, PromptSkin, isInteractive: false, disableDimmer);
        message.Introduce(null);
        message.SetContent(messageText, additionalDescription, useProceedArrow);
        Post(message);
    }

    public void VosselOnRadio(string messageText, bool useProceedArrow, bool disableDimmer) =>
        PromptWithPortrait(messageText, "HeroVossel", "", useProceedArrow, disableDimmer, MessageType.Prompt, isInteractive: false);

    public void PromptWithPortrait(
        string messageText, string portraitId, string additionalDescription, bool useProceedArrow, bool disableDimmer, MessageType type, bool isInteractive)
    {
        var message = GetPrompt(type, TalkingHeadSkin, isInteractive, disableDimmer);
        message.SetContentWithPortrait(messageText, additionalDescription, useProceedArrow, portraitId);
        Post(message);
    }

    /// <param name="targetScreenPositionNormalized">Where the one who speaks stands, as a share of the screen's width.</param>
    public void PromptWithArrow(
        string messageText, float targetScreenPositionNormalized, string additionalDescription, bool useProceedArrow, bool disableDimmer, MessageType type)
    {
        var message = GetPrompt(type, PointingToSceneMessageSkin, isInteractive: false, disableDimmer);
        message.SetContentWithArrow(messageText, additionalDescription, useProceedArrow, targetScreenPositionNormalized, StoryManager.Instance.Player?.CurrentCompanionId);
        Post(message);
    }

    public void QueryMessage(string messageText, string additionalDescription, MessageType type)
    {
        var message = GetPrompt(type, QueryMessageSkin, isInteractive: false, _dimmerDisabled);
        message.AcceptButton.Clicked.Clear();
        message.CancelButton.Clicked.Clear();
        message.AcceptButton.Clicked.Listen(OnQueryMessageAccept);
        message.CancelButton.Clicked.Listen(OnQueryMessageDecline);
        message.SetContent(messageText, additionalDescription, useProceedArrow: false);
        Post(message);
    }

    public void OnQueryMessageAccept() => StoryManager.Instance.Event(GameEvent.QueryMessageAccepted, null);

    public void OnQueryMessageDecline() => StoryManager.Instance.Event(GameEvent.QueryMessageDeclined, null);

    public void SetBackgroundDimmerType(TopFeedDimmerType type)
    {
        _dimmer = type switch
        {
            TopFeedDimmerType.Normal => FeedBackgroundDimmer,
            TopFeedDimmerType.TopHalf => FeedBackgroundDimmerTopHalf,
            TopFeedDimmerType.BottomHalf => FeedBackgroundDimmerBottomHalf,
            _ => null,
        };
        foreach (var dimmer in (ReadOnlySpan<UiGroup>)[FeedBackgroundDimmer, FeedBackgroundDimmerTopHalf, FeedBackgroundDimmerBottomHalf])
            dimmer.Owner.Active = dimmer == _dimmer;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        SetBackgroundDimmerType(TopFeedDimmerType.Normal);
        PopupManager.Instance.PopupOpened += OnPopupOpened;
    }

    protected override void OnDestroy()
    {
        PopupManager.Instance?.PopupOpened -= OnPopupOpened;
        base.OnDestroy();
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        float target = ShownMessages.Count > 0 && !_dimmerDisabled && _dimmer != null ? 1 : 0, step = World.Clock.Delta / DimmerFadeTimeSecs;
        _dimmerFader = Math.Clamp(target, _dimmerFader - step, _dimmerFader + step);
        _dimmer?.Alpha = _dimmerFader * DimmerAlpha;
        if (_subject != null && ShownMessages is [{ InitialLayoutComplete: true, Dismissed: false }, ..])
        {
            LeaveFree(_subject.FindAll(part => part.Owner.Alive() is { ActiveInHierarchy: true }));
            _subject = null;
        }

        foreach (var message in ShownMessages)
        {
            if (message.ShouldBeDisplayed)
                StoryManager.Instance.MapController?.CoverSigns(message.Owner.Rect());
        }

        // Whatever is said next may be about something else.
        if (AllMessages.Count == 0)
            MoveDown(0);
        // What is already said stays where it stands.
        if (ShownMessages.Count == 0)
            Rect.AnchoredPosition = Rect.AnchoredPosition with { X = HasRoomBesideReward() ? -Canvas.ReferenceSize.X : _aside };
    }

    /// <summary>Whoever goes on to another page has read what stood over the last one, and wants to see the new one whole.</summary>
    private void OnPopupOpened(PopupBase popup)
    {
        if (!PopupManager.Instance.IsOpen(popup))
            return;
        foreach (var message in ShownMessages.Where(message => message.MessageType is MessageType.QuestSolo or MessageType.QuestGroup or MessageType.TooFar))
            message.Dismiss();
    }

    /// <summary>The cards out of a chest fill the middle.</summary>
    private bool HasRoomBesideReward() =>
        PopupManager.Instance.IsOpen<RewardPopup>() && Owner.GetAbove<Canvas>() is { } canvas && canvas.Beside + canvas.Aside > Canvas.ReferenceSize.X;

    /// <summary>Words about an upgrade stand where the card's new level did, just above its sheet.</summary>
    /// <returns>The seconds until that has been celebrated.</returns>
    private float LeaveCardFree()
    {
        var card = PopupManager.Instance.GetFromCache<ItemDetailsPopup>() is { Visible: true } popup ? popup : null;
        if (ShownMessages.Count == 0)
            MoveDown(card == null ? 0 : BelowSubject);
        if (card == null)
            return 0;
        _subject = card.Shelf.ScrollRect.Content is { } sheet ? [sheet] : null;
        // What the last upgrade did would cover the new level.
        SoftWipe();
        return ItemDetailsPopup.SecondsOfCelebration;
    }

    /// <summary>What was said before gives way to a note. The words of a lesson may have stood lower.</summary>
    private void MakeWay()
    {
        Clear();
        MoveDown(0);
    }

    private void PostNote(MessageType type, string text)
    {
        MakeWay();
        var message = GetMessage(type, DefaultMessageSkin);
        message.SetContent(text, "", useProceedArrow: false);
        Post(message);
    }

    private T GetPrompt<T>(MessageType type, T skin, bool isInteractive, bool disableDimmer) where T : DefaultMessage
    {
        var message = GetMessage(type, skin);
        (message.Sticky, message.Interactive) = (true, isInteractive);
        _dimmerDisabled = disableDimmer;
        return message;
    }
}
