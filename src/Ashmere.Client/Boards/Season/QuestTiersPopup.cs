namespace Ashmere.UX.Popup;

using Ashmere.GuildQuest;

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
