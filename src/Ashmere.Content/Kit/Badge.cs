namespace Ashmere.Content;

using System.Globalization;

/// <summary>Counts what is new, and hides when nothing is.</summary>
public sealed class Badge : SceneComponent
{
    public UiText? Label { get; set; }

    [NotCopied]
    public int Count
    {
        get;
        set
        {
            field = value;
            Label!.Text = value > 99 ? "99+" : value.ToString(CultureInfo.InvariantCulture);
            Owner.Active = value > 0;
        }
    }
}
