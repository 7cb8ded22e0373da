using Ashmere.Client.Services;
using Ashmere.Model;
using Ashmere.Model.Content;
using Ashmere.States;
using Ashmere.UX.Popup;
using Korvane.Sdk.UX.Popup;

namespace Ashmere.StoryEngine;

// While no chapter runs, each thing that happens may begin one. The first that fits is taken.
public sealed partial class StoryManager
{
    public bool CanStartContextTutorial() => _initialized && !_running && !BuildConfiguration.Active.DisableContextualTutorial;

    public bool IsWeaponChangeTutorialAvailable() =>
        !IsCheckpointPassed(Checkpoint.WeaponChangeTutorialCompleted) && Player!.GetItem(Ged.Instance.GetFTUEConfig<string>("FTUE.WeaponChangeId")) != null;

    public bool IsCardUpgradeTutorialAvailable() =>
        CanStartContextTutorial() && Player!.Level < Ged.Instance.GetConfig<int>("Tutorial.CardUpgrade.DisabledFromLevel")
        && !IsCheckpointPassed(Checkpoint.CardUpgradeTutorialCompleted, Ged.Instance.GetConfig<int>("Tutorial.CardUpgrade.DisabledAfterCompletionAmount"));

    public bool CouldPlayShopTutorial() =>
        CanStartContextTutorial() && Player!.GetItemAmount("TutorialCompletionToken") > 0
        && Ged.Instance.ShopSections?.Exists(section => section.Id == ShopContextTutorial.SectionTutorialPack) == true
        && !IsCheckpointPassed(Checkpoint.ShopTutorialCompleted) && IsCheckpointPassed(Checkpoint.MapMarkersFirstTimeReveal);

    private void ResumeDynamicStory(GameEvent e, object? parameters)
    {
        if (Player is not { IsFreeRoaming: false } || !GameFeatureManager.Instance.IsInitialized() || BuildConfiguration.Active.DisableContextualTutorial)
            return;
        _ = TryPlayCardUpgradeContextTutorial(e, parameters);
    }

    private bool TryPlayCardUpgradeContextTutorial(GameEvent e, object? parameters)
    {
        if (e != GameEvent.GachaCardOpened || !IsCardUpgradeTutorialAvailable() || !PopupManager.Instance.IsOpen<RewardPopup>()
            || !IsCheckpointPassed(Checkpoint.TutorialIntroCompleted) || IsRunningChapter<CardUpgradeContextTutorial>())
            return false;
        PopupManager.Instance.Get<RewardPopup>(popup =>
        {
            if (!popup.IsEveryCardRevealed)
                return;
            MarkCheckpoint(Checkpoint.CardUpgradeTutorialStarted);
            BeginChapter<CardUpgradeContextTutorial>();
        });
        return true;
    }
}
