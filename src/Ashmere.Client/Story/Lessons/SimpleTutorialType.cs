namespace Ashmere.UX.Popup;

public enum SimpleTutorialType
{
    Flare = 0,
    Bait = 1,
}
