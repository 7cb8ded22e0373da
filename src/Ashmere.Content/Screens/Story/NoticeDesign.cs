namespace Ashmere.Content.Screens;

using Korvane.Sdk.UX.Popup;
using static Ashmere.Content.Kit;

/// <summary>What lessons tell with a picture, a few words and one button. The texts begin with the popup's name.</summary>
public abstract class NoticeDesign<T> : PopupDesign<T> where T : PopupBase
{
    /// <param name="canvas">That of the popup.</param>
    /// <param name="emblem">Stands on the upper edge.</param>
    protected UiButton Fill(UiNode canvas, SceneObject emblem)
    {
        var button = Localized(Button("", large: true), $"{Name}.Ok");
        canvas.Add(Dimmer());
        canvas.Add(Dialog(emblem, out var title, out var message, button));
        Localized(title.Owner, $"{Name}.Title");
        Localized(message.Owner, $"{Name}.Message");
        return button.Get<UiButton>()!;
    }
}
