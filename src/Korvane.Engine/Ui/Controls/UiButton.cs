namespace Korvane.Engine;

public sealed class UiButton : UiControl, IPointerClick
{
    public Listeners Clicked { get; set; } = new();

    /// <summary>It takes something from the player, so a double click counts once, whatever the first click was for.</summary>
    public bool Costs { get; set; }

    public void OnPointerClick(Pointer pointer)
    {
        if (!Costs || !pointer.IsSecondClick)
            Click();
    }

    /// <summary>As if a player had clicked: does nothing while the button is disabled.</summary>
    public void Click()
    {
        if (AtWork && Answers)
            Clicked.Tell();
    }
}
