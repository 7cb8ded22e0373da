namespace Korvane.Engine;

/// <summary>Fades or greys everything below together, and can switch off its input.</summary>
public sealed class UiGroup : UiComponent, IFades
{
    /// <summary>At 0 fingers pass, too: nobody means what he can't see.</summary>
    public float Alpha { get; set => Redraw(ref field, value); } = 1;

    /// <summary>How much colour everything below has lost, from 0 to 1.</summary>
    public float Grey { get; set => Redraw(ref field, value); }

    /// <summary>Off: controls below show as disabled and don't answer.</summary>
    public bool Interactable
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            RefreshControls();
        }
    } = true;

    /// <summary>Off: fingers pass through everything below.</summary>
    public bool TakesInput { get; set; } = true;

    /// <summary>On: opacity and switches of the groups above don't count here.</summary>
    public bool IgnoreParents { get; set => Redraw(ref field, value); }

    private void RefreshControls()
    {
        if (!AtWork)
            return;
        foreach (var control in Owner.GetAllBelow<UiControl>())
            control.RefreshState();
    }
}
