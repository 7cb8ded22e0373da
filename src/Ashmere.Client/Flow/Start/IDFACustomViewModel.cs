namespace Ashmere.UX.ViewModel;

/// <param name="showSimplifiedContent">Without what the player might also want to know.</param>
/// <param name="showRotlingHand">Somebody shows him where it goes on.</param>
/// <param name="onCloseClick">He has read it.</param>
public sealed class IDFACustomViewModel(bool showSimplifiedContent, bool showRotlingHand, Action? onCloseClick) : ViewModelBase
{
    public bool ShowSimplifiedContent { get; } = showSimplifiedContent;

    public bool ShowRotlingHand { get; } = showRotlingHand;

    public override void Event(string action, object? item, MviBindingBase? sender)
    {
        if (action == "OnCloseClick")
            onCloseClick?.Invoke();
    }
}
