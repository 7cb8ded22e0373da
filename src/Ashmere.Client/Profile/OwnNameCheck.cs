using System.Collections;
using Ashmere.Client.Services;
using Ashmere.Model;
using Ashmere.Model.Content;
using Ashmere.StoryEngine;
using Korvane.Engine;
using Korvane.Sdk.ModelFramework.Moderation;
using Korvane.Sdk.UX.Popup;
using Vexo.Sdk;

namespace Ashmere.UX.Popup;

/// <summary>Has a name checked that nobody has judged yet, and asks for another one as long as it can't stay.</summary>
public sealed class OwnNameCheck(PlayerInfoController playerInfoController)
{
    private const int c_pollMs = 500;

    public IEnumerator Run()
    {
        PlayerModel player = playerInfoController.Player;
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
        var check = new ProfanityCheck(ModerationValueType.Name, name, ProfanityCheckHelper.AutodetectLanguage, Ged.Instance.GetConfig<long>("ProfanityFiltering.Player.NameTimeout"));
        checker.Add(check);
        checker.Dispatch();
        while (!checker.IsFinished)
        {
            yield return Wait.Seconds(c_pollMs / 1000.0);
            checker.Poll(c_pollMs);
        }

        if (check.Verdict != ProfanityStatus.Unchecked)
            playerInfoController.Pipeline.ExecuteCommand(new UpdatePlayerProfanityStatusCommand(player, check.Verdict));
    }
}
