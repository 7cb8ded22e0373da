/*
 * Switches its object on or off by Convert.ToBoolean, where null gives false, and Negate flips the
 * result.
 */
namespace Ashmere.UX;

using System.Globalization;

/// <summary>Numbers other than 0 count as true.</summary>
public sealed class MviSetActive : ValueBinding
{
    public bool Negate { get; set; }

    public override void Changed(object? oldValue, object? newValue) => Owner.Active = Convert.ToBoolean(newValue, CultureInfo.InvariantCulture) != Negate;
}
