namespace Ashmere.UX.Popup;

using Korvane.Sdk.ModelFramework.Moderation;
using Vexo.Sdk;

/// <summary>Has a name checked that nobody has judged yet, and asks for another one as long as it can't stay.</summary>
public sealed class OwnNameCheck(PlayerInfoController playerInfoController)
{
    private const int PollMs = 500;

    public IEnumerator Run()
    {
        var player = playerInfoController.Player;
        if (!GameFeatureManager.Instance.IsEnabled(GameFeature.ProfanityFiltering, tutorialOverrides: true) || player.Info is not { } info)
            yield break;
        if (info.NameProfanityStatus == ProfanityStatus.Unchecked)
            yield return Judge(player, info.PlayerName);
        while (player.Info.IsProfane)
        {
            if (!PopupManager.Instance.IsOpen<EnterNamePopup>())
                PopupManager.Instance.Open<EnterNamePopup>(PopupManager.OpenFlags.SortOnTop | PopupManager.OpenFlags.Additive, popup => popup.Init(playerInfoController));
            yield return null;
        }
    }

    private IEnumerator Judge(PlayerModel player, string? name)
    {
        using var checker = new ProfanityChecker(playerInfoController.Pipeline);
        var check = new ProfanityCheck(
            ModerationValueType.Name, name, ProfanityCheckHelper.AutodetectLanguage, Ged.Instance.GetConfig<long>("ProfanityFiltering.Player.NameTimeout"));
        checker.Add(check);
        checker.Dispatch();
        while (!checker.IsFinished)
        {
            yield return Wait.Seconds(PollMs / 1000.0);
            checker.Poll(PollMs);
        }

        if (check.Verdict != ProfanityStatus.Unchecked)
            playerInfoController.Pipeline.ExecuteCommand(new UpdatePlayerProfanityStatusCommand(player, check.Verdict));
    }
}
