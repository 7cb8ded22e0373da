namespace Ashmere.UX;

using Korvane.Sdk.UX.Globalization;

/// <summary>What the player is told during a fight.</summary>
public sealed class CombatFeed : MessageFeed
{
    public required DefaultMessage BriefingMessageSkin { get; set; }
    public required DefaultMessage CombatMessageSkin { get; set; }
    public required TalkingHeadMessage CallSkin { get; set; }
    public required DefaultMessage BaitRewardTierUpSkin { get; set; }
    public required DefaultMessage BaitScoreSkin { get; set; }
    public required DefaultMessage ReloadingSkin { get; set; }

    /// <summary>The place of the score, which no other message moves.</summary>
    public required MessageFeed Scores { get; set; }

    public void PostBriefing(string title, string text, MessageType type) => Post(type, BriefingMessageSkin, title, text);

    /// <summary>Refreshes the one message with the score. A more important message keeps the first one away.</summary>
    public void PostScore(string displayScore, string displayMultiplier, long score, long milestoneBegin, long milestoneEnd)
    {
        var message = Scores.GetMessage(MessageType.Score, BaitScoreSkin);
        if (message.UserInt == 0 && IsRefused(message))
            return;
        message.LifeTime = BaitScoreSkin.LifeTime;
        if (message.ProgressSlider is { } slider)
            (slider.Min, slider.Max, slider.Value) = (milestoneBegin, milestoneEnd, score);
        message.UserInt++;
        message.SetContent(displayScore, displayMultiplier, useProceedArrow: false);
        Scores.Post(message);
    }

    public override void Clear()
    {
        base.Clear();
        Scores.Clear();
    }

    public void PostEnemyWaveMessage(int wave, MessageType type)
    {
        var message = GetMessage(type, CombatMessageSkin);
        if (IsRefused(message))
            return;
        message.LifeTime = CombatMessageSkin.LifeTime;
        message.SetContent(Localization.Instance.GetText("Bait.Narration.RotlingLevelUp"), "", useProceedArrow: false);
        Post(message);
    }

    /// <summary>Its bar fills while the weapon is loaded.</summary>
    public void PostReloading(float reloadTimeSecs, MessageType type)
    {
        var message = GetMessage(type, ReloadingSkin);
        if (IsRefused(message))
            return;
        message.LifeTime = reloadTimeSecs;
        message.ProgressSlider?.Max = reloadTimeSecs;
        message.ContentUpdated();
        Post(message);
    }

    public void PostNote(string text, MessageType type) => Post(type, CombatMessageSkin, text, "");

    /// <summary>What somebody says who fights beside the player.</summary>
    public void PostCall(string speakerId, string text)
    {
        var message = GetMessage(MessageType.Prompt, CallSkin);
        message.SetContentWithPortrait(text, "", useProceedArrow: false, speakerId);
        Post(message);
    }

    public void PostBaitRewardTierUpMessage(int rewardTier, MessageType type) =>
        Post(type, BaitRewardTierUpSkin, Localization.Instance.GetText("Bait.Narration.RewardLevel", rewardTier), "");

    public void PostBaitEnemyPowerMessage(int power, MessageType type) =>
        Post(type, BaitRewardTierUpSkin, Localization.Instance.GetText("Bait.Narration.EnemyPowerLevel", power), "");

    private void Post(MessageType type, DefaultMessage skin, string text, string description)
    {
        var message = GetMessage(type, skin);
        message.LifeTime = skin.LifeTime;
        message.SetContent(text, description, useProceedArrow: false);
        Post(message);
    }

    /// <summary>A message that was made in vain is gone at once.</summary>
    private bool IsRefused(DefaultMessage message)
    {
        if (GetMaxMessagePriorityInFeed() <= message.Priority)
            return false;
        if (!message.Owner.Active)
            message.Owner.Destroy();
        return true;
    }
}
