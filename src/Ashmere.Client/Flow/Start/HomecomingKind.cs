namespace Ashmere.UX.Popup;

public enum HomecomingKind
{
    Safehouse,
    Cup,
    Fair,
    Quests,
    Board,
    Gift,
    Story,
}
