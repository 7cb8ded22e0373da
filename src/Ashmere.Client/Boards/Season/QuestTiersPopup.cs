using Ashmere.Client.Services;
using Ashmere.GuildQuest;
using Ashmere.StoryEngine;
using Korvane.Sdk.UX.Mvi;
using Korvane.Sdk.UX.Popup;

namespace Ashmere.UX.Popup;

/// <summary>How far the guild has climbed, and what is still above it.</summary>
public sealed class QuestTiersPopup : PopupBase
{
    public MviController Controller { get; set; } = null!;

    public void Init(GuildQuestController guildQuestController, GuildController guildController) =>
        Controller.Bind(new QuestTiersViewModel(guildQuestController, guildController));

    public override void OnOpen()
    {
        base.OnOpen();
        StoryManager.Instance.Event(GameEvent.QuestTiersPopupOpened, null);
    }

    public override void OnClose()
    {
        base.OnClose();
        StoryManager.Instance.Event(GameEvent.QuestTiersPopupClosed, null);
    }
}
