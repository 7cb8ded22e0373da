namespace Korvane.Engine;

public sealed class UiButton : UiControl, IPointerClick
{
    public Listeners Clicked { get; set; } = new();

    public void OnPointerClick(Pointer pointer) => Click();

    /// <summary>As if a player had clicked: does nothing while the button is disabled.</summary>
    public void Click()
    {
        if (AtWork && Answers)
            Clicked.Tell();
    }
}
