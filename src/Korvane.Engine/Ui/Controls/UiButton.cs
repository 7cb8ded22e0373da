namespace Korvane.Engine;

public sealed class UiButton : UiControl, IPointerClick
{
    public Listeners Clicked { get; set; } = new();

    /// <summary>For what takes something from the player: a double click counts once, whatever its first click was for.</summary>
    public bool IgnoresSecondClick { get; set; }

    public void OnPointerClick(Pointer pointer)
    {
        if (!IgnoresSecondClick || !pointer.IsSecondClick)
            Click();
    }

    /// <summary>As if a player had clicked: does nothing while the button is disabled.</summary>
    public void Click()
    {
        if (AtWork && Answers)
            Clicked.Tell();
    }
}
