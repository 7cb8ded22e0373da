namespace Ashmere.UX;

public sealed class MviSetActive : ValueBinding
{
    public bool Negate { get; set; }

    public override void Changed(object? oldValue, object? newValue) => Owner.Active = (bool)newValue! != Negate;
}
