using Ashmere.Client.Services;
using Ashmere.Model;
using Ashmere.Model.Content;
using Korvane.Engine;
using Korvane.Sdk.UX.Mvi;

namespace Ashmere.UX.ViewModel;

/// <summary>One quest: what it asks for, how far the player is, and which chest waits.</summary>
public sealed class QuestViewModel(QuestsProgressModel progress) : ViewModelBase
{
    public QuestsProgressModel Model { get; } = progress;
    public Quests Quest { get; } = Ged.Instance.Get<Quests>(progress.QuestId);
    public string LocalizedDescription => QuestDescriptionHelper.GetLocalizedDescription(Quest, Model.Target, Localization.Instance);
    public int StepsDone => Math.Clamp(Model.Count, 0, Model.Target);
    public string StepsText => $"{StepsDone}/{Model.Target}";

    /// <summary>A quest that asks for nothing is done.</summary>
    public float StepsCompletion => Model.Target <= 0 ? 1 : (float)StepsDone / Model.Target;

    public bool IsClaimed => Model.Claimed;
    public bool CanClaim => !Model.Claimed && Model.IsCompleted();
    public bool IsUnderway => !CanClaim;

    public Sprite? Chest =>
        Ged.Instance.Gacha?.Find(row => row.Name == Model.QuestsProgressGachaModel?.PreferredGachaName && row.Level == Model.QuestsProgressGachaModel.PreferredGachaLevel)
            is { ChestObject: { Length: > 0 } chest }
            ? SpriteDefinitions.Instance.Get(chest)
            : null;
}
